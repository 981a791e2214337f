/*
 * Lays a skeleton picture on a white square and lets a tap start or stop it. With a turn set,
 * starting hands over a callback that stops this picture; without one, a tap simply plays it
 * again.
 */
#include "orvel/sceneBehaviors/common/uiComponents/PictureBlock.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel {

namespace {

constexpr double MARGIN = 0.025;

QRectF innerBox(double size) {
    // A size of 200 gives a margin of 5 and a box of 190.
    const double margin = size * MARGIN;
    return {margin, margin, size - 2 * margin, size - 2 * margin};
}

}  // namespace

PictureBlock::PictureBlock(const QString& path, double size)
    : PictureBlock(path, size, innerBox(size)) {}

PictureBlock::PictureBlock(const QString& path, double size, const QRectF& box)
    : SkeletonView(path, box), _size(size) {}

void PictureBlock::onInit() {
    SkeletonView::onInit();
    // Index 0 puts the square behind the picture.
    addChildAt(std::make_shared<plumo::SUSImage>(
                   mSceneHelperPlugin->createWhiteBlockTextrue(_size, _size)),
               0);
    onEveryReset(_life, [this] { stop(); });
    onRelease(*this, _life, [this] {
        toggle();
        if (const auto tell = onTap) tell();
    });
}

void PictureBlock::toggle() {
    if (turn && isPlaying()) return stop();
    if (turn) turn->take(_life, [this] { stop(); });
    play(1);
}

}  // namespace orvel
