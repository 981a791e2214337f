/*
 * Keeps the recorded tracks in memory and works on them: at most one take or playback at a time,
 * beside any number of sendings. An order is checked first, and a refusal goes straight to its
 * "onFinish"; otherwise the callbacks of the audio or request it starts keep a copy of the order
 * and answer from that. Tracks exist only between prepare and cleanUp. Answers carry the current
 * lifetime, which cleanUp renews to silence the older ones.
 */
#include "ane/extension/SpeechSession.h"

#include "ane/extension/VocetErrorCode.h"

#include <algorithm>

namespace ane {

namespace {

using Code = VocetErrorCode;
using Kind = SpeechRequest::Kind;

// Takes a single index or a list: 3 gives {3}, [0, 2] gives {0, 2}. An empty list gives no tracks,
// which send refuses.
std::vector<int> tracksOf(const rt::Value& order) {
    const rt::Value index = order["index"];
    if (!index.isList()) return {index.toInt()};
    std::vector<int> tracks;
    for (const rt::Value& item : index.items())
        tracks.push_back(item.toInt());
    return tracks;
}

}  // namespace

int SpeechSession::prepare(int trackCount) {
    if (trackCount < 1 || trackCount > maxTrackCount) return Code::INVALID_TRACK_COUNT;
    // resize keeps the elements that are already there, so a second prepare would otherwise hand
    // out old recordings.
    resetTracks();
    _tracks.resize(size_t(trackCount));
    return Code::NO_ERROR;
}

void SpeechSession::cleanUp() {
    // Ends the lifetime that earlier answers were given, so those still waiting are dropped, and
    // begins a new one for later orders.
    _life.restart();
    _audio.reset();
    _sendings.clear();
    _tracks.clear();
    audioStartKey.clear();
}

// Success is 0 and every failure is not, so callers can write "if (const int code = check(index))"
// to leave early.
int SpeechSession::check(int index) const {
    if (_tracks.empty()) return Code::NOT_PREPARED;
    return index >= 0 && index < std::ssize(_tracks) ? Code::NO_ERROR : Code::INVALID_TRACK_INDEX;
}

int SpeechSession::checkRecorded(int index) const {
    if (const int code = check(index)) return code;
    // Only a running take blocks its track, since the recording is still growing. A track that is
    // being played may be sent.
    if (take() && index == _audioTrack) return Code::TRACK_IN_USE;
    return track(index).isEmpty() ? Code::TRACK_NOT_RECORDED : Code::NO_ERROR;
}

const rt::Pcm& SpeechSession::track(int index) const {
    // A shared empty recording lets this return a reference for a bad index too. A reference to a
    // real track lasts only until prepare or cleanUp changes the list.
    static const rt::Pcm none;
    return check(index) ? none : _tracks[size_t(index)];
}

int SpeechSession::resetTrack(int index) {
    if (const int code = check(index)) return code;
    if (_audio && index == _audioTrack) _audio->stop();
    // Otherwise a later dropTake would bring the erased recording back.
    if (index == _takeTrack) _formerTake = {};
    _tracks[size_t(index)] = {};
    return Code::NO_ERROR;
}

void SpeechSession::resetTracks() {
    for (int index = 0; index < std::ssize(_tracks); ++index)
        resetTrack(index);
}

int SpeechSession::tellIsRecorded(const Order& order) {
    const int index = order["index"].toInt();
    // A bad index reads as the empty track, so the callback hears false while the caller gets the
    // error code.
    answer(order["onCallback"], {!track(index).isEmpty()});
    return check(index);
}

void SpeechSession::record(const Order& order) {
    const int index = order["index"].toInt();
    // Remembered even if the order is refused below, so that a dropTake after the refusal changes
    // nothing. While a take runs, its own memory must stay untouched.
    if (!take()) {
        _takeTrack = index;
        _formerTake = track(index);
    }
    if (const int code = _audio ? Code::AUDIO_IN_USE : check(index))
        return answer(order["onFinish"], {code});
    auto started = std::make_unique<SpeechTake>(mode, _tracks[size_t(index)]);
    if (started->isRefused()) return answer(order["onFinish"], {Code::AUDIO_DEVICE_UNAVAILABLE});
    run(std::move(started), order);
}

int SpeechSession::dropTake(int index) {
    if (const int code = check(index)) return code;
    // Only the latest take can be undone; for another track there is nothing to give back, and
    // that is no error.
    if (index != _takeTrack) return Code::NO_ERROR;
    if (take()) _audio->stop();
    // Copied rather than moved, so dropping twice leaves the same recording.
    _tracks[size_t(index)] = _formerTake;
    return Code::NO_ERROR;
}

void SpeechSession::play(const Order& order) {
    const int index = order["index"].toInt();
    if (const int code = _audio ? Code::AUDIO_IN_USE : checkRecorded(index))
        return answer(order["onFinish"], {code});
    const rt::Pcm& whole = track(index);
    // A missing bound falls back to the start or the end of the track. From 500 to 1500 plays one
    // second; a range that holds no sound is refused as an invalid argument.
    rt::Pcm part = whole.part(order["start"].toNumber(0), order["end"].toNumber(whole.length()));
    if (part.isEmpty()) return answer(order["onFinish"], {Code::INVALID_ARGUMENT});
    run(std::make_unique<SpeechPlayback>(std::move(part)), order);
}

// Replaces whatever _audio holds, so callers must have made sure that nothing runs.
void SpeechSession::run(std::unique_ptr<SpeechAudio> audio, const Order& order) {
    _audio = std::move(audio);
    _audioTrack = order["index"].toInt();
    _audio->onVolume = [this, order](double level, double peak, double duration) {
        answer(order["onVolume"], {level, peak, duration});
    };
    _audio->onEnd = [this, order](int code) {
        _audio.reset();
        answer(order["onFinish"], {code});
    };
    // The key is read when the audio starts, not when it is ordered, so one set in between still
    // counts.
    _audio->whenStarted([this] { answer(audioStartKey, {Code::NO_ERROR}); });
}

void SpeechSession::assess(const Order& order) {
    send(Kind::Assessment, assessUrl, order);
}

void SpeechSession::upload(const Order& order) {
    send(order["index"].isList() ? Kind::UploadOfList : Kind::UploadOfOne, uploadUrl, order);
}

void SpeechSession::send(Kind kind, const QString& url, const Order& order) {
    const std::vector<int> tracks = tracksOf(order);
    if (tracks.empty()) return answer(order["onFinish"], {Code::INVALID_ARGUMENT, 0});
    rt::Value recordings = rt::Value::list();
    for (const int index : tracks) {
        // One unusable track refuses the whole order before anything is sent. The 0 stands where
        // an HTTP status would.
        if (const int code = checkRecorded(index)) return answer(order["onFinish"], {code, 0});
        recordings.append(QString::fromLatin1(track(index).toWav().toBase64()));
    }

    // A clone, because watch still needs the callback keys that are removed here. All other fields
    // of the order travel on to the service.
    rt::Value fields = order.clone();
    for (const char* ours : {"index", "onFinish", "onProgress"})
        fields.remove(ours);
    fields.set("recordings", recordings);
    // Put in front so that begin() names it. The request is already under way, which is why its
    // callbacks are set right after.
    _sendings.push_front({tracks, std::make_unique<SpeechRequest>(kind, url, userAgent, fields)});
    watch(_sendings.begin(), order);
}

void SpeechSession::watch(std::list<Sending>::iterator sending, const Order& order) {
    SpeechRequest& request = *sending->request;
    request.onProgress = [this, order](qint64 total, qint64 sent) {
        answer(order["onProgress"], {total, sent});
    };
    // Erasing destroys the request from inside its own callback, so it comes last. The iterator
    // holds meanwhile, as a std::list leaves its other elements in place when one is added or
    // removed.
    request.onEnd = [this, order, sending](const SpeechRequest::Outcome& outcome) {
        answer(order["onFinish"], {outcome.code, outcome.status, outcome.body});
        _sendings.erase(sending);
    };
    // Tells the total size at once, before any byte is reported as sent.
    request.onProgress(request.size(), 0);
}

void SpeechSession::cancel(const Order& order, bool isAssessment) {
    const std::vector<int> tracks = tracksOf(order);
    for (auto next = _sendings.begin(); next != _sendings.end();) {
        // Steps on before cancelling, because cancel() runs onEnd, which erases this very element.
        // One shared track is enough: an order for track 2 cancels a sending of tracks 0 and 2 as
        // a whole.
        const Sending& sending = *next++;
        const bool isOfKind = (sending.request->kind() == Kind::Assessment) == isAssessment;
        const bool isNamed =
            std::ranges::find_first_of(sending.tracks, tracks) != sending.tracks.end();
        if (isOfKind && isNamed) sending.request->cancel();
    }
}

void SpeechSession::answer(const rt::Value& key, std::initializer_list<rt::Value> arguments) {
    // Callbacks are optional: an order without "onVolume", say, simply gets no such answers.
    if (!key.text().isEmpty()) _answer(key.text(), rt::Value::list(arguments), _life);
}

}  // namespace ane
