/*
 * Reads lines that ask for speech and turns them into sound with the times of the words. Sound and
 * times come from one work with two parts, so mp3() and words() speak of the same recording.
 * spoken() goes around that work and gives the bare samples.
 */
#include "tools/artc/Speech.h"

#include "runtime/base/Error.h"
#include "tools/artc/Mp3.h"

#include <QRegularExpression>

namespace artc {

namespace {

constexpr double SLOWER_FOR_PHONEMES = 0.6;

/// The mp3, and a line for each word.
Work soundAndWords(const Utterance& utterance) {
    const QByteArray kind = utterance.isPhonemes ? "phonemes" : "say";
    return cached(Craft::Sounds, {kind, utterance.voice.toUtf8(), utterance.text.toUtf8()}, [=] {
        const voice::Speech speech = utterance.spoken();
        const double delay = double(MP3_DELAY_SAMPLES) / voice::RATE;
        QString lines;
        // The times are moved by the silence that the mp3 has at its start, so they fit what a
        // player lets hear.
        for (const auto& [word, start, end] : speech.words)
            lines += QString("%1 %2 ").arg(start + delay, 0, 'f', 3).arg(end + delay, 0, 'f', 3) +
                     word + '\n';
        // The order matters: mp3() takes part 0 and words() part 1.
        return joined({toMp3(speech.samples, voice::RATE), lines.toUtf8()});
    });
}

}  // namespace

std::optional<Utterance> Utterance::of(const QString& line) {
    // "say:man Hello!" gives the voice "man" and the text "Hello!". The text may run over several
    // lines.
    static const QRegularExpression form("^(say|phonemes)(?::(\\w*))? ([\\s\\S]+)$");
    const QRegularExpressionMatch parts = form.match(line);
    if (!parts.hasMatch()) return std::nullopt;
    return Utterance{parts.captured(3), parts.captured(2), parts.captured(1) == "phonemes"};
}

void Utterance::check() const {
    voice::Voice::named(voice);
    // Phonemes are checked by really speaking them, whereas for text it is enough that some
    // phonemes come out.
    if (isPhonemes)
        words();
    else if (voice::phonemesOf(text).isEmpty())
        throw rt::Error("there is nothing to say in \"" + text + '"');
}

voice::Speech Utterance::spoken() const {
    voice::Voice chosen = voice::Voice::named(voice);
    if (!isPhonemes) return voice::speak(text, chosen);
    // This slows down only the copy of the voice held here.
    chosen.pace *= SLOWER_FOR_PHONEMES;
    return voice::speakPhonemes(text, chosen);
}

Work Utterance::mp3() const {
    return partOf(soundAndWords(*this), 0);
}

std::vector<voice::TimedWord> Utterance::words() const {
    std::vector<voice::TimedWord> words;
    const QString lines = partOf(soundAndWords(*this), 1).make();
    for (const QString& line : lines.split('\n', Qt::SkipEmptyParts))
        words.push_back({line.section(' ', 2), line.section(' ', 0, 0).toDouble(),
                         line.section(' ', 1, 1).toDouble()});
    return words;
}

}  // namespace artc
