#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"

namespace orvel::listenAndMatch {

/// The picture of a question's first component in the upper row, or of its second in the lower.
class ListenAndMatchItemView : public matching::PictureItemView {
public:
    ListenAndMatchItemView() { isHorizontal = false; }

    /// Empty when the question lacks that component.
    static QString pictureOf(const QuestionVO& question, Role row);

protected:
    QString imagePathOf(const QuestionVO& question) const override {
        return pictureOf(question, role);
    }
    void updateLayout() override;
};

}  // namespace orvel::listenAndMatch
