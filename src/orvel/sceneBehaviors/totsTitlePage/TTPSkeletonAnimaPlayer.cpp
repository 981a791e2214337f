/*
 * Joins the figures of a picture to sounds and blinking markers by the number in each figure's
 * name. The constructor wires the taps and places the markers; from then on a tap moves its figure
 * and plays its sound, with one voice shared by all. The owner shows or hides the markers and
 * hears through onPlayStart when a figure moves.
 */
#include "orvel/sceneBehaviors/totsTitlePage/TTPSkeletonAnimaPlayer.h"

#include "clientlib/utils/ResUtil.h"
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"

#include <QRegularExpression>

namespace orvel::totsTitlePage {
namespace {

using Player = TTPSkeletonAnimaPlayer;

const QString ANIMA_NAME_PREFIX = "mc-", POS_BONE_NAME = "tipPos";
constexpr int TITLE = 1;

// "mc-3" gives 3. A name without a number gives 0, which has neither sound nor marker.
int numberOf(const rt::Armature& figure) {
    static const QRegularExpression number(ANIMA_NAME_PREFIX + "(\\d+)");
    return number.match(figure.name()).captured(1).toInt();
}

}  // namespace

// The figures are built from _page, as the parameter is already moved from, so _page must stay
// declared before _figures.
Player::TTPSkeletonAnimaPlayer(rt::Armature::Ptr page, std::vector<SoundObject::Ptr> sounds,
                               std::vector<HintView::Ptr> markers)
    : _page(std::move(page)),
      _sounds(std::move(sounds)),
      _markers(std::move(markers)),
      _figures(_page, ANIMA_NAME_PREFIX) {
    clearSkeletonAnimationFadinTime(_page.get());
    _figures.onTap = [this](const Figures::Figure& figure) { onTap(figure); };
    for (const Figures::Figure& figure : _figures.all())
        placeMarker(*figure);
}

void Player::placeMarker(const rt::Armature& figure) {
    // "mc-2" gives index 0; the title gives -1 and is passed over below.
    const int index = numberOf(figure) - TITLE - 1;
    if (index < 0 || index >= std::ssize(_markers) || !figure.display()->parent()) return;
    const rt::Bone* bone = figure.getBone(POS_BONE_NAME);
    const rt::DisplayObject::Ptr mark = bone ? bone->display() : nullptr;
    // The bone's display gives the exact spot, in the page's coordinates. Without it the marker
    // goes to the middle of the figure.
    const QPointF place = mark ? mark->getBounds(_page->display().get()).topLeft()
                               : figure.display()->getBounds().center();
    const HintView::Ptr& marker = _markers[size_t(index)];
    marker->setPosition(place);
    marker->setScale(ResUtil::scaleFactor());
    _page->display()->addChild(marker);
}

SoundObject::Ptr Player::soundOf(int number) const {
    return number >= 1 && number <= std::ssize(_sounds) ? _sounds[size_t(number - 1)] : nullptr;
}

void Player::onTap(const Figures::Figure& figure) {
    const int number = numberOf(*figure);
    // The title does not move, so its voice tells whether it is busy; for the others the movement
    // does.
    const bool isBusy = number == TITLE ? _voice.plays(soundOf(TITLE)) : _figures.plays(figure);
    if (isBusy) return;
    if (number != TITLE) {
        if (onPlayStart) onPlayStart();
        _figures.play(figure, Figures::START);
    }
    _voice.stop();
    _voice.play(soundOf(number));
}

void Player::stop() {
    _voice.stop();
    _figures.stop();
}

void Player::showTip() {
    stop();
    for (const HintView::Ptr& marker : _markers)
        marker->play();
}

void Player::hideTip() {
    for (const HintView::Ptr& marker : _markers)
        marker->stop();
}

}  // namespace orvel::totsTitlePage
