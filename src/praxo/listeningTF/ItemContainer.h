#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/common/view/RollingArea.h"
#include "praxo/listeningTF/ListItem.h"

namespace praxo::listeningTF {

/// The rows, in a list that scrolls.
class ItemContainer : public shellui::SUContainer {
public:
    void onCreateComplete() override;
    /// In place of the former ones.
    std::vector<ListItem::Ptr> createItems(const std::vector<learning::Component>& statements,
                                           const rt::TextureAtlas& atlas);
    RollingArea& list() const { return *_list; }

private:
    RollingArea::Ptr _list;
};

}  // namespace praxo::listeningTF
