/*
 * Turns a container into a tab bar by entering each toggle added through addChildAt() in a toggle
 * group. A triggered tab goes to the group as the selected item, and the group's change event
 * leaves the bar as TAB_CHANGE. The selection is held by the group alone, so the accessors here
 * only pass through to it.
 */
#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/buttons/SCFToggleGroup.h"

namespace shellui {

/// A container whose toggles are tabs, one of which is selected. Sends "tab_change" (bubbling;
/// data: the index) when that changes.
template <class Container>
class TabBar : public Container {
public:
    static inline const QString TAB_CHANGE = "tab_change";

    TabBar()
        : _toggleGroup(std::make_shared<SCFToggleGroup>()),
          _tabListener(this->_life, [this](rt::Event& event) {
              setSelectedItem(std::dynamic_pointer_cast<rt::Toggle>(event.target()));
          }) {
        // Listening to the group rather than to the tabs also reports a change made by code.
        _toggleGroup->on(rt::events::CHANGE, this->_life,
                         [this] { this->dispatchEventWith(TAB_CHANGE, true, selectedIndex()); });
    }

    void addChildAt(const rt::DisplayObject::Ptr& child, int index) override {
        if (const auto tab = std::dynamic_pointer_cast<rt::Toggle>(child)) {
            // The group gets no child index: a tab's index counts toggles only, not the other
            // children.
            _toggleGroup->addItem(tab);
            tab->addEventListener(rt::events::TRIGGERED, _tabListener);
        }
        Container::addChildAt(child, index);
    }

    SCFToggleGroup& toggleGroup() const { return *_toggleGroup; }
    int selectedIndex() const { return _toggleGroup->selectedIndex(); }
    void setSelectedIndex(int index) { _toggleGroup->setSelectedIndex(index); }
    std::shared_ptr<rt::Toggle> selectedItem() const { return _toggleGroup->selectedItem(); }
    void setSelectedItem(const std::shared_ptr<rt::Toggle>& item) {
        _toggleGroup->setSelectedItem(item);
    }

private:
    std::shared_ptr<SCFToggleGroup> _toggleGroup;
    rt::Listener _tabListener;
};

/// "STabBar"
class SUTabBar : public TabBar<SUContainer> {};

}  // namespace shellui
