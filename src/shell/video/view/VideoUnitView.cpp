/*
 * Draws one slot from two containers, the cover with its frame and the label with its name tag,
 * and switches it between lowered and raised. setBig moves the slot as a whole, and arrange sets
 * the position and scale of what is inside.
 */
#include "shell/video/view/VideoUnitView.h"

#include <cmath>

VideoUnitView::VideoUnitView(int unitIndex, const rt::Texture::Ptr& defaultCover,
                             const rt::Texture::Ptr& frame, const rt::DisplayObject::Ptr& label,
                             rt::MovieClip::Ptr nameTag, const Layout& layout)
    : _unitIndex(unitIndex),
      _layout(layout),
      _defaultCover(defaultCover),
      _cover(std::make_shared<rt::Image>(defaultCover)),
      _nameTag(std::move(nameTag)) {
    _cover->setName("icon");
    _cover->setPosition(layout.coverRect.topLeft());
    _cover->setWidth(layout.coverRect.width());
    _cover->setHeight(layout.coverRect.height());
    const auto rim = std::make_shared<rt::Image>(frame);
    // Centres the frame on the container's origin at a whole pixel: a width of 101 gives
    // floor(-50.5) = -51.
    rim->setX(std::floor(-rim->width() / 2));
    _coverContainer->addChild(_cover);
    _coverContainer->addChild(rim);
    _coverContainer->setRotation(layout.rotation);

    _nameTag->setVisible(false);
    _labelContainer->addChild(label);
    _labelContainer->addChild(_nameTag);

    addChild(_coverContainer);
    addChild(_labelContainer);
    arrange();
}

void VideoUnitView::updateTexture(const rt::Texture::Ptr& cover) {
    _cover->setTexture(cover ? cover : _defaultCover);
}

void VideoUnitView::setUnitNameFrame(int frame) {
    _nameTag->setCurrentFrame(frame);
    _nameTag->setVisible(true);
}

void VideoUnitView::setBig(bool isBig) {
    // A repeated call must stop here, because the move is relative: with allMoveUp 20 a slot at
    // 500 rises to 480, and a second raise would take it to 460.
    if (std::exchange(_isBig, isBig) == isBig) return;
    setY(y() + (isBig ? -_layout.allMoveUp : _layout.allMoveUp));
    setTouchable(!isBig);
    arrange();
}

void VideoUnitView::arrange() {
    const QPointF place = _layout.coverContainerPosition;
    _coverContainer->setPosition(place.x(), place.y() - (_isBig ? _layout.coverContainerUp : 0));
    const double scale = _isBig ? _layout.bigScale : _layout.smallScale;
    _coverContainer->setScale(scale);
    _labelContainer->setScale(scale);
}
