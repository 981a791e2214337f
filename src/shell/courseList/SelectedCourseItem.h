#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"
#include "shell/core/model/courses/UserCourseVo.h"
#include "shell/lists/WaitingTaps.h"

/// One place of the pupil's shelf. It only shows, and tells its parent of taps (data: the slot).
class SelectedCourseItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<SelectedCourseItem>;

    static inline const QString EVT_CLICK_COURSE = "EVT_CLICK_COURSE";
    static inline const QString EVT_CLICK_ADD_COURSE = "EVT_CLICK_ADD_COURSE";
    static inline const QString EVT_CLICK_DELETE_COURSE = "EVT_CLICK_DELETE_COURSE";
    static inline const QString EVT_CLICK_DOWNLOAD = "EVT_CLICK_DOWNLOAD";
    static inline const QString EVT_CLICK_UPDATE = "EVT_CLICK_UPDATE";
    static inline const QString EVT_CLICK_STOP = "EVT_CLICK_STOP";
    /// What was downloaded is to be cleared.
    static inline const QString EVT_CLICK_DELETE = "EVT_CLICK_DELETE";

    void onCreateComplete() override;
    void dispose() override;

    /// Null for an empty slot.
    const UserCourseVo::Ptr& data() const { return _data; }
    /// Null also when the catalogue lacks the course.
    CourseVo::Ptr course() const { return _data ? _data->courseVo : nullptr; }

    void updateData(const UserCourseVo::Ptr& entry, const rt::Texture::Ptr& cover);
    /// Null gives the default cover.
    void updateCover(const rt::Texture::Ptr& cover);
    void setSelectedUi(bool isSelected);
    /// Shows what its course says now.
    void refresh();

    void showLoadingUI(double ratio = 0, const QString& text = "");
    void updateLoadingProgress(double ratio = 0, const QString& text = "");
    void closeLoadingUI();

private:
    void report(const QString& event);
    void showActions();
    void setShown(const QString& part, bool isShown) { getItem(part)->setVisible(isShown); }

    UserCourseVo::Ptr _data;
    rt::Image::Ptr _cover;
    rt::Texture::Ptr _defaultCover;
    bool _isSelected = false;
    bool _isLoading = false;
    WaitingTaps _taps;
};
