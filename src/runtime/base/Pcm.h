#pragma once

#include <QByteArray>

#include <optional>
#include <span>
#include <vector>

namespace rt {

/// Sound as 16-bit samples of one channel.
struct Pcm {
    std::vector<qint16> samples{};
    int sampleRate = 16000;

    bool isEmpty() const { return samples.empty(); }
    /// Milliseconds.
    double length() const { return double(samples.size()) * 1000 / sampleRate; }
    /// The samples between two times in ms, as far as there are any.
    std::span<const qint16> between(double from, double to) const;
    Pcm part(double from, double to) const;
    Pcm resampled(int rate) const;

    QByteArray toWav() const;
    /// Several channels are mixed. Nothing for any file but a wav of 16-bit samples.
    static std::optional<Pcm> fromWav(const QByteArray& file);
};

// Both from 0 to 1: the loudest sample, and the root of the mean square.
double peakOf(std::span<const qint16> samples);
double loudnessOf(std::span<const qint16> samples);

/// What the chunks of a wav file tell.
struct WavHeader {
    int format = 0;
    int channelCount = 0;
    int sampleRate = 0;
    qint64 bytesPerSecond = 0;
    int bitsPerSample = 0;
    qsizetype dataStart = 0;
    qsizetype dataSize = 0;

    static bool isWav(const QByteArray& file);
    /// Nothing without a format and data.
    static std::optional<WavHeader> read(const QByteArray& file);
};

}  // namespace rt
