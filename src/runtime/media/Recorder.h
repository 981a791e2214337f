#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QByteArray>

#include <memory>

namespace rt {

/// Records the microphone as 16-bit mono wav. Without a microphone it records silence in real time.
/// Sends "level" (data: loudness from 0 to 1) while it runs.
class Recorder : public EventDispatcher {
public:
    Recorder();
    ~Recorder() override;

    static constexpr int sampleRate = 16000;
    void start();
    /// Ends the recording and answers it as a wav file; empty when none ran.
    QByteArray stop();
    bool isRecording() const;
    void dispose() override;

private:
    struct Take;
    std::unique_ptr<Take> _take;
    Lifetime _life;
};

}  // namespace rt
