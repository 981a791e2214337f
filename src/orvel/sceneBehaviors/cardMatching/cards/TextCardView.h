#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"

namespace orvel::cardMatching {

/// A card with a few words, fitted to its block.
class TextCardView : public BaseCardView {
public:
    static constexpr double TEXT_SIZE = 45;

    const rt::TextField::Ptr& setTextField(const QString& text);

private:
    rt::TextField::Ptr _text;
};

}  // namespace orvel::cardMatching
