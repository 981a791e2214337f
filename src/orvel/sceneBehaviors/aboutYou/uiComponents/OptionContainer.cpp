/*
 * Shows the picture of a question and plays its sound on a tap. onInit picks a still or a movie
 * and sets up the tap; initSize, called after it, scales the picture, adds it and reports the
 * padded box for the layout.
 */
#include "orvel/sceneBehaviors/aboutYou/uiComponents/OptionContainer.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::aboutYou {

void OptionContainer::onInit() {
    PageView::onInit();
    const QString& path = mCompVo->imagePath;
    _voiced.attach(movieOf(path), {soundOf(mCompVo->soundPath)});
    _picture = _voiced.movie();
    // A still found under the path is shown in place of the movie.
    if (const auto still = mViewAssetsBundlePlugin->getDynamicAssetData<rt::Texture>(path))
        _picture = std::make_shared<plumo::SUSImage>(still);
    if (!_picture || !_voiced.hasSound()) return;
    onEveryReset(_life, [this] { _voiced.stop(); });
    onRelease(*_picture, _life, [this] {
        // Sent before play, so that the page can claim the sound first.
        dispatchEventWith(ON_PLAYING_SOUND);
        _voiced.play();
    });
}

QSizeF OptionContainer::initSize(const Arrangement& arrangement) {
    const QSizeF size = _picture ? QSizeF(_picture->width(), _picture->height()) : QSizeF(0, 0);
    const QRectF place = arrangement.fit(size);
    if (_picture) {
        stretchInto(*_picture, place);
        addChild(_picture);
    }
    // The size was measured before the stretching, so the clip has the movie's unscaled measures.
    if (_voiced.movie()) _voiced.movie()->setClipRect(QRectF(QPointF(), size));
    // The margin counts on both sides: 257.5 + 2 * 128.75 = 515.
    return place.size() + 2 * QSizeF(place.x(), place.y());
}

void OptionContainer::dispose() {
    _voiced.stop();
    PageView::dispose();
}

}  // namespace orvel::aboutYou
