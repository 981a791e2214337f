#pragma once

#include "ane/extension/SpeechAudio.h"
#include "ane/extension/SpeechRequest.h"

#include <list>

namespace ane {

/// The tracks of the speech extension, and what is being done with them. An order is the record
/// that the bridge sends: the "index" of a track, and callback keys such as "onFinish". Whatever is
/// started ends in exactly one answer to "onFinish", which also carries its failures.
class SpeechSession {
public:
    using Order = rt::Value;
    /// Answers a callback later, unless the lifetime has ended by then.
    using Answer = std::function<void(const QString& key, const rt::Value& arguments,
                                      const rt::Lifetime& life)>;
    static constexpr int maxTrackCount = 256;

    explicit SpeechSession(Answer answer) : _answer(std::move(answer)) {}

    VocetRecordMode mode;
    QString assessUrl;
    QString uploadUrl;
    QString userAgent;
    QString audioStartKey;

    int prepare(int trackCount);
    /// Drops the tracks, and without a word everything that runs or is still to be answered.
    void cleanUp();
    int check(int index) const;
    /// Empty for an index without a track.
    const rt::Pcm& track(int index) const;
    int resetTrack(int index);
    void resetTracks();
    int tellIsRecorded(const Order& order);

    void record(const Order& order);
    /// Ends a take that runs, and gives the track back what it held when the latest was asked for.
    int dropTake(int index);
    /// From "start" to "end" in ms, if the order has them.
    void play(const Order& order);
    // Null unless one runs.
    SpeechAudio* take() const { return dynamic_cast<SpeechTake*>(_audio.get()); }
    SpeechAudio* playback() const { return dynamic_cast<SpeechPlayback*>(_audio.get()); }

    void assess(const Order& order);
    void upload(const Order& order);
    void cancelAssessments(const Order& order) { cancel(order, true); }
    void cancelUploads(const Order& order) { cancel(order, false); }

private:
    struct Sending {
        std::vector<int> tracks;
        std::unique_ptr<SpeechRequest> request;
    };

    int checkRecorded(int index) const;
    void run(std::unique_ptr<SpeechAudio> audio, const Order& order);
    void send(SpeechRequest::Kind kind, const QString& url, const Order& order);
    void watch(std::list<Sending>::iterator sending, const Order& order);
    void cancel(const Order& order, bool isAssessment);
    void answer(const rt::Value& key, std::initializer_list<rt::Value> arguments);

    Answer _answer;
    std::vector<rt::Pcm> _tracks;
    std::unique_ptr<SpeechAudio> _audio;
    int _audioTrack = 0;
    int _takeTrack = 0;
    /// What that track held when its take was asked for.
    rt::Pcm _formerTake;
    std::list<Sending> _sendings;
    rt::Lifetime _life;
};

}  // namespace ane
