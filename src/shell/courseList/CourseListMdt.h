#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/courseList/CatalogueFace.h"
#include "shell/courseList/ShelfDownloads.h"

/// The course manager. It has two faces: the pupil's shelf, and the catalogue from which she fills
/// it. The payload may be a list with the mode to begin in.
class CourseListMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::COURSE_LIST;
    static inline const QString MODE_SELECTED = "MODE_SELECTED";
    static inline const QString MODE_NORMAL = "MODE_NORMAL";

    CourseListMdt();

    void onRegister() override { showComponent(); }
    void onClose() override;
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;

protected:
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    void disposeViewsAndData() override;
    QString pageName() const override { return UMConst::PAGE_MANAGE_COURSE; }

private:
    using Slot = SelectedCourseItem::Ptr;

    void listenToShelf();
    void refreshSlots();
    void showShelf();
    void showCatalogue();
    void removeCourse(const Slot& slot);
    void leave();

    std::shared_ptr<SelectedCourseListView> _shelf;
    std::optional<CatalogueFace> _catalogue;
    std::optional<ShelfDownloads> _downloads;
};
