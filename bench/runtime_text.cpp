/*
 * Measures the processor time of text work in three benchmarks that share no state: laying out and
 * drawing a formatted passage, measuring a short label, and fitting a passage into a small box.
 * Each builds its text object anew in every pass, so that no layout is carried over from the pass
 * before. Both passages come from one function and mix Latin with Chinese script.
 */
#include "Figures.h"
#include "runtime/text/NativeText.h"
#include "runtime/text/TextField.h"

#include <benchmark/benchmark.h>

using namespace rt;

namespace {

QString passage() {
    const QString sentence = u"The quick brown fox jumps over the lazy dog. 狐狸跳过了懒狗。 "_qs;
    // One sentence has 54 characters, so six make 324, cut to 300.
    return sentence.repeated(6).left(300);
}

/// 40 ranges in turning colours, every fourth of them bold.
void formatRanges(NativeText& text) {
    for (int i = 0; i < 40; ++i) {
        TextFormat format;
        format.color = 0x102030U * quint32(i % 8);
        format.bold = i % 4 == 0;
        // The last range starts at 39 * 7 = 273 and ends at 277, inside the 300 characters of
        // passage().
        text.setFormat(format, i * 7, i * 7 + 4);
    }
}

void layOutAndDrawPassage(benchmark::State& state) {
    const double scale = double(state.range(0));
    TextFormat format;
    format.size = 24;
    for (auto _ : state) {
        NativeText text;
        text.setDefaultFormat(format);
        text.setWidth(800);
        text.setText(passage());
        formatRanges(text);
        QImage picture(int(800 * scale), int(240 * scale), QImage::Format_ARGB32_Premultiplied);
        picture.fill(Qt::transparent);
        // At 2x the picture has 1,600 pixels across but still 800 units, the width that the text
        // is laid out for.
        picture.setDevicePixelRatio(scale);
        text.drawInto(picture);
        benchmark::DoNotOptimize(picture.constBits());
    }
    state.counters[figures::LIMIT_MS] = 5;
}
BENCHMARK(layOutAndDrawPassage)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);

void measureLabel(benchmark::State& state) {
    for (auto _ : state) {
        NativeText text;
        text.wordWrap = false;
        text.setText("Start homework");
        benchmark::DoNotOptimize(text.textWidth());
    }
}
BENCHMARK(measureLabel)->Unit(benchmark::kMicrosecond);

void shrinkPassageToItsBox(benchmark::State& state) {
    for (auto _ : state) {
        TextField field(400, 200, passage(), "Arial", 40);
        field.setAutoScale(true);
        benchmark::DoNotOptimize(field.textBounds());
    }
}
BENCHMARK(shrinkPassageToItsBox)->Unit(benchmark::kMillisecond);

}  // namespace
