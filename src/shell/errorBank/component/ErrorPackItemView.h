#pragma once

#include "clientlib/shellui/texts/SUSNumberLabel.h"
#include "shell/lists/TilePage.h"

/// A unit of the history, with the numbers of its mistakes that are fixed and still wrong.
class ErrorPackItemView : public NamedTile {
public:
    using Number = std::shared_ptr<shellui::SUSNumberLabel>;

    /// None hides the tile.
    void updateData(const rt::Value& unit);

    Number numFixed() const { return getItem<shellui::SUSNumberLabel>("numFixed"); }
    Number numError() const { return getItem<shellui::SUSNumberLabel>("numError"); }
    rt::DisplayObject::Ptr tipAllFixed() const { return getItem("tipAllFixed"); }
    rt::DisplayObject::Ptr tipComingSoon() const { return getItem("tipComingSoon"); }

    int courseUnitId = 0;
    QString unitName;
};
