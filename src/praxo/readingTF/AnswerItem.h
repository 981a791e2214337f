/*
 * Keeps hold of the icon pair after placing it, so that the answer board can pass it on to the
 * controller.
 */
#pragma once

#include "praxo/listeningTF/TrueFalsePair.h"

namespace praxo::readingTF {

/// A statement above its two icons.
class AnswerItem : public rt::Sprite {
public:
    // Added by the board between two items; it is no part of an item's own height.
    static constexpr double TEXT_GAP = 25;

    AnswerItem(const learning::Component& statement, const rt::TextureAtlas& atlas,
               double fontSize);

    const listeningTF::TrueFalsePair::Ptr& pair() const { return _pair; }

private:
    listeningTF::TrueFalsePair::Ptr _pair;
};

}  // namespace praxo::readingTF
