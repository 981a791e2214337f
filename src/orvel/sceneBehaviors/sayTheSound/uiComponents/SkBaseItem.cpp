/*
 * Assembles a card from a stretched background, a fitted movie and a voice that is given both
 * movie and sound, and turns a release on it into onTap. Positions are those of the middle, so
 * setPlace() converts a corner before it moves the card.
 */
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/SkBaseItem.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::sayTheSound {

SkBaseItem::SkBaseItem(Content content, double pictureShare)
    : _content(std::move(content)), _pictureShare(pictureShare) {}

void SkBaseItem::onInit() {
    PageView::onInit();
    const auto background = std::make_shared<plumo::SUSImage>(_content.background);
    stretchInto(*background, {0, 0, size(), size()});
    addChild(background);
    _movie = addPicture();
    _voice.attach(_movie, {soundOf(_content.soundPath)});
    setPivotX(size() / 2);
    setPivotY(size() / 2);
    // onTap is called unchecked, so the owner has to set it before a tap can come.
    onRelease(*this, _life, [this] { onTap(); });
}

plumo::SUSkeletonMovie::Ptr SkBaseItem::addPicture() {
    plumo::SUSkeletonMovie::Ptr picture = movieOf(_content.imagePath);
    // Callers can use the picture without a null check.
    if (!picture) picture = std::make_shared<plumo::SUSkeletonMovie>(nullptr);
    const double side = size() * _pictureShare, margin = (size() - side) / 2;
    fitInto(*picture, {margin, margin, side, side});
    addChild(picture);
    return picture;
}

void SkBaseItem::setPlace(QPointF corner) {
    // Corner (95, 190) at size 180 gives (185, 280).
    _home = corner + QPointF(size(), size()) / 2;
    setPosition(_home);
}

void SkBaseItem::playSoundAndMovie(std::function<void()> onEnd) {
    _movie->setVisible(true);
    _voice.play(std::move(onEnd));
}

void SkBaseItem::stopSoundAndMovie() {
    _voice.stop();
    _movie->stop();
}

void SkBaseItem::dispose() {
    _voice.stop();
    PageView::dispose();
}

}  // namespace orvel::sayTheSound
