/*
 * Cuts, measures and resamples sound and converts it from and to wav files. Reading goes through
 * WavHeader::read(), which walks the chunks and tells where the data lies; fromWav() then checks
 * the format and mixes the channels into one. Times are in ms and become sample indexes in
 * between(), on which part() builds.
 */
#include "runtime/base/Pcm.h"

#include "runtime/base/Resampling.h"

#include <QDataStream>
#include <QIODevice>
#include <QtEndian>

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

constexpr int sampleSize = 2;
constexpr int plainFormat = 1;
constexpr int extensibleFormat = 0xFFFE;
// The size of the lowest 16-bit sample, so -32768 measures 1 and 32767 just below it.
constexpr double fullScale = 32768;

// The caller makes sure that the whole number lies within the file. The position need not be
// aligned.
template <class Number>
Number numberAt(const QByteArray& file, qsizetype position) {
    return qFromLittleEndian<Number>(file.constData() + position);
}

}  // namespace

// The span points into this object's samples, so it must not outlive them or a change of their
// number. part() copies instead.
std::span<const qint16> Pcm::between(double from, double to) const {
    const auto indexOf = [this](double ms) {
        // At 16000 Hz, 10 ms is index 160. Times outside the sound are clamped to its start or
        // end.
        return size_t(std::clamp(std::round(ms * sampleRate / 1000), 0.0, double(samples.size())));
    };
    const size_t first = indexOf(from);
    // The maximum makes a range whose end lies before its start empty; the unsigned difference
    // would wrap otherwise.
    return std::span(samples).subspan(first, std::max(first, indexOf(to)) - first);
}

Pcm Pcm::part(double from, double to) const {
    const std::span<const qint16> kept = between(from, to);
    return {{kept.begin(), kept.end()}, sampleRate};
}

Pcm Pcm::resampled(int rate) const {
    if (rate == sampleRate) return *this;
    return {rt::resampled(samples, double(rate) / sampleRate), rate};
}

QByteArray Pcm::toWav() const {
    QByteArray data(qsizetype(samples.size()) * sampleSize, 0);
    if (!isEmpty()) qToLittleEndian<qint16>(samples.data(), qsizetype(samples.size()), data.data());

    QByteArray header;
    QDataStream out(&header, QIODevice::WriteOnly);
    out.setByteOrder(QDataStream::LittleEndian);
    out.writeRawData("RIFF", 4);
    // What follows this field besides the samples: 4 bytes for "WAVE", 24 for the format chunk and
    // 8 for the head of the data chunk.
    out << quint32(data.size() + 36);
    out.writeRawData("WAVEfmt ", 8);
    out << quint32(16) << quint16(plainFormat) << quint16(1) << quint32(sampleRate)
        << quint32(sampleRate * sampleSize) << quint16(sampleSize) << quint16(sampleSize * 8);
    out.writeRawData("data", 4);
    out << quint32(data.size());
    return header + data;
}

std::optional<Pcm> Pcm::fromWav(const QByteArray& file) {
    const std::optional<WavHeader> header = WavHeader::read(file);
    // Rules out a division by zero below, and a rate that turned negative as an int.
    if (!header || header->channelCount < 1 || header->sampleRate < 1) return {};
    const bool isPlain = header->format == plainFormat || header->format == extensibleFormat;
    if (!isPlain || header->bitsPerSample != sampleSize * 8) return {};

    const int channels = header->channelCount;
    // The divisions drop an incomplete last frame: 10 bytes in two channels give 2 frames, and 2
    // bytes stay unread. As dataSize ends within the file, so do the reads below.
    Pcm pcm{std::vector<qint16>(size_t(header->dataSize / sampleSize / channels)),
            header->sampleRate};
    qsizetype at = header->dataStart;
    for (qint16& sample : pcm.samples) {
        // Wide enough for the sum of all channels; the mean then fits 16 bits again.
        qint64 sum = 0;
        for (int channel = 0; channel < channels; ++channel, at += sampleSize)
            sum += numberAt<qint16>(file, at);
        sample = qint16(sum / channels);
    }
    return pcm;
}

double peakOf(std::span<const qint16> samples) {
    int peak = 0;
    // As int, since the absolute value of -32768 does not fit 16 bits.
    for (const int sample : samples)
        peak = std::max(peak, std::abs(sample));
    return peak / fullScale;
}

double loudnessOf(std::span<const qint16> samples) {
    double sum = 0;
    for (const double sample : samples)
        sum += sample * sample;
    return samples.empty() ? 0 : std::sqrt(sum / double(samples.size())) / fullScale;
}

bool WavHeader::isWav(const QByteArray& file) {
    return file.startsWith("RIFF") && file.mid(8, 4) == "WAVE";
}

std::optional<WavHeader> WavHeader::read(const QByteArray& file) {
    if (!isWav(file)) return {};
    WavHeader header;
    // Starts behind "RIFF", the size and "WAVE". Each round needs the 8 bytes of a chunk's name
    // and size.
    for (qsizetype at = 12; at + 8 <= file.size();) {
        const QByteArray name = file.mid(at, 4);
        const qint64 size = numberAt<quint32>(file, at + 4);
        at += 8;
        // A recorder that was cut off left a size that is too large.
        const qint64 present = std::min<qint64>(size, file.size() - at);
        if (name == "fmt " && present >= 16) {
            header.format = numberAt<quint16>(file, at);
            header.channelCount = numberAt<quint16>(file, at + 2);
            header.sampleRate = int(numberAt<quint32>(file, at + 4));
            header.bytesPerSecond = numberAt<quint32>(file, at + 8);
            header.bitsPerSample = numberAt<quint16>(file, at + 14);
        } else if (name == "data" && header.bytesPerSecond > 0) {
            // Data counts only once a format with a byte rate was read, so the header is complete
            // here.
            header.dataStart = at;
            header.dataSize = present;
            return header;
        }
        // Chunks are padded to an even length: a size of 5 moves on by 6. The stated size is used,
        // not the present one, so a chunk that is cut off ends the loop.
        at += size + size % 2;
    }
    return {};
}

}  // namespace rt
