#pragma once

#include <QByteArray>
#include <QPointer>

#include <functional>
#include <memory>

namespace rt {

/// A sound as the sound card takes it: 16-bit samples, decoded when it is first heard. Only the
/// speaker touches them, with the sound server locked.
struct Samples {
    QByteArray file;
    int sampleRate;
    int channelCount;

    QByteArray data{};
    bool isDecoding = false;
    bool isComplete = false;
};

/// The sound card. It works in a thread of its own; every call returns at once. Without a sound
/// card nothing happens.
class Speaker {
public:
    /// The one of this process.
    static Speaker& instance();

    using Voice = int;
    /// Starts at a position in ms. `onStart` is called when the sound is really heard.
    Voice play(const std::shared_ptr<Samples>& samples, double position, double volume,
               const std::function<void()>& onStart);
    void setVolume(Voice voice, double volume);
    void stop(Voice voice);

private:
    Speaker();

    class Worker;
    void post(const std::function<void(Worker&)>& work) const;

    QPointer<Worker> _worker;
    Voice _lastVoice = 0;
};

}  // namespace rt
