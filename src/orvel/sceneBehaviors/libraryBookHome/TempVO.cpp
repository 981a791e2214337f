/*
 * Turns the components of a book's question into a list of activities and links each to the
 * earlier ones it depends on. The links then tell whether an activity's premises are finished.
 */
#include "orvel/sceneBehaviors/libraryBookHome/TempVO.h"

namespace orvel::libraryBookHome {

std::vector<TempVO::Ptr> TempVO::listOf(const QuestionVO& question) {
    std::vector<Ptr> all;
    for (const QuestionComponentVO::Ptr& component : question.questionComponents) {
        const auto activity = std::make_shared<TempVO>(*component);
        for (const QString& module : activity->premise_templates) {
            const auto premise = std::ranges::find(all, module, &TempVO::post_template);
            // Only activities already listed are searched, so a premise that comes later ends the
            // list: with A, B needing C, and C, the result is A alone.
            if (premise == all.end()) return all;
            activity->premise_tempVOs.push_back(*premise);
        }
        all.push_back(activity);
    }
    return all;
}

// Also true when there are no premises.
bool TempVO::checkPremiseFinished() const {
    return std::ranges::all_of(premise_tempVOs, &TempVO::isFinish);
}

QString TempVO::shareUrl() const {
    const LibraryAnswerVO* answer = firstScene() ? firstScene()->libraryAnswer() : nullptr;
    return answer ? answer->shareUrl : QString();
}

}  // namespace orvel::libraryBookHome
