#pragma once

#include "plumo/Components.h"

namespace orvel::cardMatching {

class BaseCardView;

/// The line between two cards, or from a card to the finger: the bar "lineScale9Img".
class LineView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<LineView>;

    /// Null while it follows the finger.
    BaseCardView *cardBefore = nullptr, *cardAfter = nullptr;

    bool isCorrect() const;
    /// Between two points of its parent.
    void lay(QPointF begin, QPointF end);
    void showVerdict();

    void onCreateComplete() override;

private:
    std::shared_ptr<plumo::SUFScale9Image> _bar;
};

}  // namespace orvel::cardMatching
