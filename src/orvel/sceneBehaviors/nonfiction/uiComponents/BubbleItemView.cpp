/*
 * Runs one hotspot through a cycle of four states: flashing, opening, open, closing and back to
 * flashing. playSkeleton starts a change and sets the state for the time of the animation, and
 * onAnimationComplete moves on when the armature reports its end. Sounds start with the opening,
 * while the text appears only when the bubble is open. The text field is made once and then hung
 * in and taken out of the movie. Either sound, the text bone and the field may be missing, and the
 * methods check for that.
 */
#include "orvel/sceneBehaviors/nonfiction/uiComponents/BubbleItemView.h"

#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "orvel/sceneBehaviors/nonfiction/NonfictionText.h"
#include "runtime/display/HandCursor.h"

namespace orvel::nonfiction {
namespace {

using Style = NonficntionStyleFactory;

const QString HTML_COLOR = "<font color=\"#";
const QString RED_COLOR = "FF0000";

}  // namespace

void BubbleItemView::addSkeletonMovieAndSound(const plumo::SUSkeletonMovie::Ptr& movie,
                                              const QuestionComponentVO::Ptr& component) {
    addChild(mSkeletonMovie = movie);
    mQuestionComponent = component;
    clearSkeletonAnimationFadinTime(movie->armature().get());
    movie->armature()->on(rt::Armature::COMPLETE, _life, [this] { onAnimationComplete(); });
    playSkeleton(POINT_FLASH);
    // This bone only marks the place of the text, so touches go through it to what lies beneath.
    if (const auto area = textBone()) area->setTouchable(false);
    for (const rt::DisplayObject::Ptr& picture : movie->armature()->display()->children())
        useHandCursor(*picture);

    const QStringList sounds = component->resources.value_or(ResourcesVO()).soundPaths;
    // A missing path comes out as an empty string here, not as an error.
    mTextSoundObj = soundOf(sounds.value(0));
    mBubbleSoundObj = soundOf(sounds.value(1));
    if (mTextSoundObj)
        mTextSoundObj->on(SoundObject::SOUND_END, _life,
                          [this] { textChangeColor(Style::NORMAL_COLOR); });
    if (mBubbleSoundObj)
        mBubbleSoundObj->on(SoundObject::SOUND_END, _life, [this] {
            // The flag is cleared as it is read. So the text follows the picture's sound once,
            // after an opening, and not when that sound is played again by a touch.
            if (std::exchange(_isTextToFollow, false) && mTextSoundObj) mTextSoundObj->play();
        });
}

rt::DisplayObject::Ptr BubbleItemView::displayOf(const QString& name) const {
    const rt::Bone* bone = mSkeletonMovie->armature()->getBone(name);
    return bone ? bone->display() : nullptr;
}

rt::TextField::Ptr BubbleItemView::makeTextField(double fontSize) const {
    if (!textBone()) return nullptr;
    // Measured in the movie's coordinates, because addText makes the field a child of the movie.
    const QRectF area = textBone()->getBounds(mSkeletonMovie.get());
    const auto field = makeText(area.width(), area.height(), mQuestionComponent->text, fontSize);
    field->setHtml(true);
    field->setAutoScale(true);
    field->setTouchable(true);
    field->setPosition(area.topLeft());
    return field;
}

double BubbleItemView::fittingTextSize(double largest) const {
    const rt::TextField::Ptr field = makeTextField(largest);
    // A bubble without a place for text returns the size it was given and so does not affect the
    // size shared by the page.
    return field ? field->fittedFontSize() : largest;
}

BubbleItemView::Part BubbleItemView::partOf(const rt::DisplayObject& touched) const {
    const auto is = [&](const rt::DisplayObject::Ptr& part) {
        return part && part->name() == touched.name();  // all pictures of a bone bear its name
    };
    if (is(pointBone())) return Part::Point;
    // The field is not a picture of a bone, so it is recognised by its address instead of its
    // name.
    if (is(textBoardBone()) || &touched == mTextField.get()) return Part::Text;
    return is(bubbleBone()) ? Part::Picture : Part::Other;
}

bool BubbleItemView::answersAt(Part part) const {
    // A closed hotspot opens wherever it is touched. The single parts count only once it is open.
    if (state == FLASH_STATE) return true;
    if (state != BUBBLE_APPEARED_STATE) return false;
    return part == Part::Point || (part == Part::Text && mTextSoundObj) ||
           (part == Part::Picture && mBubbleSoundObj);
}

void BubbleItemView::useHandCursor(rt::DisplayObject& part) {
    // The test runs anew for each query, so the cursor follows the state of the bubble.
    rt::useHandCursor(part, _life, [this, &part] { return answersAt(partOf(part)); });
}

void BubbleItemView::playSkeleton(const QString& animation, int playTimes) {
    if (animation == BUB_APPEAR) {
        playAllSound();
        state = BUBBLE_APPEARING_STATE;
    } else if (animation == BUB_DISAPPEAR) {
        // Sounds and text go before the closing animation starts, so neither outlasts the open
        // bubble.
        stopAllSound();
        removeText();
        state = BUBBLE_DISAPPEARING_STATE;
    }
    mSkeletonMovie->setCurtMovement(animation);
    mSkeletonMovie->play(playTimes);
}

void BubbleItemView::onAnimationComplete() {
    // The end of a flash matches neither branch and changes nothing.
    if (state == BUBBLE_APPEARING_STATE) {
        state = BUBBLE_APPEARED_STATE;
        addText();
    } else if (state == BUBBLE_DISAPPEARING_STATE) {
        state = FLASH_STATE;
        playSkeleton(POINT_FLASH);
    }
}

void BubbleItemView::addText() {
    // Made at the first opening and kept, so a later change of textSize has no effect on it.
    if (!mTextField && (mTextField = makeTextField(textSize))) useHandCursor(*mTextField);
    if (!mTextField) return;
    mSkeletonMovie->addChild(mTextField);
    if (mTextSoundObj) textChangeColor(Style::SELECT_COLOR);
}

void BubbleItemView::removeText() {
    if (mTextField) mTextField->removeFromParent();
}

// Starts from the component's own text each time, so going back to normal only means setting that
// text unchanged. For red, the six digits after the first HTML_COLOR are replaced: "#00FF00"
// becomes "#FF0000". A text without such a run is coloured as a whole.
void BubbleItemView::textChangeColor(quint32 color) {
    if (!mTextField) return;
    QString html = mQuestionComponent->text;
    const qsizetype marker = html.indexOf(HTML_COLOR);
    if (marker < 0) return mTextField->setColor(color);
    if (color != Style::NORMAL_COLOR)
        html.replace(marker + HTML_COLOR.size(), RED_COLOR.size(), RED_COLOR);
    mTextField->setText(html);
}

void BubbleItemView::playAllSound() {
    // With a picture sound the text has to wait for its end. Without one the text's sound starts
    // at once, and nothing is left to follow.
    _isTextToFollow = bool(mBubbleSoundObj);
    if (const auto first = mBubbleSoundObj ? mBubbleSoundObj : mTextSoundObj) first->play();
}

void BubbleItemView::playTextSound() {
    if (!mTextSoundObj) return;
    // This also clears _isTextToFollow, so the end of the picture's sound cannot start the text a
    // second time.
    stopAllSound();
    mTextSoundObj->play();
    textChangeColor(Style::SELECT_COLOR);
}

void BubbleItemView::playBubbleSound() {
    if (!mBubbleSoundObj) return;
    // Asked before stopAllSound, after which the text's sound would no longer count as playing.
    if (mTextSoundObj && mTextSoundObj->isPlaying()) textChangeColor(Style::NORMAL_COLOR);
    stopAllSound();
    mBubbleSoundObj->play();
}

void BubbleItemView::stopAllSound() {
    _isTextToFollow = false;
    for (const SoundObject::Ptr& sound : {mTextSoundObj, mBubbleSoundObj})
        if (sound) sound->stop();
}

void BubbleItemView::silence() {
    stopAllSound();
    textChangeColor(Style::NORMAL_COLOR);
}

void BubbleItemView::dispose() {
    stopAllSound();
    if (mTextField) mTextField->removeFromParent(true);
    PageView::dispose();
}

}  // namespace orvel::nonfiction
