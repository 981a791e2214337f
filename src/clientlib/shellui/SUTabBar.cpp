/*
 * Turns a container into a tab bar. Toggles join the group as they are added, triggering one
 * selects it, and a change in the group is sent on as TAB_CHANGE with the selected index.
 */
#include "clientlib/shellui/SUTabBar.h"

namespace shellui {

SUTabBar::SUTabBar()
    : _toggleGroup(std::make_shared<SCFToggleGroup>()),
      _tabListener(_life, [this](rt::Event& event) {
          setSelectedItem(std::dynamic_pointer_cast<rt::Toggle>(event.target()));
      }) {
    _toggleGroup->on(rt::events::CHANGE, _life,
                     [this] { dispatchEventWith(TAB_CHANGE, true, selectedIndex()); });
}

std::shared_ptr<SUTabBar> SUTabBar::build(const rt::XmlElement::Ptr&, SUComponentFactory&) {
    return std::make_shared<SUTabBar>();
}

void SUTabBar::addChildAt(const rt::DisplayObject::Ptr& child, int index) {
    if (const auto tab = std::dynamic_pointer_cast<rt::Toggle>(child)) {
        _toggleGroup->addItem(tab);
        tab->addEventListener(rt::events::TRIGGERED, _tabListener);
    }
    // Toggle or not, the child is placed as in other containers.
    SUContainer::addChildAt(child, index);
}

}  // namespace shellui
