#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/reading/AnswerBoard.h"

namespace praxo::reading {

/// A passage, and beside it lines whose blanks are filled by choosing.
class ReadingBaseController : public CheckedExerciseController {
public:
    explicit ReadingBaseController(LearningBaseApp& app);

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override { _answerBoard.reset(); }

    bool isPlayable() const override;
    void buildExercise() override;
    bool isRight() override { return _answerBoard->checkRight(); }
    void showVerdict(Verdict verdict) override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

    virtual void registerPassageBoard();
    virtual void showPassage(const Cells& cells);

private:
    /// The passage ends at the first cell that offers an option.
    Cells::const_iterator firstAnswerLine() const;

    std::shared_ptr<AnswerBoard> _answerBoard;
};

}  // namespace praxo::reading
