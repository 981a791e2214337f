#pragma once

#include "runtime/base/Value.h"
#include "runtime/controls/Press.h"
#include "runtime/controls/Scroller.h"

#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace rt {

/// Shows one entry of a list.
class ItemRenderer : public Control {
public:
    using Ptr = std::shared_ptr<ItemRenderer>;

    int index() const { return _index; }
    const Value& data() const { return _data; }
    bool isSelected() const { return _isSelected; }

protected:
    /// Index, data or selection changed.
    virtual void update() = 0;

private:
    friend class List;
    int _index = -1;
    Value _data;
    bool _isSelected = false;
};

/// A scrolling row or column of entries of one size. Only the visible ones have a renderer, which
/// moves on to other entries as the list scrolls. Sends "change" when the selection changes and
/// "itemTriggered" (data: the index) when an entry is tapped.
class List : public Scroller {
public:
    enum class Direction { Vertical, Horizontal };
    explicit List(Direction direction = Direction::Vertical);

    void setItemMaker(std::function<ItemRenderer::Ptr()> make);
    /// The list starts anew: at its beginning, with nothing selected.
    void setItems(std::vector<Value> items);
    const std::vector<Value>& items() const { return _items; }
    /// Entry `index` has new content.
    void updateItemAt(int index, const Value& item);
    void setGap(double gap);

    bool isSelectable = true;
    int selectedIndex() const { return _selectedIndex; }
    /// -1: none. Throws ArgumentError for an index outside -1 to the last entry.
    void setSelectedIndex(int index);
    /// Goes no further than it takes to show the whole entry.
    void scrollToIndex(int index, double seconds = 0);
    /// Null while the entry is out of sight.
    ItemRenderer::Ptr rendererAt(int index) const;

protected:
    QSizeF contentSize() const override;
    void onScrolled() override;

private:
    bool isVertical() const { return _direction == Direction::Vertical; }
    /// From the start of one entry to that of the next.
    double stride() const;
    void measureItem();
    ItemRenderer::Ptr takeRenderer();
    void setAside(const ItemRenderer::Ptr& renderer);
    void setAllAside();
    void show(ItemRenderer& renderer, int index);
    void checkIndex(int index, int lowest) const;
    void onTouch(const TouchEvent& event);

    Direction _direction;
    std::function<ItemRenderer::Ptr()> _make;
    std::vector<Value> _items;
    std::map<int, ItemRenderer::Ptr> _visible;
    // They stay in the list, hidden: one may be what the scrolling finger came down on.
    std::vector<ItemRenderer::Ptr> _spare;
    QSizeF _itemSize;
    double _measuredAcross = -1;
    double _gap = 0;
    int _selectedIndex = -1;
    Press _press;
    int _pressedIndex = -1;
};

}  // namespace rt
