/*
 * Finds the length, sample rate and channel count of a sound from its headers. For wav one
 * division is enough; an mp3 is walked from frame to frame, as each header tells where the next
 * one stands, and the samples of the frames with sound are added up. Out of step, the walk goes on
 * byte by byte until a header is confirmed by the one after it or by the end of the file.
 */
#include "runtime/media/SoundInfo.h"

#include "runtime/base/Error.h"
#include "runtime/base/Pcm.h"

#include <optional>

namespace rt {

namespace {

quint8 byteAt(const QByteArray& file, qsizetype position) {
    return quint8(file.at(position));
}

SoundInfo readWav(const QByteArray& file) {
    const std::optional<WavHeader> header = WavHeader::read(file);
    if (!header) throw Error("the wav file holds no sound");
    // 48000 bytes at 32000 a second are 1500 ms.
    return {.length = double(header->dataSize) * 1000 / double(header->bytesPerSecond),
            .sampleRate = header->sampleRate,
            .channelCount = header->channelCount};
}

/// The header of an mp3 frame.
struct Frame {
    int size;
    int samples;
    int sampleRate;
    int channelCount;
    bool isVersion1;
};

std::optional<Frame> frameAt(const QByteArray& file, qsizetype position) {
    // In kbit/s, first the row for MPEG 2 and 2.5, then that for MPEG 1. The index from the header
    // goes up to 15, but 0 and 15 are refused below, before the table is read.
    static const int kbits[2][15] = {
        {0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160},
        {0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320}};
    static const int sampleRates[] = {44100, 48000, 32000};
    if (position + 4 > file.size() || byteAt(file, position) != 0xFF) return std::nullopt;
    const int second = byteAt(file, position + 1);
    const int third = byteAt(file, position + 2);
    const int version = second >> 3 & 3;  // 3: MPEG 1, 2: MPEG 2, 0: MPEG 2.5
    const int rate = third >> 2 & 3;
    const int kbit = third >> 4;
    // The mask leaves out the version and the checksum bit: 0xFB & 0xE6 is 0xE2, which is layer 3.
    const bool isLayer3 = (second & 0xE6) == 0xE2;
    if (!isLayer3 || version == 1 || rate == 3 || kbit == 0 || kbit == 15) return std::nullopt;

    Frame frame;
    frame.isVersion1 = version == 3;
    frame.samples = frame.isVersion1 ? 1152 : 576;
    // The lower versions halve and quarter the rate: 44100, 22050, 11025.
    frame.sampleRate = sampleRates[rate] >> (frame.isVersion1 ? 0 : version == 2 ? 1 : 2);
    frame.channelCount = byteAt(file, position + 3) >> 6 == 3 ? 1 : 2;
    // For MPEG 1 with 128 kbit/s at 44100 Hz: 144 * 128 * 1000 / 44100 = 417 bytes, and one more
    // if the padding bit is set.
    frame.size = frame.samples / 8 * kbits[frame.isVersion1][kbit] * 1000 / frame.sampleRate +
                 (third >> 1 & 1);
    return frame;
}

bool isSameStream(const Frame& one, const std::optional<Frame>& other) {
    return other && one.sampleRate == other->sampleRate && one.isVersion1 == other->isVersion1;
}

/// Encoders put a first frame without sound, which only describes the others.
bool isDescription(const QByteArray& file, qsizetype position, const Frame& frame) {
    const bool isMono = frame.channelCount == 1;
    // The mark stands behind the 4 bytes of the header and the side information: at 36 for stereo
    // in MPEG 1, at 21 for mono.
    const int sideInfo = frame.isVersion1 ? (isMono ? 17 : 32) : (isMono ? 9 : 17);
    const QByteArray mark = file.mid(position + 4 + sideInfo, 4);
    return mark == "Xing" || mark == "Info" || file.mid(position + 36, 4) == "VBRI";
}

qsizetype endOfId3Tag(const QByteArray& file) {
    if (!file.startsWith("ID3") || file.size() < 10) return 0;
    qsizetype size = 0;
    for (int i = 6; i < 10; ++i)
        size = size << 7 | (byteAt(file, i) & 0x7F);
    return size + 10;
}

/// Counts the frames: with varying bit rates nothing else is exact.
SoundInfo readMp3(const QByteArray& file) {
    SoundInfo info;
    qint64 samples = 0;
    std::optional<Frame> previous;
    for (qsizetype at = endOfId3Tag(file); at + 4 <= file.size();) {
        const std::optional<Frame> frame = frameAt(file, at);
        const qsizetype end = frame ? at + frame->size : 0;
        // Any bytes may look like a header; out of step, only two in their places count.
        const bool isFrame = frame && (isSameStream(*frame, previous) || end == file.size() ||
                                       isSameStream(*frame, frameAt(file, end)));
        // After a miss the next header has to be confirmed anew.
        previous = isFrame ? frame : std::nullopt;
        if (!isFrame) {
            ++at;
            continue;
        }
        // A last frame that is cut off does not count. One that only describes adds no samples,
        // but still tells the rate and the channels.
        if (end <= file.size() && !isDescription(file, at, *frame)) samples += frame->samples;
        info.sampleRate = frame->sampleRate;
        info.channelCount = std::max(info.channelCount, frame->channelCount);
        at = end;
    }
    // Past this point at least one frame was read, so the rate below is not 0.
    if (samples == 0) throw Error("the file is neither an mp3 nor a wav sound");
    info.length = double(samples) * 1000 / info.sampleRate;
    return info;
}

}  // namespace

SoundInfo readSoundInfo(const QByteArray& file) {
    return WavHeader::isWav(file) ? readWav(file) : readMp3(file);
}

}  // namespace rt
