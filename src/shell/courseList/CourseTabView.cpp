/*
 * Shows one of three tabs as selected and reports taps on the others. The button of the selected
 * tab is hidden, so it cannot be tapped again.
 */
#include "shell/courseList/CourseTabView.h"

void CourseTabView::onCreateComplete() {
    setTab(Tab::Base);
    for (const Tab tab : CatalogueFilter::TABS) {
        setNewTip(tab, false);
        _taps.add(part("btn", tab), [=, this] {
            if (onSelected) onSelected(tab);
            setTab(tab);
        });
    }
}

void CourseTabView::dispose() {
    _taps.clear();
    SUContainer::dispose();
}

rt::DisplayObject::Ptr CourseTabView::part(const QString& kind, Tab tab) const {
    // The order must match the values of Tab, which serve as the index.
    static const QStringList names{"Base", "Expand", "Velmar"};
    return getItem(kind + names[int(tab)]);
}

void CourseTabView::setTab(Tab selected) {
    for (const Tab tab : CatalogueFilter::TABS) {
        part("btn", tab)->setVisible(tab != selected);
        part("tab", tab)->setVisible(tab == selected);
    }
}

void CourseTabView::setNewTip(Tab tab, bool isShown) {
    part("tipNew", tab)->setVisible(isShown);
}
