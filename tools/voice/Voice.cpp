/*
 * Turns text or phonemes into samples with Flite, and notes when each word is said. Text is first
 * cut down to what Flite can read; say() then has it synthesised, shifts its pitch, trims the
 * silence and evens the loudness, in that order, and keeps the word times in step with the
 * samples. phonemesOf() takes a shorter way that stops before any sound is made. Flite's state is
 * shared, so both ways hold one lock for as long as they use it.
 */
#include "tools/voice/Voice.h"

#include "runtime/base/Error.h"
#include "runtime/base/Resampling.h"

#include <QMap>
#include <QRegularExpression>

#include <algorithm>
#include <array>
#include <cmath>
#include <flite/flite.h>
#include <memory>
#include <mutex>

extern "C" {
cst_voice* register_cmu_us_slt(const char*);
cst_voice* register_cmu_us_rms(const char*);
cst_voice* register_cmu_us_awb(const char*);
}

namespace voice {

namespace {

constexpr double FULL_SCALE = 32767;
// About 4260, where the highest peak below is about 27852.
constexpr double LOUDNESS = 0.13 * FULL_SCALE;  // root mean square of the spoken part
constexpr double HIGHEST_PEAK = 0.85 * FULL_SCALE;
constexpr double LEAD_SECONDS = 0.1;
constexpr double TAIL_SECONDS = 0.2;
// 320 samples, or 20 ms.
constexpr int FADE_SAMPLES = RATE / 50;

using Utterance = std::unique_ptr<cst_utterance, decltype(&delete_utterance)>;
using Synthesis = cst_utterance* (*)(const char*, cst_voice*);

/// Words that Flite misreads: "excuse" as the noun, short forms, which lose their apostrophe, and
/// some that it says in a rare way, or in another than their like.
constexpr std::array PRONUNCIATIONS{"excuse : ih0 k s k y uw1 z",
                                    "isnt : ih1 z ax0 n t",
                                    "hasnt : hh ae1 z ax0 n t",
                                    "havent : hh ae1 v ax0 n t",
                                    "dogs : d ao1 g z",
                                    "petrol : p eh1 t r ax0 l",
                                    "reading : r iy1 d ih0 ng",
                                    "thirty : th er1 t iy0",
                                    "umo : uw1 m ow0",
                                    "vehicle : v iy1 ih0 k ax0 l",
                                    "woof : w uh1 f",
                                    "monday : m ah1 n d ey0",
                                    "tuesday : t uw1 z d ey0",
                                    "wednesday : w eh1 n z d ey0",
                                    "thursday : th er1 z d ey0",
                                    "friday : f r ay1 d ey0",
                                    "saturday : s ae1 t er0 d ey0"};

/// Flite's voices share their tables and the C library's random numbers.
std::mutex fliteInUse;

// Puts the entries at the head of the lexicon's addenda, which Flite searches before its own
// dictionary. The lexicon is shared, so teaching one voice is enough.
void teach(const cst_voice& voice) {
    cst_lexicon* lexicon = val_lexicon(feat_val(voice.features, "lexicon"));
    for (const char* pronunciation : PRONUNCIATIONS)
        lexicon->lex_addenda =
            cons_val(cst_lex_make_entry(lexicon, pronunciation), lexicon->lex_addenda);
}

// Call it with fliteInUse held. The first call sets Flite up and registers the voices; their order
// in the array has to be that of Speaker, whose value is the index.
cst_voice* fliteVoice(Speaker speaker) {
    static const std::array<cst_voice*, 3> voices = [] {
        flite_init();
        const std::array all{register_cmu_us_slt(nullptr), register_cmu_us_rms(nullptr),
                             register_cmu_us_awb(nullptr)};
        teach(*all[0]);
        return all;
    }();
    return voices[size_t(speaker)];
}

/// Flite reads ASCII only, and would spell out the line of a gap.
QByteArray plain(QString text) {
    static const QRegularExpression accents("\\p{Mn}");
    static const QRegularExpression unreadable("[^ -~]|[_|*<>]");
    // These two go first, or they would become blanks below. The decomposition then parts "é" into
    // "e" and a mark that is removed: "naïve — it’s ___" ends as "naive , it's".
    text.replace(u'’', '\'').replace(u'—', ", ");
    return text.normalized(QString::NormalizationForm_KD)
        .remove(accents)
        .replace(unreadable, " ")
        .simplified()
        .toLatin1();
}

// Visits the segments in spoken order without the pauses, so silence at either end counts towards
// no word.
template <class Visit>
void forEachSound(const cst_utterance* utterance, Visit visit) {
    for (const cst_item* segment = relation_head(utt_relation(utterance, "Segment")); segment;
         segment = item_next(segment))
        if (qstrcmp(item_name(segment), "pau") != 0) visit(segment);
}

/// One entry for each written word, also where it is said as several ("21").
std::vector<TimedWord> wordsOf(const cst_utterance* utterance) {
    std::vector<TimedWord> words;
    const cst_item* lastToken = nullptr;
    forEachSound(utterance, [&](const cst_item* segment) {
        // Climbs from the sound to its syllable, its word and the token as written.
        const cst_item* token =
            path_to_item(segment, "R:SylStructure.parent.parent.R:Token.parent");
        // A sound without a token lengthens the entry that is open; if it is the very first, it
        // opens one with an empty word. The start is the end of the segment before, which may be a
        // pause.
        if (words.empty() || (token && token != lastToken))
            words.push_back({token ? item_name(token) : "", ffeature_float(segment, "p.end"), 0});
        words.back().end = item_feat_float(segment, "end");
        lastToken = token;
    });
    return words;
}

// Gives an empty Speech when Flite fails, which say() turns into an error. The utterance is
// declared after the lock and so is deleted while the lock is still held.
Speech synthesise(Synthesis synthesis, const QByteArray& text, Speaker speaker, double stretch) {
    const std::scoped_lock lock(fliteInUse);
    cst_voice* voice = fliteVoice(speaker);
    // The voice is shared and keeps the stretch of the last call, so it is set each time.
    feat_set_float(voice->features, "duration_stretch", float(stretch));
    // Starts the random numbers afresh, so that the same call gives the same samples whatever was
    // said before.
    std::srand(1);
    const Utterance utterance(synthesis(text.constData(), voice), delete_utterance);
    if (!utterance) return {};
    const cst_wave* wave = utt_wave(utterance.get());
    return {Samples(wave->samples, wave->samples + wave->num_samples), wordsOf(utterance.get())};
}

void retime(Speech& speech, double factor, double shift) {
    for (TimedWord& word : speech.words) {
        word.start = word.start * factor + shift;
        word.end = word.end * factor + shift;
    }
}

/// Gives every speech the same silence before and after it.
void trim(Speech& speech) {
    // Needs at least one word. Speech from 0.35 s to 1 s keeps the samples from about 4000 to
    // 19200, and its first word then starts at 0.1 s. If that word starts at 0.05 s, `first` is
    // about -800: copying begins at sample 0, and the 800 zeros before it make up the missing
    // silence.
    const auto first = qsizetype((speech.words.front().start - LEAD_SECONDS) * RATE);
    const auto last = qsizetype((speech.words.back().end + TAIL_SECONDS) * RATE);
    const auto from = std::max<qsizetype>(first, 0);
    const auto to = std::min<qsizetype>(last, std::ssize(speech.samples));
    Samples kept(size_t(last - first));
    for (qsizetype i = from; i < to; ++i) {
        // Rises from 0 at the first sample copied to 1 after 320, and falls likewise at the end,
        // so the cut makes no click.
        const double fade = std::min(1.0, double(std::min(i - from, to - 1 - i)) / FADE_SAMPLES);
        kept[size_t(i - first)] = qint16(speech.samples[size_t(i)] * fade);
    }
    speech.samples = std::move(kept);
    retime(speech, 1, -double(first) / RATE);
}

// Divides the energy by the time of the words alone, so long pauses do not make a speech louder.
// The smaller gain wins: a loudness of 2130 asks for 2, but a peak of 20000 allows about 1.39. No
// sample can then leave the range of qint16. Starting at 1, both divisors stay above zero in
// silence.
void level(Speech& speech) {
    double energy = 0, peak = 1, spokenSeconds = 0;
    for (const double sample : speech.samples) {
        energy += sample * sample;
        peak = std::max(peak, std::abs(sample));
    }
    for (const TimedWord& word : speech.words)
        spokenSeconds += word.end - word.start;
    const double loudness = std::max(1.0, std::sqrt(energy / (spokenSeconds * RATE)));
    const double gain = std::min(LOUDNESS / loudness, HIGHEST_PEAK / peak);
    for (qint16& sample : speech.samples)
        sample = qint16(std::lround(sample * gain));
}

Speech say(Synthesis synthesis, const QByteArray& text, const Voice& voice) {
    // A higher voice is a slower one that is played faster.
    const double rise = std::exp2(voice.semitones / 12);
    // For "girl", 3 semitones make a rise of 1.189, so the stretch is 1.189 / 0.88 = 1.351.
    // Resampling by 1 / 1.189 brings the length back to 1 / 0.88 = 1.136 and leaves the pitch
    // raised.
    Speech speech = synthesise(synthesis, text, voice.speaker, rise / voice.pace);
    if (speech.words.empty()) throw rt::Error("there is nothing to say in \"" + text + '"');
    if (voice.semitones != 0) {
        speech.samples = resampled(speech.samples, 1 / rise);
        retime(speech, 1 / rise, 0);
    }
    // Comes after the resampling, which would shorten the silence at the ends too.
    trim(speech);
    level(speech);
    return speech;
}

/// With the stress that Flite expects of a vowel.
QString stressed(const QString& phoneme) {
    static const QStringList vowels =
        QString("aa ae ah ao aw ay eh er ey ih iy ow oy uh uw").split(' ');
    static const QStringList others =
        QString("ax b ch d dh f g hh jh k l m n ng p r s sh t th v w y z zh pau").split(' ');
    // "ae" becomes "ae1"; "ax", the weak vowel, is among the others and stays bare.
    if (vowels.contains(phoneme)) return phoneme + '1';
    if (others.contains(phoneme)) return phoneme;
    throw rt::Error('"' + phoneme + "\" is no phoneme; there are " + (vowels + others).join(' '));
}

/// Flite's steps from a text to its phonemes, without the costly making of sound.
cst_utterance* pronounce(cst_utterance* utterance) {
    // A function that the voice itself has under one of these names goes before the one given
    // here. Without either the step is left out, as "postlex_func" may be. The last row ends the
    // table.
    static const cst_synth_module steps[] = {{"tokenizer_func", default_tokenization},
                                             {"textanalysis_func", default_textanalysis},
                                             {"pos_tagger_func", default_pos_tagger},
                                             {"phrasing_func", default_phrasing},
                                             {"lexical_insertion_func", default_lexical_insertion},
                                             {"pause_insertion_func", default_pause_insertion},
                                             {"postlex_func", nullptr},
                                             {nullptr, nullptr}};
    return apply_synth_method(utterance, steps);
}

}  // namespace

Voice Voice::named(const QString& name) {
    static const QMap<QString, Voice> voices{
        {"woman", {Speaker::Slt, 0.88, 0}}, {"slow", {Speaker::Slt, 0.65, 0}},
        {"girl", {Speaker::Slt, 0.88, 3}},  {"man", {Speaker::Rms, 0.95, 0}},
        {"boy", {Speaker::Rms, 0.95, 5}},   {"grandpa", {Speaker::Awb, 0.85, 0}}};
    const auto found = voices.find(name.isEmpty() ? "woman" : name);
    if (found != voices.end()) return *found;
    throw rt::Error("there is no voice \"" + name + "\", only " + voices.keys().join(", "));
}

Speech speak(const QString& text, const Voice& voice) {
    static const QRegularExpression letter("[A-Za-z0-9]");
    const QByteArray readable = plain(text);
    // A text such as "?!" is not empty, yet has nothing to say. The message quotes the text as it
    // came.
    if (!QString(readable).contains(letter))
        throw rt::Error("there is nothing to say in \"" + text + '"');
    return say(flite_synth_text, readable, voice);
}

Speech speakPhonemes(const QString& phonemes, const Voice& voice) {
    QStringList all{"pau"};
    // An empty text splits into one empty phoneme, which stressed() refuses. "k ae t" becomes "pau
    // k ae1 t pau".
    for (const QString& phoneme : phonemes.simplified().split(' '))
        all += stressed(phoneme);
    all += "pau";
    Speech speech = say(flite_synth_phones, all.join(' ').toLatin1(), voice);
    // One entry, named as the caller wrote it, spans all the sounds. say() has thrown if there
    // were none, so front() and back() exist.
    speech.words = {{phonemes, speech.words.front().start, speech.words.back().end}};
    return speech;
}

QStringList phonemesOf(const QString& word) {
    const QByteArray readable = plain(word);
    if (readable.isEmpty()) return {};
    // This way does not pass through synthesise(), so it takes the lock itself.
    const std::scoped_lock lock(fliteInUse);
    cst_utterance* text = new_utterance();
    utt_set_input_text(text, readable.constData());
    // Flite takes over `text`: it comes back as the result, or is deleted when a step fails and
    // the result is null.
    const Utterance utterance(flite_do_synth(text, fliteVoice(Speaker::Slt), pronounce),
                              delete_utterance);
    QStringList phonemes;
    if (utterance)
        forEachSound(utterance.get(), [&](const cst_item* sound) { phonemes += item_name(sound); });
    return phonemes;
}

Samples resampled(const Samples& samples, double factor) {
    return rt::resampled(samples, factor);
}

}  // namespace voice
