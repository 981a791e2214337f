// What a frame costs the processor: walking the tree and filling the batches, without the graphics
// processor's share.

#include "CountingGpu.h"
#include "Figures.h"
#include "runtime/base/Clock.h"
#include "runtime/display/Image.h"
#include "runtime/display/Screen.h"

#include <benchmark/benchmark.h>

using namespace rt;

namespace {

/// 2,000 images of one atlas below four levels of sprites.
class Crowd {
public:
    Crowd() {
        screen.setGpu(gpu);
        const Texture::Ptr whole = Texture::fromImage(QImage(512, 512, QImage::Format_ARGB32));
        // Cuts an 8 by 8 grid of 60-pixel squares, 64 pixels apart: i = 10 gives column 2 and row
        // 1, at (128, 64). i / 8 has to stay a whole-number division.
        for (int i = 0; i < 64; ++i)
            _parts.push_back(Texture::part(whole, QRectF(i % 8 * 64, i / 8 * 64, 60, 60)));
        fill(*screen.stage(), 1);
    }

    /// Every tenth image goes a step on, half of them turning.
    void move() {
        // Goes from 0 to 50 and back to 0, so the position differs from the last frame's each time
        // and no frame finds the images unchanged.
        _step = _step < 50 ? _step + 1 : 0;
        for (size_t i = 0; i < images.size(); i += 10) {
            images[i]->setX(_step);
            if (i % 20 == 0) images[i]->setRotation(_step * 0.01);
        }
    }

    // Declared before the screen, so that it exists when the screen is built and is destroyed
    // after it.
    ManualClock clock;
    Screen screen{QSize(1024, 768)};
    std::shared_ptr<CountingGpu> gpu = std::make_shared<CountingGpu>();
    std::vector<Image::Ptr> images;

private:
    void fill(Sprite& parent, int level) {
        // Children per parent at levels 1 to 4: 4 * 5 * 10 * 10 make 2,000 images, below 4 + 20 +
        // 200 = 224 sprites. aFrameWithATenthMoving() checks the product.
        constexpr int widths[] = {4, 5, 10, 10};
        for (int i = 0; i < widths[level - 1]; ++i) {
            if (level < 4) {
                auto sprite = std::make_shared<Sprite>();
                sprite->setPosition(i * 30, level * 20);
                parent.addChild(sprite);
                fill(*sprite, level + 1);
            } else {
                // images.size() is still the new image's index here, so image 64 starts again with
                // part 0.
                images.push_back(std::make_shared<Image>(_parts[images.size() % _parts.size()]));
                images.back()->setPosition(i * 10, i * 5);
                parent.addChild(images.back());
            }
        }
    }

    std::vector<Texture::Ptr> _parts;
    int _step = 0;
};

void aFrameWithATenthMoving(benchmark::State& state) {
    Crowd crowd;
    for (auto _ : state) {
        crowd.move();
        crowd.screen.render();
    }
    if (crowd.images.size() != 2000 || crowd.screen.drawCalls() > 2)
        state.SkipWithError("2,000 images of one atlas must take at most 2 draw calls");
    state.counters["drawCalls"] = crowd.screen.drawCalls();
    state.counters[figures::LIMIT_MS] = 1;
}
BENCHMARK(aFrameWithATenthMoving)->Unit(benchmark::kMicrosecond);

void aFrameWithNothingMoving(benchmark::State& state) {
    Crowd crowd;
    int drawn = 0;
    crowd.screen.setDrawHandler([&] {
        ++drawn;
        crowd.screen.render();
    });
    // Gives the new screen a second to draw what it has to; only frames drawn after this count
    // against it.
    crowd.clock.advance(1000);
    const int before = drawn;
    for (auto _ : state)
        crowd.clock.advance(20);
    if (drawn != before) state.SkipWithError("a still screen must not be drawn");
}
BENCHMARK(aFrameWithNothingMoving)->Unit(benchmark::kMicrosecond);

}  // namespace
