/*
 * Places the text, the picture and the speaker of a question stem according to which of them it
 * has. initText decides whether the speaker goes into the sentence, and initSound and the layout
 * methods read that decision, so initText has to run before them. For such a sentence a marker is
 * written in front of the gap to hold the room. layoutSound then measures the finished text and
 * lays the speaker over the marker.
 */
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/MCQuestionView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Texts.h"
#include "runtime/text/NativeText.h"

namespace orvel::multipleChoice {
namespace {

const QString GAP_SIGN = "___";
/// Keeps the room for the speaker, which hides it.
const QString GAP_REPLACE = "##";
const QString MARKED_GAP = GAP_REPLACE + " " + GAP_SIGN;

constexpr QPointF PICTURE_ON_BACKING{16, 11};
constexpr double PICTURE_X = 20;
constexpr double TEXT_X_BESIDE_PICTURE = 240;
constexpr double TEXT_X_BESIDE_SPEAKER = 120;
constexpr QRectF SPEAKER_ON_PICTURE{163, -20, 52, 52};
constexpr QPointF SPEAKER_OVER_MARKER{-1, -4};
constexpr double SPEAKER_BEYOND_MARKER = 4;

}  // namespace

MCQuestionView::MCQuestionView(QuestionStemVO::Ptr stem) : QuestionView(std::move(stem)) {
    mBaseHeight = 160;
    mBaseY = 100;
    mImageSize = 150;
}

void MCQuestionView::initText(const QString& text) {
    mIsGapAudio = text.contains(GAP_SIGN) && soundObject() && !pageOptions().isOn("isMainAudio");
    QString shown = text;
    // Only the first gap gets the marker: "She ___ it ___" becomes "She ## ___ it ___".
    if (mIsGapAudio) rt::replaceFirst(shown, GAP_SIGN, MARKED_GAP);
    QuestionView::initText(shown);
}

void MCQuestionView::initImage(const QString& path) {
    mImage = makeView<SkeletonView>(
        path, QRectF(PICTURE_ON_BACKING, QSizeF(mImageSize, mImageSize)), copyOfItem("imageBg"));
}

void MCQuestionView::initSound() {
    mSoundView = mSceneHelperPlugin->createSceneCommonComponentSoundViewForLibrary<SoundView>();
    if (mIsGapAudio) mSoundView->setScaleWhenDown(1);
}

void MCQuestionView::layoutText() {
    if (hasImage()) return fitTextFrom(TEXT_X_BESIDE_PICTURE);
    // A speaker inside the sentence needs no room at the left, so the text then starts at 0.
    fitTextFrom(hasSound() && !mIsGapAudio ? TEXT_X_BESIDE_SPEAKER : 0);
}

void MCQuestionView::layoutImage() {
    mImage->setX(hasSound() && !hasText() ? IMAGE_X : PICTURE_X);
    centreVertically(*mImage);
}

void MCQuestionView::layoutSound() {
    if (mIsGapAudio) {
        keepMarkerWithGap();
        coverMarker();
    } else if (hasText() && hasImage()) {
        // The speaker spans x 163 to 215 and so ends before the text, which starts at 240 beside a
        // picture.
        stretchInto(*mSoundView, SPEAKER_ON_PICTURE);
    } else {
        QuestionView::layoutSound();
    }
}

void MCQuestionView::keepMarkerWithGap() {
    const rt::NativeText text = TextFieldUtil::measured(*mTextField);
    const int marker = int(text.text().indexOf(MARKED_GAP));
    const int gap = marker + int(MARKED_GAP.indexOf(GAP_SIGN));
    // The space in MARKED_GAP lets the line wrap between marker and gap. If the two have come
    // apart, a break before the marker moves it down to the gap. The text has then changed, so it
    // is laid out again.
    if (marker < 0 || text.lineOfCharacter(marker) == text.lineOfCharacter(gap)) return;
    QString html = mTextField->text();
    rt::replaceFirst(html, MARKED_GAP, "<br>" + MARKED_GAP);
    mTextField->setText(html);
    layoutText();
}

void MCQuestionView::coverMarker() {
    const rt::NativeText text = TextFieldUtil::measured(*mTextField);
    const int marker = int(text.text().indexOf(MARKED_GAP));
    if (marker < 0) return;
    // The boxes of the first and last "#" give the width to cover. If they span 40, the speaker
    // becomes a square of 44.
    const auto first = text.characterBox(marker);
    const auto last = text.characterBox(marker + int(GAP_REPLACE.size()) - 1);
    if (!first || !last) return;

    const double side = SPEAKER_BEYOND_MARKER + last->right() - first->left();
    // Character boxes count from the top of the text, which is centred in its field: a text 60
    // high in a field of 100 starts 20 down.
    const QPointF textCorner(mTextField->x(),
                             plumo::UIHelper::half(mTextField->height() - text.textHeight()));
    stretchInto(*mSoundView,
                {textCorner + first->topLeft() + SPEAKER_OVER_MARKER, QSizeF(side, side)});
}

void MCQuestionView::onSoundClickedHandler() {
    dispatchEventWith(isSoundPlaying() ? SOUND_START : SOUND_COMPLETE);
}

}  // namespace orvel::multipleChoice
