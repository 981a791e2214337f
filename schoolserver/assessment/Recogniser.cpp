#include "schoolserver/assessment/Recogniser.h"

#include "runtime/base/Error.h"

#include <memory>
#include <mutex>
#include <pocketsphinx.h>
#include <sphinxbase/err.h>

namespace school {

namespace {

constexpr float languageWeight = 6.5;
constexpr double skipProbability = 1e-4;
/// So many words can be left out in a row, and any number at the end.
constexpr int longestSkip = 3;
/// Of the first word's cost. At the full cost the search would drop such a path at once.
constexpr double costOfFurtherSkip = 0.25;
const char* const phoneProbability = "0.001";
const char* const silenceProbability = "0.3";

using Decoder = std::unique_ptr<ps_decoder_t, decltype(&ps_free)>;
using Grammar = std::unique_ptr<fsg_model_t, decltype(&fsg_model_free)>;

/// A decoder adapts to what it hears, so every take gets a new one. Without a dictionary that costs
/// little.
Decoder newDecoder() {
    // The front end keeps some of its settings in static variables.
    static std::mutex starting;
    const std::scoped_lock lock(starting);
    err_set_logfp(nullptr);
    // clang-format off
    cmd_ln_t* config = cmd_ln_init(nullptr, ps_args(), true,
        "-hmm", SPEECH_MODEL "/en-us",
        "-fdict", SPEECH_FILLERS,
        "-fillprob", phoneProbability,
        "-silprob", silenceProbability,
        "-wip", "1",
        "-beam", "1e-60",
        "-pbeam", "1e-60",
        "-wbeam", "1e-50",
        "-bestpath", "no",
        "-remove_silence", "no",
        nullptr);
    // clang-format on
    Decoder decoder(ps_init(config), ps_free);
    cmd_ln_free_r(config);
    if (!decoder) throw rt::Error("cannot load the speech model " SPEECH_MODEL);
    return decoder;
}

/// Words go by their places ("2", said another way "2(2)"), since a text may hold one twice.
bool teach(ps_decoder_t* decoder, int place, const ExpectedWord& word) {
    int known = 0;
    for (const QByteArray& phones : word.pronunciations) {
        QByteArray name = QByteArray::number(place);
        if (known > 0) name += "(" + QByteArray::number(known + 1) + ")";
        if (!phones.isEmpty() && ps_add_word(decoder, name, phones, false) >= 0) ++known;
    }
    return known > 0;
}

/// The decoder itself puts the fillers at every state.
void expect(ps_decoder_t* decoder, const std::vector<ExpectedWord>& words) {
    const int end = int(words.size());
    logmath_t* logarithms = ps_get_logmath(decoder);
    const Grammar grammar(fsg_model_init("text", logarithms, languageWeight, end + 1),
                          fsg_model_free);
    grammar->start_state = 0;
    grammar->final_state = end;
    const auto skipping = [&](int count) {
        const double times = 1 + costOfFurtherSkip * (std::min(count, longestSkip) - 1);
        return int(times * languageWeight * logmath_log(logarithms, skipProbability));
    };
    for (int place = 0; place < end; ++place) {
        if (teach(decoder, place, words[size_t(place)]))
            fsg_model_trans_add(grammar.get(), place, place + 1, 0,
                                fsg_model_word_add(grammar.get(), QByteArray::number(place)));
        for (int to = place + 1; to <= end; ++to)
            if (to - place <= longestSkip || to == end)
                fsg_model_null_trans_add(grammar.get(), place, to, skipping(to - place));
    }
    if (ps_set_fsg(decoder, "text", grammar.get()) < 0 || ps_set_search(decoder, "text") < 0)
        throw rt::Error("the recogniser refuses the text");
}

void note(ps_seg_t* segment, Hearing& hearing) {
    int first = 0, last = 0, acoustic = 0, language = 0, backoff = 0;
    ps_seg_frames(segment, &first, &last);
    ps_seg_prob(segment, &acoustic, &language, &backoff);
    const int frames = last - first + 1;
    const QByteArray name = ps_seg_word(segment);

    bool isWord = false;
    const int place = name.split('(').first().toInt(&isWord);
    if (isWord) {
        hearing.misfits[size_t(place)] = -double(acoustic) / frames;
        hearing.wordFrames += frames;
    } else if (name.startsWith('[') && name != "[NOISE]") {
        hearing.otherFrames += frames;
    }
}

}  // namespace

Hearing listenFor(const std::vector<ExpectedWord>& words, const std::vector<qint16>& samples) {
    const Decoder decoder = newDecoder();
    expect(decoder.get(), words);
    ps_start_utt(decoder.get());
    ps_process_raw(decoder.get(), samples.data(), samples.size(), false, true);
    ps_end_utt(decoder.get());

    Hearing hearing;
    hearing.misfits.resize(words.size());
    for (ps_seg_t* segment = ps_seg_iter(decoder.get()); segment; segment = ps_seg_next(segment))
        note(segment, hearing);
    return hearing;
}

}  // namespace school
