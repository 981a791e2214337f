#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/ICards.h"
#include "plumo/Components.h"

namespace orvel::cardMatching {

/// The line between two cards, or from a card to the finger: the bar "lineScale9Img".
class LineView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<LineView>;

    static constexpr quint32 BLUE = 0x32C8ED;
    static constexpr quint32 RED = 0xFF0000;
    static constexpr quint32 BLACK = 0x000000;

    /// Of showNormal().
    quint32 normalColor = BLACK;
    /// Null while it follows the finger.
    IBaseCardView *cardBefore = nullptr, *cardAfter = nullptr;

    bool isCorrect() const;
    /// Between two points of its parent.
    void lay(QPointF begin, QPointF end);
    void showNormal();
    void showRight();
    void showWrong();

    void onCreateComplete() override;

private:
    void show(quint32 color, double thickness);

    std::shared_ptr<plumo::SUFScale9Image> _bar;
};

}  // namespace orvel::cardMatching
