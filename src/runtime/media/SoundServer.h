#pragma once

struct pa_context;
struct pa_threaded_mainloop;

namespace rt {

/// The system's sound server. It answers in a thread of its own; all that it is asked for, and all
/// that its answers touch, is done while it is locked.
class SoundServer {
public:
    SoundServer();
    ~SoundServer();

    void lock();
    void unlock();

    /// Waits until it answers. Null when there is none.
    pa_context* connection();

private:
    void disconnect();

    pa_threaded_mainloop* _loop;
    pa_context* _context = nullptr;
};

}  // namespace rt
