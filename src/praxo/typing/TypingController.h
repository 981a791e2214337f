/*
 * Declares a controller that joins one typed field, a prompt and the on-screen keyboard to the
 * course of a checked exercise. The short overrides hand the steps of the base to these parts:
 * arriving and settling play the prompt, and another try unlocks the desk. They use _prompt and
 * _field without a check, so they count on initSkin() and buildExercise() having run.
 */
#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/SkeletonItem.h"
#include "praxo/writing/WithKeyboard.h"

namespace praxo::typing {

/// One word, phrase or sentence is typed into a line, after a text, a sound or a picture.
class TypingController : public WithKeyboard<CheckedExerciseController> {
public:
    explicit TypingController(LearningBaseApp& app);

    void showAnswer(bool isRight);
    /// Empties the line for another try.
    void clear();
    QString getTypingInfo() const { return _field->input(); }

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;

    bool isPlayable() const override;
    void buildExercise() override;
    void onArrived() override { _prompt->play(); }
    void onLeaving() override;
    void releaseExercise() override;
    void stopSounds() override;
    void onTyping(bool isTyping) override;

    // Judged anew from the field at each call, so the result changes with what is typed or
    // cleared.
    bool isRight() override { return _field->isCorrect(); }
    void showVerdict(Verdict verdict) override;
    void resetAnswer() override { clear(); }
    void onAnswerAgain() override { _desk->setLocked(false); }
    void onSettled(Verdict) override { _prompt->play(); }

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    shellui::SUContainer::Ptr question() const {
        return skinItem<shellui::SUContainer>("questionContainer");
    }
    // Null for a skin without a picture.
    SkeletonItem::Ptr picture() const { return question()->getItem<SkeletonItem>("question_img"); }
    void addAnswerBoard();
    void openOnTap(const rt::DisplayObject::Ptr& view);
    void showQuestionText(const QString& html);
    void showRightAnswer();
    void pop(const QString& item);

    std::optional<PromptPlayer> _prompt;
    // The first input group of the line; null between exercises.
    text::TextGroup::Ptr _field;
    text::GTextFieldRender::Ptr _line;
};

}  // namespace praxo::typing
