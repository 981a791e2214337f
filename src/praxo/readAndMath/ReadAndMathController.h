#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/readAndMath/AnswerBoard.h"
#include "praxo/readAndMath/ChoiceBoard.h"

namespace praxo::readAndMath {

/// Words of a list go into the blanks of a passage: dragged into any, or tapped into the first
/// empty one.
class ReadAndMathController : public CheckedExerciseController {
public:
    explicit ReadAndMathController(LearningBaseApp& app);

protected:
    void initSkin() override;
    void releaseSkin() override;

    bool isPlayable() const override;
    void buildExercise() override;
    void onLeaving() override { dropWord(); }

    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    void resetAnswer() override;
    void onSettled(Verdict) override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    using Grip = rt::FingerFollower::Grip;

    rt::Sprite::Ptr itemContainer() const { return skinItem<rt::Sprite>("itemContainer"); }
    QStringList distractors() const;
    void lift(const ChoiceItem::Ptr& item);
    void carry(const Grip& grip);
    void fill(const ChoiceItem::Ptr& item, int blank);
    void fillFirstEmpty(const ChoiceItem::Ptr& item);
    /// The word on the finger, if there is one, returns to its slot.
    void dropWord();

    std::shared_ptr<AnswerBoard> _answerBoard;
    std::shared_ptr<ChoiceBoard> _choiceBoard;
    rt::FingerFollower _finger;
    int _target = AnswerBoard::NONE;
};

}  // namespace praxo::readAndMath
