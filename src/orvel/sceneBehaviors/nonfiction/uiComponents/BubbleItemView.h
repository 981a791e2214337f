#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::nonfiction {

/// A hotspot that flashes, opens into a bubble with a picture and a text, and closes again. Its
/// figure is drawn in the page's coordinates, with the bones "point" and "bubble" and perhaps
/// "text_board" and "text", which marks where the text stands.
class BubbleItemView : public PageView {
public:
    using Ptr = std::shared_ptr<BubbleItemView>;

    enum State {
        FLASH_STATE,
        BUBBLE_APPEARING_STATE,
        BUBBLE_APPEARED_STATE,
        BUBBLE_DISAPPEARING_STATE
    };
    enum class Part { Other, Point, Text, Picture };

    static inline const QString POINT_FLASH = "flash";
    static inline const QString BUB_APPEAR = "bub_appear";
    static inline const QString BUB_DISAPPEAR = "bub_disappear";

    /// Once, when it is initialised. Of the component's sounds the first reads the text, and the
    /// second belongs to the picture.
    void addSkeletonMovieAndSound(const plumo::SUSkeletonMovie::Ptr& movie,
                                  const QuestionComponentVO::Ptr& component);
    /// The font size at which its text fits, `largest` at most.
    double fittingTextSize(double largest) const;
    /// Read when it first opens.
    double textSize = 40;

    State state = FLASH_STATE;
    void playSkeleton(const QString& animation, int playTimes = 0);
    Part partOf(const rt::DisplayObject& touched) const;
    /// Whether a touch there does anything now.
    bool answersAt(Part part) const;

    /// The picture's, then the text's.
    void playAllSound();
    void playTextSound();
    void playBubbleSound();
    void stopAllSound();
    /// Stops its sounds, and the text is no longer red.
    void silence();
    /// Of a text with coloured runs only the first changes: to red, or back to its own colour.
    void textChangeColor(quint32 color);
    void removeText();

    const plumo::SUSkeletonMovie::Ptr& skeletonMovie() const { return mSkeletonMovie; }
    // What these bones show; null for one that is missing.
    rt::DisplayObject::Ptr pointBone() const { return displayOf("point"); }
    rt::DisplayObject::Ptr textBoardBone() const { return displayOf("text_board"); }
    rt::DisplayObject::Ptr textBone() const { return displayOf("text"); }
    rt::DisplayObject::Ptr bubbleBone() const { return displayOf("bubble"); }

    const SoundObject::Ptr& textSound() const { return mTextSoundObj; }
    const SoundObject::Ptr& bubbleSound() const { return mBubbleSoundObj; }
    /// Null before the first opening.
    const rt::TextField::Ptr& text() const { return mTextField; }

    void dispose() override;

private:
    rt::DisplayObject::Ptr displayOf(const QString& bone) const;
    rt::TextField::Ptr makeTextField(double fontSize) const;
    void useHandCursor(rt::DisplayObject& part);
    void onAnimationComplete();
    void addText();

    plumo::SUSkeletonMovie::Ptr mSkeletonMovie;
    QuestionComponentVO::Ptr mQuestionComponent;
    SoundObject::Ptr mTextSoundObj, mBubbleSoundObj;
    rt::TextField::Ptr mTextField;
    /// The text is read when the picture's sound has ended.
    bool _isTextToFollow = false;
};

}  // namespace orvel::nonfiction
