/*
 * Shows a text on a cloud picture whose size follows from the text's measured width. onInit
 * measures first, then picks the cloud, lays the picture underneath and centres the text on it.
 * The sound goes through a shared player, so stopping must reckon with other sounds.
 */
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudView.h"

#include "plumo/TTF.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Random.h"

namespace orvel::pullApartWords {

namespace {

using plumo::UIHelper;

constexpr QRectF TEXT_BOX{42.5, 39.5, 550, 100};
constexpr double FONT_SIZE = 72;
/// From the upper right corner of the picture.
constexpr QPointF ARROW_OFFSET{5, 85};
/// Of the clouds 1 to 9.
constexpr std::array TEXT_AREA_WIDTHS{109.0, 109.0, 76.5, 161.5, 76.5, 535.0, 335.5, 468.0, 281.0};

}  // namespace

plumo::SUSkeletonMovie::Ptr looping(plumo::SUSkeletonMovie::Ptr arrow) {
    arrow->setVisible(true);
    arrow->setTouchable(false);
    arrow->play();
    return arrow;
}

// Tries the text areas from narrow to wide, with a strict test: 300 passes over 161.5 and 281 and
// gets cloud 7 with 335.5. Cloud 6 takes whatever is left, even a text wider than its 535.
int CloudView::cloudFor(double textWidth) {
    const auto holds = [&](int cloud) { return textWidth < TEXT_AREA_WIDTHS[cloud - 1]; };
    if (holds(3)) return rt::random() > 0.5 ? 3 : 5;
    if (holds(1)) return rt::random() > 0.5 ? 1 : 2;
    for (const int cloud : {4, 9, 7, 8})
        if (holds(cloud)) return cloud;
    return 6;
}

void CloudView::onInit() {
    PageView::onInit();
    mTextField = makeText(TEXT_BOX.width(), TEXT_BOX.height(), _text, FONT_SIZE);
    mTextField->setHAlign("left");
    const double width = mTextField->textBounds().width() + plumo::TTF::HORIZONTAL_GAPPING;
    const int cloud = cloudFor(width);
    addPicture(cloud);
    mTextField->setWidth(width);
    mTextField->setPosition(TEXT_BOX.x() + UIHelper::half(TEXT_AREA_WIDTHS[cloud - 1] - width),
                            TEXT_BOX.y());
    addChild(mTextField);
}

void CloudView::addPicture(int cloud) {
    _bg = mViewAssetsBundlePlugin->createComponentItemByName(
        "CloudContainerUI", "cloud_" + QString::number(cloud), false);
    // The pivot moves to the middle and y by as much, so the picture stays in place and
    // setBgScaleY stretches it evenly up and down.
    const int middle = UIHelper::half(_bg->height());
    _bg->setPivotY(middle);
    _bg->setY(_bg->y() + middle);
    addChild(_bg);
}

void CloudView::playSound() {
    oneSound().play(soundOf(_soundPath),
                    _life.bind([this] { dispatchEventWith(CLOUD_SOUND_COMPLETE, true); }));
}

void CloudView::stopSound() {
    // Another sound in the player is left alone.
    if (oneSound().plays(soundOf(_soundPath))) oneSound().stop();
}

rt::DisplayObject::Ptr CloudView::addArrow(const QString& name, QPointF place) {
    const auto arrow = looping(copyOfItem<plumo::SUSkeletonMovie>(name));
    arrow->setPosition(place);
    addChild(arrow);
    return arrow;
}

void CloudView::showArrow() {
    if (!_arrow) _arrow = addArrow("arrow", QPointF(bgXAddWidth(), 0) + ARROW_OFFSET);
}

void CloudView::hideArrow() {
    // Clears _arrow before the removal, so a second call does nothing and showArrow can add a new
    // one.
    if (const auto arrow = std::exchange(_arrow, nullptr)) arrow->removeFromParent(true);
}

}  // namespace orvel::pullApartWords
