// What one typed key costs in a long passage: the new layout, and a frame with its pictures drawn
// anew, without the graphics processor's share.

#include "CountingGpu.h"
#include "Figures.h"
#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"
#include "text/parser/EssayParser.h"
#include "text/render/GTextFieldRender.h"

#include <benchmark/benchmark.h>

namespace {

/// 300 words with 20 gaps.
text::BlockManager::Ptr passage(const text::IStyleFactory& styles) {
    constexpr int gaps = 20;
    const QString sentence =
        "Every morning the little ___ walks through the forest to meet her friends at school. ";
    text::EssayParser parser;
    parser.parse(sentence.repeated(gaps), styles);
    parser.injectExtraData(text::IParser::Answers(gaps, {"rabbit"}));
    return std::make_shared<text::BlockManager>(parser.blocks());
}

/// Most keys change one line; at worst all lines break elsewhere.
void typeKeyIntoPassage(benchmark::State& state) {
    const bool changesAllLines = state.range(1);
    rt::ManualClock clock;
    rt::Screen screen(QSize(1024, 768) * int(state.range(0)));
    screen.setStageSize(1024, 768);
    screen.setGpu(std::make_shared<CountingGpu>());
    const text::IStyleFactory styles{.defaultFontSize = 26};
    const auto view = std::make_shared<text::GTextFieldRender>();
    const auto render = view->init(passage(styles), styles, 830);
    view->setShowCourser(true);
    screen.stage()->addChild(view);
    clock.advance(100);

    const QStringList keys = {"r", "a", "b", "b", "i", "t", "{return}"};
    const auto& gaps = render->blockManager()->inputBlock();
    qsizetype typed = 0;
    for (auto _ : state) {
        if (typed == keys.size() * std::ssize(gaps)) {
            for (const auto& gap : gaps)
                gap->clearInput();
            render->setLastBlock(gaps.front());
            typed = 0;
        }
        if (changesAllLines) render->setWidth(830 + typed % 2);
        view->keyDown(keys[typed++ % keys.size()]);
        screen.render();
    }
    state.counters[figures::LIMIT_MS] = 10;
}
BENCHMARK(typeKeyIntoPassage)
    ->ArgNames({"scale", "allLines"})
    ->ArgsProduct({{1, 2}, {0, 1}})
    ->Unit(benchmark::kMillisecond);

}  // namespace
