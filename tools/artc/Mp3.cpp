/*
 * Encodes one channel of samples into an mp3 in memory, with an encoder for each call that is set
 * up under a lock and then works beside those of other threads.
 */
#include "tools/artc/Mp3.h"

#include "runtime/base/Error.h"

#include <lame/lame.h>
#include <memory>
#include <mutex>

namespace artc {

namespace {

constexpr int SPEECH_RATE = 16000;
constexpr int SPEECH_KBITS = 48;
constexpr int MUSIC_KBITS = 80;
constexpr int ROOM_TO_FLUSH = 7200;

using Encoder = std::unique_ptr<lame_global_flags, decltype(&lame_close)>;

Encoder encoderFor(int rate) {
    static std::mutex tablesInUse;  // every start writes LAME's shared tables
    const std::scoped_lock lock(tablesInUse);
    Encoder lame(lame_init(), lame_close);
    lame_set_num_channels(lame.get(), 1);
    lame_set_mode(lame.get(), MONO);
    lame_set_in_samplerate(lame.get(), rate);
    lame_set_out_samplerate(lame.get(), rate);
    lame_set_brate(lame.get(), rate > SPEECH_RATE ? MUSIC_KBITS : SPEECH_KBITS);
    lame_set_quality(lame.get(), 5);
    lame_set_bWriteVbrTag(lame.get(), 0);
    if (lame_init_params(lame.get()) < 0) throw rt::Error("the mp3 encoder does not start");
    return lame;
}

}  // namespace

QByteArray toMp3(const std::vector<qint16>& samples, int rate) {
    const Encoder lame = encoderFor(rate);
    const int count = int(samples.size());
    // One second at 16000 samples gets 30400 bytes, while 48 kbit/s fill only about 6000 of them.
    const int room = count + 2 * ROOM_TO_FLUSH;
    QByteArray mp3(room, 0);
    auto* bytes = reinterpret_cast<unsigned char*>(mp3.data());
    // The second channel may be null because the encoder was set up for one.
    const int body = lame_encode_buffer(lame.get(), samples.data(), nullptr, count, bytes, room);
    // After a failure the flush is skipped, since a negative count would point before the buffer.
    const int rest = body < 0 ? -1 : lame_encode_flush(lame.get(), bytes + body, room - body);
    if (rest < 0) throw rt::Error("the sound cannot be encoded");
    return mp3.left(body + rest);
}

}  // namespace artc
