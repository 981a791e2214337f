/*
 * Fills the shelf's slots, hands them their covers and sets which of them take touches. The slots
 * are looked up once in onCreateComplete and kept in that order, so the other methods work on them
 * only after it has run.
 */
#include "shell/courseList/SelectedCourseListView.h"

void SelectedCourseListView::onCreateComplete() {
    for (int i = 0; i < CourseProxy::SLOT_NUM; ++i)
        _slots.push_back(getItem<SelectedCourseItem>("item_" + QString::number(i)));
}

void SelectedCourseListView::updateData(const CourseProxy::UserCourses& shelf,
                                        const CourseProxy::Covers& covers) {
    // Slots past the end of the shelf get null and become empty: with two courses, that is slot 2
    // onwards. Covers follow in a second pass.
    for (size_t i = 0; i < _slots.size(); ++i)
        _slots[i]->updateData(i < shelf.size() ? shelf[i] : nullptr, nullptr);
    updateCovers(covers);
}

void SelectedCourseListView::updateCovers(const CourseProxy::Covers& covers) {
    for (const Slot& slot : _slots) {
        if (!slot->data()) continue;
        const auto cover = covers.find(slot->data()->courseId);
        slot->updateCover(cover == covers.end() ? nullptr : cover->second);
    }
}

void SelectedCourseListView::selectedItem(const Slot& selected) {
    for (const Slot& slot : _slots)
        slot->setSelectedUi(slot == selected);
}

void SelectedCourseListView::lockToLoading(const Slot& loading) {
    for (const Slot& slot : _slots)
        slot->setTouchable(slot == loading);
    btnOk()->setVisible(false);
}

void SelectedCourseListView::unlockFromLoading() {
    for (const Slot& slot : _slots)
        slot->setTouchable(true);
    btnOk()->setVisible(true);
}
