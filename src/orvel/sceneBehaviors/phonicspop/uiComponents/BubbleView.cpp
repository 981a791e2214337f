/*
 * Shows a word inside an animated bubble and plays its bursts. onInit copies three movies, puts
 * the text into the bubble's figure and ends in the resting state. showRight swaps the bubble for
 * the plain burst, adds the coloured one for a key word, and then reports completion. The bubble
 * stays hidden until reset() brings it back.
 */
#include "orvel/sceneBehaviors/phonicspop/uiComponents/BubbleView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/MarkedWord.h"
#include "runtime/base/Random.h"

namespace orvel::phonicspop {

using Movie = plumo::SUSkeletonMovie;

constexpr int LOOKS = 3;
constexpr double BURST_ABOVE_MIDDLE = 30;
constexpr QPointF COLOURED_BURST_PLACE(20, 20);

void BubbleView::onInit() {
    PageView::onInit();
    mBubbleMovie = copyOfItem<Movie>(QString("bubble_%1").arg(rt::randomInt(0, LOOKS - 1)));
    mBubbleBoomMovie = copyOfItem<Movie>("bubbleBoom");
    mBubbleBoomColorMovie = copyOfItem<Movie>("bubbleBoomColor");
    // The plain burst is centred on the bubble and then raised. A burst wider than the bubble gets
    // a negative x, so it sticks out equally on both sides.
    mBubbleBoomMovie->setPosition(
        std::floor((mBubbleMovie->width() - mBubbleBoomMovie->width()) / 2),
        std::floor((mBubbleMovie->height() - mBubbleBoomMovie->height()) / 2) - BURST_ABOVE_MIDDLE);
    mBubbleBoomColorMovie->setPosition(COLOURED_BURST_PLACE);
    for (const auto& movie : {mBubbleMovie, mBubbleBoomMovie, mBubbleBoomColorMovie})
        addChild(movie);
    addText();
    reset();
}

/// Inside the figure a unit is a pixel of its pictures, so the field is scaled to design units.
void BubbleView::addText() {
    rt::Slot& slot = *mBubbleMovie->armature()->getBone("text_area")->slot();
    const rt::DisplayObject& area = *slot.display();
    const QSizeF box = area.getBounds(this).size();
    const rt::TextField::Ptr field = createBubbleTextField(box);
    // The field is made in design units and enlarged to the figure's own. If the area is 300 wide
    // in its own units and 150 on the view, the scale is 2. The holder takes the slot, so the
    // scale stays on the field inside it.
    field->setScale(area.getBounds(&area).width() / box.width());
    const auto holder = std::make_shared<rt::Sprite>();
    holder->addChild(field);
    slot.setDisplay(holder);
}

// The marked groups stand on a line above the word, joined by "_": "c[a]k[e]" gives "a_e" over
// "cake". Only the groups within the word turn red, as markedWord shifts its ranges past the
// header.
rt::TextField::Ptr BubbleView::createBubbleTextField(QSizeF box) const {
    const BracketedText word(mComponentVo->text);
    QStringList letters;
    for (const BracketedText::Group& group : word.groups())
        letters += group.text;
    return markedWord(letters.join('_') + '\n', word, box, mAppConfigPlugin->sceneDefaultFontName,
                      0x000000);
}

void BubbleView::hideBursts() {
    for (const auto& burst : {mBubbleBoomMovie, mBubbleBoomColorMovie}) {
        burst->stop();
        burst->setVisible(false);
    }
}

// Cancelling first keeps the steps of an earlier tap from running on beside the new ones.
void BubbleView::showRight() {
    cancelSteps();
    hideBursts();
    mBubbleMovie->stop();
    mBubbleMovie->setVisible(false);
    steps()
        .watch(mBubbleBoomMovie)
        .then([this] { hideBursts(); })
        .watch(mComponentVo->isKey ? mBubbleBoomColorMovie : nullptr)
        .then([this] {
            hideBursts();
            // Sent for key words as well, so a listener that cares has to check isKey itself, as
            // the page does before it listens.
            dispatchEventWith(BUBBLE_BOOM_COMPLETE);
        })
        .run();
}

void BubbleView::reset() {
    hideBursts();
    mBubbleMovie->setVisible(true);
    mBubbleMovie->play();
}

void BubbleView::playSound() {
    oneSound().play(soundOf(mComponentVo->soundPath));
}

// The channel may be playing something else, so it is stopped only if this word's sound is on it.
void BubbleView::stopSound() {
    if (oneSound().plays(soundOf(mComponentVo->soundPath))) oneSound().stop();
}

}  // namespace orvel::phonicspop
