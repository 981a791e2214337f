/*
 * Builds one answer from its choice: a background, and a picture, a text and a speaker where the
 * choice has them. A tap on the background or the picture shows a mark and sends
 * CHOICE_ITEM_CLICKED up to the board, which judges it and calls back to show the result. build()
 * leaves the text unplaced; placeText() follows once the board has settled the common font size.
 */
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/ChoiceItemView.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/MCSoundView.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/UIHelper.h"

#include <numbers>

namespace orvel::multipleChoice {
namespace {

using plumo::UIHelper;

constexpr int FONT_SIZE = 40;
constexpr double TEXT_HEIGHT = 65;

// A card.
constexpr QRectF PICTURE{18, 27, 180, 180};
// The picture ends at 27 + 180 = 207, so the text begins 8 below it.
constexpr double TEXT_BELOW_PICTURE = 215;
constexpr double TEXT_LIFT = 10;
constexpr double SPEAKER_DROP = 25;

// A line.
constexpr QRectF LINE_TEXT{20, 5, 615, TEXT_HEIGHT};
constexpr QPointF LINE_SPEAKER{-84, 8};

/// How far a mark reaches into a card, and where it stands on a line.
struct MarkPlace {
    double overlap, fromRight, lift;
};
constexpr MarkPlace FRIEND{12, 12, 8};
constexpr MarkPlace CHECKMARK{25, 15, 0};

}  // namespace

// Needs isLongText beforehand. A choice with a picture is laid out as a card even on a board with
// long texts.
void ChoiceItemView::build(const QuestionComponentVO::Ptr& choice,
                           const rt::MovieClip::Ptr& background) {
    mComponentVO = choice;
    mIsShort = !isLongText || !choice->imagePath.isEmpty();
    mBg = background;
    addChild(mBg);
    onRelease(*mBg, _life, [this] { onCardClicked(); });
    addPicture();
    if (!choice->text.isEmpty()) addText();
    if (!choice->soundPath.isEmpty()) addSpeaker();
}

void ChoiceItemView::addPicture() {
    mSkeletonMovie = movieOf(mComponentVO->imagePath);
    if (!mSkeletonMovie) return;
    stretchInto(*mSkeletonMovie, PICTURE);
    addChild(mSkeletonMovie);
    // The picture covers part of the background, so it needs a handler of its own to count as a
    // tap on the card.
    onRelease(*mSkeletonMovie, _life, [this] {
        playAnimation();
        onCardClicked();
    });
}

void ChoiceItemView::addText() {
    mTextField = makeText(mIsShort ? PICTURE.width() : LINE_TEXT.width(), TEXT_HEIGHT,
                          mComponentVO->text, FONT_SIZE);
    if (!mIsShort) mTextField->setHAlign("left");
    TextFieldUtil::autoScaleTextField(*mTextField);
    addChild(mTextField);
}

// Without a picture the text is centred, a little raised: on a background of 200, a text 50 high
// stands at (200 - 50 - 10) / 2 = 70.
void ChoiceItemView::placeText() {
    if (!mTextField) return;
    if (!mIsShort) return mTextField->setPosition(LINE_TEXT.topLeft());

    const double textHeight = mTextField->textBounds().height();
    const bool hasPicture = !mComponentVO->imagePath.isEmpty();
    mTextField->setX(PICTURE.x());
    mTextField->setY(hasPicture ? TEXT_BELOW_PICTURE
                                : UIHelper::half(mBg->height() - textHeight - TEXT_LIFT));
}

// The speaker hangs centred below a card, or to the left of a line with its vine turned by a
// quarter. As child 0 it lies behind the background.
void ChoiceItemView::addSpeaker() {
    const auto view = mViewAssetsBundlePlugin->createComponentByName<MCSoundView>(
        "SoundViewUI", plumo::Factory::builderOf<MCSoundView>());
    if (mIsShort) {
        view->setPosition(UIHelper::half(mBg->width() - view->width()),
                          mBg->height() + SPEAKER_DROP);
    } else {
        view->setVineRotation(std::numbers::pi / 2);
        view->setFlip(true);
        view->setPosition(LINE_SPEAKER);
    }
    addChildAt(view, 0);

    _speaker.attach(view, {soundObject()}, &oneSound());
    // These events bubble, so the board hears them and holds the end of the page back while the
    // sound plays.
    _speaker.onStartedByTap = [this] { dispatchEventWith(CHOICE_ITEM_SOUND_START, true); };
    _speaker.onStoppedByTap =
        _speaker.onEnd = [this] { dispatchEventWith(CHOICE_ITEM_SOUND_COMPLETE, true); };
}

// The mark is made at the first tap that needs one, and kept. With checkmarks a wrong card gets
// none; otherwise right and wrong cards each get their own.
void ChoiceItemView::onCardClicked() {
    if (!_mark && (isCorrect() || !isShowCheck)) addMark();
    if (_mark) _mark->setVisible(true);
    dispatchEventWith(CHOICE_ITEM_CLICKED, true);
}

// On a card the mark stands on the top edge: one 50 high with an overlap of 12 gets y = 12 - 50 =
// -38. On a line it stands inside the right edge, near the middle of the height.
void ChoiceItemView::addMark() {
    _mark = copyOfItem(isShowCheck ? "checkmarkImg" : isCorrect() ? "goodDogImg" : "badDogImg");
    const MarkPlace place = isShowCheck ? CHECKMARK : FRIEND;
    const QSizeF free(mBg->width() - _mark->width(), mBg->height() - _mark->height());
    if (mIsShort)
        _mark->setPosition(UIHelper::half(free.width()), place.overlap - _mark->height());
    else
        _mark->setPosition(free.width() - place.fromRight,
                           UIHelper::half(free.height()) - place.lift);
    addChild(_mark);
}

// Both have a release handler, so both must be switched. The speaker is not affected.
void ChoiceItemView::setEnable(bool isEnabled) {
    mBg->setTouchable(isEnabled);
    if (mSkeletonMovie) mSkeletonMovie->setTouchable(isEnabled);
}

void ChoiceItemView::show(Frame frame) {
    mBg->setCurrentFrame(frame);
    if (!mSkeletonMovie) return;
    // The null filter takes the grey away again when the card returns to another frame.
    mSkeletonMovie->setFilter(frame == WRONG ? shellui::greyFilter() : nullptr);
}

void ChoiceItemView::playAnimation() {
    if (mSkeletonMovie) mSkeletonMovie->play(1);
}

void ChoiceItemView::stopAnimation() {
    if (mSkeletonMovie) mSkeletonMovie->stop();
}

void ChoiceItemView::showWrong() {
    show(WRONG);
    stopAnimation();
    // Keeps a wrong card from being picked again while it shakes and fades.
    setEnable(false);
}

// Also undoes the fading and hiding that the board did from outside. The mark is only hidden, and
// onCardClicked() shows it again.
void ChoiceItemView::reset() {
    if (_mark) _mark->setVisible(false);
    showNormal();
    stopSound();
    stopAnimation();
    setVisible(true);
    setAlpha(1);
    setEnable(true);
}

}  // namespace orvel::multipleChoice
