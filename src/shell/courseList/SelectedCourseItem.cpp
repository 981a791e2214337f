/*
 * Shows one slot of the shelf, which holds a course or is empty and offers to add one. Its setters
 * change the entry, the selection or the loading state and then call refresh(), which derives the
 * visibility of the parts from these three. Taps change nothing here; they are sent to the parent
 * as events with the slot as data.
 */
#include "shell/courseList/SelectedCourseItem.h"

#include "clientlib/shellui/bars/SUProgressBar.h"
#include "runtime/text/TextField.h"

void SelectedCourseItem::onCreateComplete() {
    _cover = getItem<rt::Image>("cover");
    _defaultCover = _cover->texture();
    const std::map<QString, QString> buttons{
        {"btnDelete", EVT_CLICK_DELETE},     {"btnAddCourse", EVT_CLICK_ADD_COURSE},
        {"btnDownload", EVT_CLICK_DOWNLOAD}, {"btnDeleteCourse", EVT_CLICK_DELETE_COURSE},
        {"btnUpdate", EVT_CLICK_UPDATE},     {"btnStop", EVT_CLICK_STOP}};
    for (const auto& button : buttons)
        getItem(button.first)->on(rt::events::TRIGGERED, _life, [this, event = button.second] {
            report(event);
        });
    _taps.add(_cover, [this] {
        if (!_isSelected) report(EVT_CLICK_COURSE);
    });
    refresh();
}

void SelectedCourseItem::dispose() {
    _taps.clear();
    _data.reset();
    SUContainer::dispose();
}

void SelectedCourseItem::report(const QString& event) {
    // The event is dispatched on the parent, so one listener there serves every slot. A slot
    // without a parent reports nothing.
    if (parent()) parent()->dispatchEventWith(event, false, shared_from_this());
}

void SelectedCourseItem::updateData(const UserCourseVo::Ptr& entry, const rt::Texture::Ptr& cover) {
    _data = entry;
    // An emptied slot must not stay selected, or its action buttons would remain visible.
    if (!entry) _isSelected = false;
    updateCover(entry ? cover : nullptr);
    refresh();
}

void SelectedCourseItem::updateCover(const rt::Texture::Ptr& cover) {
    _cover->setTexture(cover ? cover : _defaultCover);
}

void SelectedCourseItem::setSelectedUi(bool isSelected) {
    _isSelected = isSelected;
    refresh();
}

void SelectedCourseItem::refresh() {
    getItem<rt::TextField>("txtName")->setText(_data ? _data->courseName : "");
    for (const char* part : {"txtName", "coverBg", "cover"})
        setShown(part, bool(_data));
    setShown("btnAddCourse", !_data);
    setShown("tipComingSoon", _data && _data->isComingSoon());
    setShown("selectedBg", _isSelected);
    for (const char* part : {"dlProgressBar", "txtDlMsg", "btnStop"})
        setShown(part, _isLoading);
    showActions();
}

void SelectedCourseItem::showActions() {
    const CourseVo::Ptr known = course();
    // The actions give way to the progress bar during a download and return after
    // closeLoadingUI().
    const bool hasActions = _isSelected && !_isLoading;
    const bool lacksAny = known && !known->checkAssetsDownloaded();
    // Missing files come before an update: a course that lacks files and is also outdated offers
    // the download alone.
    const bool isOld = known && !lacksAny && known->needUpdate;
    // Judged by size and not by completeness, so a half-loaded course offers both to download the
    // rest and to delete what is there.
    const bool hasFiles = known && known->assetsDownloadedSize > 0;
    setShown("line", hasActions);
    setShown("btnDeleteCourse", hasActions);
    setShown("btnDownload", hasActions && lacksAny);
    setShown("btnUpdate", hasActions && isOld);
    setShown("tipDownloaded", hasActions && !lacksAny && !isOld);
    setShown("btnDelete", hasActions && hasFiles);
    setShown("tipDeleted", hasActions && !hasFiles);
}

void SelectedCourseItem::showLoadingUI(double ratio, const QString& text) {
    // The flag has to be set before refresh(), which reads it to show the bar, the message and the
    // stop button.
    _isLoading = true;
    updateLoadingProgress(ratio, text);
    refresh();
}

void SelectedCourseItem::updateLoadingProgress(double ratio, const QString& text) {
    // Touches just the bar and the text, so progress can be reported often without a full refresh.
    getItem<shellui::SUProgressBar>("dlProgressBar")->setRatio(ratio);
    getItem<rt::TextField>("txtDlMsg")->setText(text);
}

void SelectedCourseItem::closeLoadingUI() {
    _isLoading = false;
    refresh();
}
