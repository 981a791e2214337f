// What one typed key costs in a long passage: the new layout, and a frame with its pictures drawn
// anew, without the graphics processor's share.

#include "CountingGpu.h"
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

void typeKeyIntoPassage(benchmark::State& state) {
    rt::ManualClock clock;
    rt::Screen screen(QSize(1024, 768) * int(state.range(0)));
    screen.setStageSize(1024, 768);
    screen.setGpu(std::make_shared<CountingGpu>());
    const text::IStyleFactory styles{.defaultFontSize = 26};
    const auto view = std::make_shared<text::GTextFieldRender>();
    view->init(passage(styles), styles, 830);
    view->setShowCourser(true);
    screen.stage()->addChild(view);
    clock.advance(100);

    bool deletes = false;
    for (auto _ : state) {
        view->keyDown(std::exchange(deletes, !deletes) ? "{del}" : "i");
        screen.render();
    }
}
BENCHMARK(typeKeyIntoPassage)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);

}  // namespace
