#pragma once

#include "praxo/listeningTF/TrueFalsePair.h"

namespace praxo::listeningTF {

/// A row: a statement with its icons, above a separator.
class ListItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ListItem>;

    ListItem(const learning::Component& statement, const rt::TextureAtlas& atlas);

    const TrueFalsePair::Ptr& pair() const { return _pair; }
    const rt::Image::Ptr& line() const { return _line; }
    /// Where the next row begins.
    double lineY() const { return y() + _line->y(); }

private:
    TrueFalsePair::Ptr _pair;
    rt::Image::Ptr _line;
};

}  // namespace praxo::listeningTF
