#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/base/Pcm.h"

#include <QStringList>

#include <memory>

namespace rt {

/// Records the microphone. While a test steps through time, it records what it is fed, and silence
/// otherwise.
///
/// Sends "awake" when a microphone that had to wake up begins to hear, "level" (data: the loudest
/// sample since the last one, from 0 to 1) from then on, and "error" when the microphone fails or
/// the system takes it away.
class Recorder : public EventDispatcher {
public:
    static inline const QString AWAKE = "awake";
    static inline const QString LEVEL = "level";
    static inline const QString ERROR = "error";
    static constexpr int sampleRate = 16000;

    Recorder();
    ~Recorder() override;

    /// False when there is no microphone, or the system refuses it.
    bool start();
    /// What is said during a pause is lost.
    void pause();
    void resume();
    /// Ends the recording and answers it; empty when none ran.
    Pcm stop();
    void dispose() override;

    bool isRecording() const;
    /// False until "awake".
    bool isAwake() const;
    /// Milliseconds on the clock since it began to hear, without the pauses.
    qint64 elapsed() const;
    /// The samples that the last "level" told of.
    std::span<const qint16> latest() const;

    /// Whether any recorder is recording.
    static bool isMicrophoneOpen();
    /// Speaks in place of a microphone, behind what was fed before: into the running recording or
    /// else the next one. What a recording has not reached by its end is lost.
    static void feed(const Pcm& sound);
    /// How long a recording that is fed takes to wake up.
    static inline qint64 fedWakingMs = 0;
    /// Drops what waits for a recording.
    static void forgetFed();

    // The names of the microphones and loudspeakers.
    static QStringList inputNames();
    static QStringList outputNames();

private:
    struct Take;
    void listen();

    std::unique_ptr<Take> _take;
    Lifetime _life;
};

}  // namespace rt
