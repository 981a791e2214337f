#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::listenAndChoose2 {

/// The card with the tick, or the one with the cross.
class OptionItemView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<OptionItemView>;

    static inline const QString TICK = "tick";
    static inline const QString CROSS = "cross";

    OptionItemView();

    /// The layout gives every card both symbols; this shows one. Once it is initialised.
    void setType(const QString& type);
    void reset();
};

}  // namespace orvel::listenAndChoose2
