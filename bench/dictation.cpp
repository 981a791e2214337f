// What the check of a dictation costs.

#include "Figures.h"
#include "praxo/intensiveListening/TestStringSimilar.h"

#include <benchmark/benchmark.h>

namespace {

void alignDictation(benchmark::State& state) {
    // The sentence has ten words, so 200 words take 20 copies.
    const QString transcript = QString("Every morning the little fox walks to the old school. ")
                                   .repeated(state.range(0) / 10);
    // Puts a misspelt and a missing word into every copy, which leaves 180 of 200 words typed.
    const QString typed = QString(transcript).replace("little", "litle").remove("old ");
    const auto& comparer = praxo::intensiveListening::TestStringSimilar::instance();
    // Keeps the compiler from dropping a comparison whose result is not used.
    for (auto _ : state)
        benchmark::DoNotOptimize(comparer.doCompare(typed, transcript));
    state.counters[figures::LIMIT_MS] = 5;
}
BENCHMARK(alignDictation)->ArgName("words")->Arg(200)->Unit(benchmark::kMillisecond);

}  // namespace
