#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::letUsLearn {

/// A card of the list. Its x is that of its middle.
class CardView : public PageView {
public:
    using Ptr = std::shared_ptr<CardView>;

    /// A finger was lifted on it.
    static inline const QString CARD_CLICKED = "CARD_CLICKED";

    /// Without its shadow.
    explicit CardView(QSizeF size) : _size(size) {}

    bool isChosen() const { return getItem("blueBg")->visible(); }
    void setChosen(bool isChosen);

    void onCreateComplete() override;

private:
    QSizeF _size;
};

}  // namespace orvel::letUsLearn
