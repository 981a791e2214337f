/*
 * Tells from the questions of an exercise how its rows are laid out.
 */
#pragma once

#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/data/exercise/Courseware.h"

namespace orvel::listenAndDrag {

using Questions = std::vector<QuestionVO::Ptr>;

// The first question answers for all of them; an empty list is not numbered.
inline bool areNumbered(const Questions& questions) {
    return !questions.empty() &&
           questions[0]->exercise->module == SceneModuleNamesConst::LISTEN_AND_NUMBER;
}

/// Five stand closer together.
inline bool areCrowded(const Questions& questions) {
    return questions.size() == 5;
}

}  // namespace orvel::listenAndDrag
