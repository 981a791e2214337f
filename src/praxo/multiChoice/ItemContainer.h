#pragma once

#include "praxo/common/view/OptionItem.h"
#include "praxo/common/view/ScrollArea.h"
#include "praxo/common/view/SlidingContainer.h"

namespace praxo::multiChoice {

using Options = std::vector<OptionItem::Ptr>;

/// The options "item_0", "item_1" … on a sliding layer.
class ItemContainer : public SlidingContainer {
public:
    using Ptr = std::shared_ptr<ItemContainer>;

    void onCreateComplete() override;
    /// Null when there is none.
    OptionItem::Ptr getQItemByIndex(int index) const;
    /// Shows the first so many options, and answers them.
    Options showOptions(int count);

protected:
    virtual rt::Sprite& holder() const { return *layer(); }
};

/// The same in a list that scrolls.
class ItemContainerMulti : public ItemContainer {
public:
    void onCreateComplete() override;
    ScrollArea& scrollContainer() const { return *_list; }

protected:
    rt::Sprite& holder() const override { return *_list; }

private:
    ScrollArea::Ptr _list;
};

}  // namespace praxo::multiChoice
