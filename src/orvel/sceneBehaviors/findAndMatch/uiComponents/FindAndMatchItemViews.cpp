/*
 * Sets up the picture and word items of the match and fills the answer row. Both items let their
 * base class initialise first, then narrow their block by the room of the circle.
 */
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/FindAndMatchItemViews.h"

#include "clientlib/shellui/Controls.h"

namespace orvel::findAndMatch {

namespace {

constexpr double CIRCLE_ROOM = 25;
constexpr QSizeF PICTURE_FRAME{8, 8};

}  // namespace

void FindAndMatchImgItemView::onInit() {
    PictureItemView::onInit();
    setBlock(width() - CIRCLE_ROOM, height(), false);
    // The picture gets 8 less than the background each way: a background of 120 by 90 leaves 112
    // by 82.
    pictureSize = QSizeF(mcBackground->width(), mcBackground->height()) - PICTURE_FRAME;
}

void FindAndMatchImgItemView::showStatic(bool isStatic) {
    // A reset that showed only with the next frame would undo the look.
    validate();
    setTouchable(!isStatic);
    imgWhiteCircle->setVisible(!isStatic);
    mcBackground->setCurrentFrame(isStatic ? CommonBlock::RIGHT : CommonBlock::NORMAL);
    setFilter(isStatic ? shellui::greyFilter() : nullptr);
}

void FindAndMatchWordItemView::onInit() {
    MatchSentenceItemView::onInit();
    rightLook = CommonBlock::RIGHT;
    setBlock(width() - CIRCLE_ROOM, height(), false);
}

void FindAndMatchAnswerItemView::build(const QuestionVO::Ptr& question) {
    const rt::DisplayObject::Ptr frame = getItem("imgBG");
    const QuestionStemVO& stem = *question->questionStem;
    // Only the frame's width counts, so the picture is square whatever the frame's height. The
    // frame just marks the place, and is hidden in the end.
    fill(question, stem.text,
         matching::sized(movieOf(stem.imagePath), {frame->width(), frame->width()}));
    if (mPicture) mPicture->setPosition(frame->x(), frame->y());
    frame->setVisible(false);
}

}  // namespace orvel::findAndMatch
