#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "plumo/SUContainer.h"
#include "runtime/text/TextField.h"

namespace orvel::matchSentence {

/// A whole sentence on a white row.
class MatchSentenceAnswerItemView : public plumo::SUContainer {
public:
    static constexpr double sizeZoomInDiff = 30;

    /// Answers the field that shows it.
    rt::TextField::Ptr show(const QuestionVO& question, const QString& font, bool sizeNeedZoomIn);
};

}  // namespace orvel::matchSentence
