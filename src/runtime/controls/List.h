#pragma once

#include "runtime/base/Value.h"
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
    void setItems(std::vector<Value> items);
    const std::vector<Value>& items() const { return _items; }
    /// Entry `index` has new content.
    void updateItemAt(int index, const Value& item);
    void setGap(double gap);

    bool isSelectable = true;
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);
    void scrollToIndex(int index, double seconds = 0);
    /// Null while the entry is out of sight.
    ItemRenderer::Ptr rendererAt(int index) const;

protected:
    void layout() override;
    QSizeF contentSize() const override;

private:
    void showVisibleItems();

    Direction _direction;
    std::function<ItemRenderer::Ptr()> _make;
    std::vector<Value> _items;
    std::map<int, ItemRenderer::Ptr> _visible;
    std::vector<ItemRenderer::Ptr> _spare;
    QSizeF _itemSize;
    double _gap = 0;
    int _selectedIndex = -1;
};

}  // namespace rt
