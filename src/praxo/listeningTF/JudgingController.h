#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/listeningTF/TrueFalsePair.h"

namespace praxo::listeningTF {

/// Statements, heard or read, that the pupil marks true or false. A wrong try shows nothing and
/// keeps her choices.
class JudgingController : public CheckedExerciseController {
public:
    JudgingController(LearningBaseApp& app, const QString& skin, double slideOut);

protected:
    /// The pair of the component at that position.
    void addStatement(int position, const TrueFalsePair::Ptr& pair);

    void releaseExercise() override { _statements.clear(); }
    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    std::map<int, TrueFalsePair::Ptr> _statements;
};

}  // namespace praxo::listeningTF
