// What it costs to build a screen's views from its parsed layout.

#include "Figures.h"
#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/shellui/UIHelper.h"

#include <benchmark/benchmark.h>

using namespace shellui;

namespace {

/// Ten items as a list of homework has them, in a container of their own.
const char* const row = R"(
  <item name="row" y="10%">
    <item name="bg" type="Scale9Image" texture_args="a:t" scale9_rect="8,8,4,4" width="90%" height="96"/>
    <item name="icon" type="Image" texture_args="a:t" x="20" y="16" pivotX="8" alpha="0.9"/>
    <item name="title" type="SBitmapText" text="第三课 Animals" x="90" y="12" tw="300" th="32" font="黑体" size="22" color="0x3D3560" halign="left" valign="center"/>
    <item name="hint" type="Label" text="还没有完成" font="Arial" size="18" color="0x666666" align="left" tw="200" th="30" x="${(W-w)/2}" y="50"/>
    <item name="stars" type="IconBar" texture_args="a:t,a:t,a:t" num="5" offset="24" x="400" y="12"/>
    <item name="bar" type="ProgressBar" texture_args="a:t,a:t,a:t" x="400" y="50"/>
    <item name="tick" type="CheckButton" texture_args="a:t,a:t" x="600" y="12"/>
    <item name="start" type="STLButton" texture_args="a:t,a:t" text="开始" fontSize="20" x="${W-w-20}" y="${(H-h)/2}"/>
    <item name="again" type="STLButton" texture_args="a:t" autoShow="false"/>
  </item>)";

// Times only the building: the atlas and the parsed layout are made once, before the loop. The 30
// copies of row have ten items each, the container included, which makes 300.
void buildALayoutOf300Items(benchmark::State& state) {
    UIHelper::screenWidth = 1024;
    UIHelper::screenHeight = 768;
    // The pixels stay unset, as only the building of views is measured and nothing is drawn here.
    const auto texture = rt::Texture::fromImage(QImage(64, 64, QImage::Format_ARGB32));
    auto atlas = std::make_shared<rt::TextureAtlas>(texture);
    // The region "t" and the atlas "a" are the two halves of "a:t" in the texture_args of row, so
    // the names must agree.
    atlas->addRegion("t", {0, 0, 20, 20});
    SUComponentFactory factory;
    factory.registerTextureAtlas("a", atlas);
    const QByteArray items = QByteArray(row).repeated(30);
    factory.parseCfg(
        rt::XmlElement::parse("<root><component name='list'>" + items + "</component></root>"));
    for (auto _ : state) {
        const auto view = factory.createComponetByName<SUContainer>("list");
        // Guards against a fast time for a list that was not built in full; the error is told as a
        // miss.
        if (view->numChildren() != 30) state.SkipWithError("the list must have 30 rows");
        // Taking the views down is kept out of the time, but still done each round so that they do
        // not pile up.
        state.PauseTiming();
        view->dispose();
        state.ResumeTiming();
    }
    // The reporter in bench/main.cpp reads this counter as the limit.
    state.counters[figures::LIMIT_MS] = 20;
}
BENCHMARK(buildALayoutOf300Items)->Unit(benchmark::kMillisecond);

}  // namespace
