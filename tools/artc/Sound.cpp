/*
 * Plays a written recipe into samples and encodes them as an mp3. The player first learns its
 * instruments, then takes the recipe line by line, mixing notes into one buffer and speech into
 * another, both placed by the start of the current section. finish() comes last and once, as it
 * gives the buffer away: it adds the echo, mixes in the speech, cuts the end and sets the
 * loudness. Errors in a recipe line carry its number.
 */
#include "tools/artc/Sound.h"

#include "tools/artc/Files.h"
#include "tools/artc/Mp3.h"
#include "tools/artc/Speech.h"

#include <QMap>
#include <QRegularExpression>
#include <QStringList>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <random>

namespace artc {

namespace {

using Samples = std::vector<float>;

constexpr int RATE = 44100;
constexpr float FULL_SCALE = 32767;
constexpr double SILENCE = 6.9;         // e to the power of minus this is a thousandth
constexpr double HIGHEST_LEVEL = 0.14;  // that of the voices in lessons

// Attack and decay are in seconds. The pitch of a partial is a multiple of the note's pitch, so 2
// is an octave above it.
struct Instrument {
    struct Partial {
        double pitch;
        double loudness;
    };
    double attack = 0;
    double decay = 0;
    std::vector<Partial> partials;  // none: noise around the note
};

struct Note {
    double from = 0;  // the pitch in hertz glides to the second one while the note fades
    double to = 0;
};

// Rises evenly during the attack, while the fading already runs from the start of the note. When
// the time equals the decay, a thousandth is left.
double envelope(double time, double attack, double decay) {
    return std::min(time / attack, 1.0) * std::exp(-SILENCE * time / decay);
}

/// From one pitch to the other, as the ear hears it evenly.
double pitchAt(const Note& note, double progress) {
    // Equal times give equal ratios: from 220 to 880 Hz, the middle is 440 and not 550. The limit
    // holds the last pitch during the time that the attack adds to the decay.
    return note.from * std::pow(note.to / note.from, std::min(progress, 1.0));
}

void addTone(const Instrument& instrument, const Note& note, double loudness, float* out,
             size_t count) {
    for (const Instrument::Partial& partial : instrument.partials) {
        // High partials die first, as in wood and metal.
        const double decay = instrument.decay / std::sqrt(std::max(partial.pitch, 1.0));
        // The phase is summed up step by step because the pitch may glide; multiplying the current
        // pitch by the time would give wrong pitches on the way.
        double phase = 0;
        for (size_t i = 0; i < count; ++i) {
            const double time = double(i) / RATE;
            phase += partial.pitch * pitchAt(note, time / instrument.decay) / RATE;
            out[i] += float(loudness * partial.loudness * std::sin(2 * std::numbers::pi * phase) *
                            envelope(time, instrument.attack, decay));
        }
    }
}

/// Noise through a filter that lets the pitch of the note pass.
void addNoise(const Instrument& instrument, const Note& note, double loudness, float* out,
              size_t count) {
    // The fixed seed gives each note the same noise in every run, so equal recipes sound equal.
    std::minstd_rand random(1);
    std::uniform_real_distribution<double> noise(-1, 1);
    double low = 0, band = 0;
    for (size_t i = 0; i < count; ++i) {
        const double time = double(i) / RATE;
        // Sets where the filter passes, anew for each sample because of the glide. For a steady
        // 440 Hz it is about 0.063.
        const double cut =
            2 * std::sin(std::numbers::pi * pitchAt(note, time / instrument.decay) / RATE);
        low += cut * band;
        band += cut * (noise(random) - low - 0.7 * band);
        out[i] += float(loudness * band * envelope(time, instrument.attack, instrument.decay));
    }
}

/// A little of a friendly room: each echo line repeats what it hears, softer and duller.
void addRoom(Samples& samples, double amount) {
    Samples wet(samples.size(), 0);
    // The delays are about 30 to 44 milliseconds, and differ so that the echoes do not fall
    // together.
    for (const int delay : {1309, 1637, 1811, 1931}) {
        Samples line(samples.size(), 0);
        float dull = 0;
        // Nothing can be heard before the first delay is over, and a sound shorter than that gets
        // no echo. The factor 0.8 below one lets the repeats die out.
        for (size_t i = delay; i < samples.size(); ++i) {
            dull += 0.45f * (line[i - delay] - dull);
            line[i] = samples[i - delay] + 0.8f * dull;
            wet[i] += 0.25f * line[i];
        }
    }
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] += float(amount) * wet[i];
}

/// How loud the ear finds it: the root mean square, without pauses and fading ends.
double levelOf(const Samples& samples) {
    constexpr size_t tenthOfASecond = RATE / 10;
    // The tiny start value keeps the level above zero even for silence, as finish() divides by it.
    std::vector<double> powers(samples.size() / tenthOfASecond + 1, 1e-12);
    for (size_t i = 0; i < samples.size(); ++i)
        powers[i / tenthOfASecond] += samples[i] * samples[i] / tenthOfASecond;
    const double highest = std::ranges::max(powers);
    // Powers of 0.04, 0.02 and 0.001 lose the last one, which is below 0.004, and give a level of
    // about 0.17. The highest always stays, so the list is never empty.
    std::erase_if(powers, [&](double power) { return power < highest / 10; });
    return std::sqrt(std::reduce(powers.begin(), powers.end()) / double(powers.size()));
}

double pitchOf(const QString& name) {
    static const QRegularExpression form("^([A-G])(#?)([0-8])$");
    const QRegularExpressionMatch match = form.match(name);
    if (!match.hasMatch()) throw rt::Error("no note: " + name);
    // Half tones from the A of the same octave. C4 is 9 below A4, which gives 261.6 Hz; C#5 is 12
    // - 9 + 1 = 4 above it, which gives 554.4 Hz.
    static const QMap<QString, int> steps{{"C", -9}, {"D", -7}, {"E", -5}, {"F", -4},
                                          {"G", -2}, {"A", 0},  {"B", 2}};
    const int octave = match.captured(3).toInt() - 4;
    const int halfTones =
        steps[match.captured(1)] + (match.captured(2).isEmpty() ? 0 : 1) + 12 * octave;
    return 440 * std::pow(2, halfTones / 12.0);
}

Note noteOf(const QString& text) {
    // Without a ">" the first and the last part are the same, so the pitch stays where it is.
    const QStringList ends = text.split('>');
    return {pitchOf(ends.first()), pitchOf(ends.last())};
}

double numberOf(const QString& text) {
    bool isNumber = false;
    const double number = text.toDouble(&isNumber);
    // Negative numbers are refused as well, because times turn into unsigned positions in the
    // buffers.
    if (!isNumber || number < 0) throw rt::Error("no number: " + text);
    return number;
}

/// The words of a line up to a comment, whose sign stands apart: a sharp is close to its note.
QStringList words(const QString& line) {
    static const QRegularExpression comment("(^|\\s)#.*");
    return QString(line).remove(comment).simplified().split(' ', Qt::SkipEmptyParts);
}

Instrument instrumentOf(const QStringList& columns) {
    if (columns.size() < 4) throw rt::Error("an instrument needs four columns");
    Instrument instrument{numberOf(columns[1]), numberOf(columns[2]), {}};
    // An empty list of partials is what makes add() choose the noise.
    if (columns[3] == "noise") return instrument;
    for (const QString& partial : columns.mid(3))
        instrument.partials.push_back(
            {numberOf(partial.section('x', 0, 0)), numberOf(partial.section('x', 1))});
    return instrument;
}

/// Reads a recipe line by line and plays what it says.
class Player {
public:
    explicit Player(const QString& instruments) {
        for (const QString& line : instruments.split('\n'))
            if (const QStringList columns = words(line); !columns.isEmpty())
                _instruments[columns[0]] = instrumentOf(columns);
    }

    void read(const QString& line) {
        const QStringList parts = words(line);
        if (parts.isEmpty()) {
            // Only a truly blank line begins a new section, at the end of the longest voice so
            // far. A line with just a comment does not, so the voices around it still start
            // together.
            if (line.trimmed().isEmpty()) _sectionStart = _end;
        } else if (_settings.contains(parts[0]) && parts.size() == 2) {
            // A new step counts for the voices after it, whereas room, loudness and length are
            // read in finish(), where the last value holds for the whole sound.
            _settings[parts[0]] = numberOf(parts[1]);
        } else if (const std::optional<Utterance> utterance = Utterance::of(parts.join(' '))) {
            say(utterance->spoken());
        } else if (_instruments.contains(parts[0]) && parts.size() > 2) {
            playVoice(_instruments[parts[0]], numberOf(parts[1]), parts.mid(2));
        } else {
            throw rt::Error("unknown: " + parts.join(' '));
        }
    }

    Samples finish() {
        // The buffer must cover the speech, or its end would be lost in the mixing. The extra
        // second is room for the echo to fade.
        _samples.resize(std::max(_samples.size(), _speech.size()) + RATE);
        addRoom(_samples, _settings["room"]);
        std::ranges::transform(_speech, _samples, _samples.begin(), std::plus());
        cutToLength();

        float peak = 1e-6f;
        for (const float sample : _samples)
            peak = std::max(peak, std::abs(sample));
        // The smaller gain wins. With a peak of 0.5 and a loudness of 0.7 the peak allows 1.4, but
        // a level of 0.2 allows only 0.7. Measuring comes after the cut, so parts that were cut
        // off do not count.
        const double gain =
            std::min(_settings["loudness"] / peak, HIGHEST_LEVEL / levelOf(_samples));
        for (float& sample : _samples)
            sample *= float(gain);
        return std::move(_samples);
    }

private:
    void say(const voice::Speech& speech) {
        const voice::Samples samples = voice::resampled(speech.samples, double(RATE) / voice::RATE);
        const size_t start = size_t(_sectionStart * RATE);
        _speech.resize(std::max(_speech.size(), start + samples.size()));
        for (size_t i = 0; i < samples.size(); ++i)
            _speech[start + i] += float(samples[i]) / FULL_SCALE;
        // Speech moves the end of the section just as notes do, so the next section waits for it.
        _end = std::max(_end, _sectionStart + speech.seconds());
    }

    void playVoice(const Instrument& instrument, double loudness, const QStringList& notes) {
        double time = _sectionStart;
        for (const QString& chord : notes) {
            // With a step of 0.25, "C4+E4 - G4" plays two notes at once at 0, rests, plays G4 at
            // 0.5 and ends at 0.75. Notes may sound on beyond their step.
            if (chord != "-")
                for (const QString& note : chord.split('+'))
                    add(instrument, noteOf(note), loudness, time);
            time += _settings["step"];
        }
        _end = std::max(_end, time);
    }

    void add(const Instrument& instrument, const Note& note, double loudness, double time) {
        const size_t start = size_t(time * RATE);
        const size_t count = size_t((instrument.attack + instrument.decay) * RATE);
        // Growing may move the samples, so it has to happen before the pointer into them is taken.
        if (_samples.size() < start + count) _samples.resize(start + count);
        const auto play = instrument.partials.empty() ? addNoise : addTone;
        play(instrument, note, loudness, &_samples[start], count);
    }

    /// To the length that the recipe names, with a fade, or else to where nothing is heard any
    /// more.
    void cutToLength() {
        const auto isHeard = [](float sample) { return std::abs(sample) > 0.002f; };
        const auto last = std::find_if(_samples.rbegin(), _samples.rend(), isHeard);
        // The base of the reverse iterator is the place just after the last audible sample; when
        // there is none, everything goes.
        _samples.erase(last.base(), _samples.end());
        if (_settings["length"] > 0) _samples.resize(size_t(_settings["length"] * RATE));

        const size_t fade = std::min<size_t>(RATE / 20, _samples.size());
        // Runs backwards from the end: the last sample becomes zero, and the full strength is
        // reached about a twentieth of a second before it.
        for (size_t i = 0; i < fade; ++i)
            *(_samples.end() - 1 - i) *= float(i) / float(fade);
    }

    QMap<QString, Instrument> _instruments;
    QMap<QString, double> _settings{
        {"step", 0.25}, {"room", 0.2}, {"loudness", 0.7}, {"length", 0}};
    Samples _samples;
    Samples _speech;  // stays without the echo
    double _sectionStart = 0;
    double _end = 0;
};

Samples play(const QString& recipe, const QString& instruments) {
    Player player(instruments);
    int number = 0;
    for (const QString& line : recipe.split('\n'))
        within("line " + QString::number(++number), [&] { player.read(line); });
    return player.finish();
}

}  // namespace

Work recipeWork(const QByteArray& recipe, const QByteArray& instruments) {
    return cached(Craft::Sounds, {"recipe", recipe, instruments}, [=] {
        std::vector<qint16> pcm;
        // A recipe may ask for a loudness above 1, so samples are limited before they become
        // 16-bit numbers.
        for (const float sample : play(recipe, instruments))
            pcm.push_back(qint16(std::lround(std::clamp(sample, -1.f, 1.f) * FULL_SCALE)));
        return toMp3(pcm, RATE);
    });
}

}  // namespace artc
