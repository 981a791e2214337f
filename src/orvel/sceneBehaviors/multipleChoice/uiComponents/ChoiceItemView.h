#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::multipleChoice {

/// One choice: a card with its speaker hanging below it, or a line with its speaker to the left.
class ChoiceItemView : public PageView {
public:
    using Ptr = std::shared_ptr<ChoiceItemView>;

    // All three bubble.
    static inline const QString CHOICE_ITEM_CLICKED = "CHOICE_ITEM_CLICKED";
    static inline const QString CHOICE_ITEM_SOUND_START = "CHOICE_ITEM_SOUND_START";
    /// It has ended, or its own speaker has stopped it.
    static inline const QString CHOICE_ITEM_SOUND_COMPLETE = "CHOICE_ITEM_SOUND_COMPLETE";

    /// Otherwise a friend tells whether it was right.
    bool isShowCheck = true;
    /// Some choice of the question has a long text.
    bool isLongText = false;

    /// Once, when it is initialised.
    void build(const QuestionComponentVO::Ptr& choice, const rt::MovieClip::Ptr& background);
    /// After the size of its text has changed.
    void placeText();

    bool isCorrect() const { return mComponentVO && mComponentVO->isKey; }
    const QuestionComponentVO::Ptr& componentVO() const { return mComponentVO; }
    const rt::MovieClip::Ptr& bg() const { return mBg; }
    // Null for what the choice lacks.
    const rt::TextField::Ptr& textFiled() const { return mTextField; }
    const plumo::SUSkeletonMovie::Ptr& skeletonMovie() const { return mSkeletonMovie; }
    SoundObject::Ptr soundObject() const { return soundOf(mComponentVO->soundPath); }

    // Only a sound that plays to its end sends an event.
    void playSound() { _speaker.play(); }
    void stopSound() { _speaker.stop(); }
    void playAnimation();
    void stopAnimation();

    /// The speaker takes touches in any case.
    void setEnable(bool isEnabled);
    void showNormal() { show(NORMAL); }
    void showRight() { show(RIGHT); }
    void showWrong();
    /// As it was built.
    void reset();

private:
    enum Frame { NORMAL, WRONG, RIGHT };

    void addPicture();
    void addText();
    void addSpeaker();
    void onCardClicked();
    void addMark();
    void show(Frame frame);

    QuestionComponentVO::Ptr mComponentVO;
    bool mIsShort = true;
    rt::MovieClip::Ptr mBg;
    plumo::SUSkeletonMovie::Ptr mSkeletonMovie;
    rt::TextField::Ptr mTextField;
    rt::DisplayObject::Ptr _mark;
    Speaker _speaker;
};

}  // namespace orvel::multipleChoice
