#pragma once

#include "clientlib/shellui/SCFToggleGroup.h"
#include "clientlib/shellui/SUContainer.h"

namespace shellui {

/// "STabBar": the toggles in it are tabs, one of which is selected. Sends "tab_change" (bubbling;
/// data: the index) when that changes.
class SUTabBar : public SUContainer {
public:
    static inline const QString TAB_CHANGE = "tab_change";

    SUTabBar();
    static std::shared_ptr<SUTabBar> build(const rt::XmlElement::Ptr& item,
                                           SUComponentFactory& factory);

    void addChildAt(const rt::DisplayObject::Ptr& child, int index) override;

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

}  // namespace shellui
