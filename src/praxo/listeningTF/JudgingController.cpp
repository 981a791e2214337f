/*
 * Judges a set of true or false statements. A subclass hands in each pair with its position; the
 * changes of the pairs decide whether the answer is complete, and the same map then serves the
 * check, the display of the key and the record.
 */
#include "praxo/listeningTF/JudgingController.h"

#include "learning/answers/ChoiceAnswers.h"

namespace praxo::listeningTF {

namespace {

constexpr Pace PACE{.nextAfterRight = 1200, .nextAfterWrong = 1200, .popAfter = 500};

}  // namespace

JudgingController::JudgingController(LearningBaseApp& app, const QString& skin, double slideOut)
    : CheckedExerciseController(app,
                                {.skin = skin,
                                 .slideOut = slideOut,
                                 .offersExplanation = false,
                                 .recordsExternalData = false},
                                PACE) {}

void JudgingController::addStatement(int position, const TrueFalsePair::Ptr& pair) {
    _statements[position] = pair;
    // All pairs are looked at again after each change, so taking a choice back makes a complete
    // answer incomplete. With True, False and None it is incomplete until the third pair is
    // chosen.
    pair->on(rt::events::CHANGE, _exerciseLife, [this] {
        setAnswerComplete(std::ranges::none_of(_statements, [](const auto& each) {
            return each.second->choice() == TrueFalsePair::Choice::None;
        }));
    });
}

bool JudgingController::isRight() {
    return std::ranges::all_of(_statements,
                               [](const auto& each) { return each.second->isRight(); });
}

void JudgingController::showVerdict(Verdict verdict) {
    if (verdict == Verdict::TryAgain) return;
    for (const auto& [position, pair] : _statements)
        pair->show();
}

BaseAnswer::Ptr JudgingController::createNewRecord() {
    return std::make_shared<learning::ListeningAnswer>();
}

void JudgingController::fillAnswer(BaseAnswer& answer) {
    // The map is sorted, so entries go in by position, whatever the order of adding. A choice is
    // stored as -1, 0 or 1.
    for (const auto& [position, pair] : _statements)
        answer.updateAnswerData(learning::ListenTF{position, pair->codeID(), int(pair->choice())});
}

}  // namespace praxo::listeningTF
