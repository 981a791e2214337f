#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::listenAndMatch {

/// The two pictures of a question, one above the other. Their frames hang from the middle of the
/// upper edge and stand on the middle of the lower.
class ListenAndMatchAnswerItemView : public PageView {
public:
    void setData(const QuestionVO& question);

private:
    void addPicture(const QString& path, const QString& frameName);
};

}  // namespace orvel::listenAndMatch
