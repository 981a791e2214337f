#pragma once

#include "ane/extension/Extension.h"

namespace ane {

class SpeechSession;

/// Records speech into tracks, plays them, and has the school assess and keep them.
class SpeechExtension : public Extension {
public:
    SpeechExtension();
    ~SpeechExtension() override;

    /// The host of the default addresses. Set once the app has read its environment.
    static inline QString serverUrl;

private:
    void provideFacts();
    void provideLife();
    void provideSettings();
    void provideTracks();
    void provideAudio();
    void provideRequests();
    /// A function that needs an instance. The order is its first argument, read as JSON; without a
    /// result of its own it answers 0.
    template <class F>
    void provideOrder(const QString& name, F function);
    /// The same with the arguments as they come.
    void provideOfSession(const QString& name, rt::Value::Function function);

    int newInstance();
    int freeInstance();
    int setRecordMode(const Arguments& numbers);
    int writeTrack(const Arguments& arguments) const;

    bool _isInitialized = false;
    /// Calls do not name their instance, so all share one session.
    int _instanceCount = 0;
    std::unique_ptr<SpeechSession> _session;
};

}  // namespace ane
