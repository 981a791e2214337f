/*
 * Shows the picture on a sheet of page size and turns taps on its parts into COLORED events. The
 * player finds the tapped part, and the event goes out only if that part has a fill and colouring
 * is on. Without an armature there is no player, and the view stays empty.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/CountDrawView.h"

#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"

namespace orvel::letUsCount3 {
namespace {

constexpr QRectF SMALL{276, 291, 467, 350}, WHOLE{0, 0, 1024, 768};

}  // namespace

CountDrawView::CountDrawView() {
    _sheet->setSize(WHOLE.width(), WHOLE.height());
}

void CountDrawView::setImagePath(const QString& path) {
    const MainArmature picture = MainArmature::of(*mViewAssetsBundlePlugin, path);
    if (!picture.armature) return;
    picture.showBackgroundOn(*_sheet);
    _sheet->addChild(picture.armature->display());
    addChild(_sheet);
    _player.emplace(picture.armature);
    _player->onTap = [this](const ColouringPicture::Part& part) {
        const rt::Image::Ptr fill = CountDrawViewPlayer::fillOf(part);
        if (fill && _isColoring) dispatchEventWith(COLORED, false, fill);
    };
}

void CountDrawView::setMode(Mode mode) {
    const QRectF& area = mode == MODE_1 ? SMALL : WHOLE;
    setPosition(area.topLeft());
    // MODE_1 scales by about 0.456 both ways (467 / 1024 and 350 / 768), which keeps the
    // proportions.
    _sheet->setScaleX(area.width() / WHOLE.width());
    _sheet->setScaleY(area.height() / WHOLE.height());
}

void CountDrawView::reset() {
    setMode(MODE_1);
    if (_player) _player->clearColor();
}

void CountDrawView::dispose() {
    // Drops the player, and its callback that captures this, before the base disposes.
    _player.reset();
    PageView::dispose();
}

}  // namespace orvel::letUsCount3
