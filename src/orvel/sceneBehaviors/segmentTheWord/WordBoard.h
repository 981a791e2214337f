#pragma once

#include "orvel/sceneBehaviors/segmentTheWord/AnswerBar.h"
#include "orvel/sceneBehaviors/segmentTheWord/QuestionBar.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::segmentTheWord {

/// The letters of a word above their boxes, and the finger that moves or sounds them.
class WordBoard : public PageView {
public:
    /// A group has been let go; for its own listeners.
    static inline const QString GROUP_DROPPED = "GROUP_DROPPED";

    enum class Input { Drag, None, Listen };

    /// The speaker stands before the letters.
    explicit WordBoard(rt::DisplayObject::Ptr speaker) : _speaker(std::move(speaker)) {}

    Input input = Input::Drag;

    /// Makes the letters; reset() lays them out.
    void buildQuestion(const QuestionVO& question);
    void reset(bool scatters);

    const LetterGroup::List& groups() const { return _groups; }
    const AnswerBar& answerBar() const { return *_answerBar; }
    bool isHeld() const { return _finger.held() != nullptr; }

    void sendHome(LetterGroup& group);
    /// What is not right goes home, and the key letters show.
    void showTip();
    /// The boxes go and the word lines up, to be listened to.
    void showWord();
    /// Of the group that was held last.
    void stopDragSound();

    void dispose() override;

protected:
    void onInit() override;

private:
    using Grip = rt::FingerFollower::Grip;

    void followFinger();
    bool mayGrab(LetterGroup& group);
    void pickUp(const Grip& grip);
    void carry(const Grip& grip);
    void drop(const Grip& grip);
    void putDown(LetterGroup& group, const std::vector<int>& slotsToTake);
    void letGo();
    void playDragSound(double startTime, int loops);
    void sayGroup(LetterGroup& group);

    const rt::DisplayObject::Ptr _speaker;
    const std::shared_ptr<QuestionBar> _questionBar = std::make_shared<QuestionBar>();
    std::shared_ptr<AnswerBar> _answerBar;
    LetterGroup::List _groups;
    bool _isLongWord = false;

    rt::FingerFollower _finger;
    QPointF _grabOffset;
    DragTestVo _dropTest;
    SoundObject::Ptr _dragSound;
    rt::Lifetime _saying;
};

}  // namespace orvel::segmentTheWord
