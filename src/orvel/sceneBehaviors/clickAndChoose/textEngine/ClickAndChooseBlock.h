#pragma once

#include "text/model/GapBlocks.h"

namespace orvel::clickAndChoose {

/// A gap that is drawn as its text: a placeholder for the choice box to cover, then the answer.
class ClickAndChooseBlock : public text::ClozeBlock {
public:
    using Ptr = std::shared_ptr<ClickAndChooseBlock>;

    static inline const QString EmptyString = "wwwwww";
    /// The width of the placeholder, as the last renderer measured it.
    static inline double EmptyBlockWidth = 0;

    explicit ClickAndChooseBlock(text::TextStyle style = {})
        : ClozeBlock(std::move(style), EmptyString) {}

    QString characters() const override { return text(); }
    bool isUnanswered() const { return text() == EmptyString; }
};

}  // namespace orvel::clickAndChoose
