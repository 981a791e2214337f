/*
 * Shows the popup in which a new pupil finds and joins a class. The notification of the step marks
 * its start in GuidanceProxy and opens the popup; a ClassFinder then leads through search and
 * joining. Both joining and skipping end in complete(), which stores the end of the step and shows
 * the last page, whose button closes the popup.
 */
#include "shell/guidance/GuidanceMdt.h"

#include "shell/constant/GuidanceConst.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/guidance/GuidanceProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::events::TRIGGERED;
using shellui::SUContainer;
using Names = NotificationName;

namespace {

constexpr int avatarTypes = 5;
constexpr double avatarShift = 3;

}  // namespace

GuidanceMdt::GuidanceMdt()
    : UIBaseMdt(NAME,
                {.isPopup = true,
                 .isPopupCenter = true,
                 .closesWithUser = true,
                 .fullScreenLoading = false},
                uiCfgUrl, "guidanceUI", "group_guidance") {}

QStringList GuidanceMdt::listNotificationInterests() const {
    return {GuidanceConst::STEP_JOIN_CLASS, Names::REMOVE_COMMONPOPS};
}

// Removing the popups clears only the running flag. A status stored at the start of the step
// stays, and isComplete() counts that as unfinished.
void GuidanceMdt::handleNotification(const rt::Notification& notification) {
    const auto guidance = facade().proxy<GuidanceProxy>();
    if (notification.name == Names::REMOVE_COMMONPOPS) {
        // The step has not ended, so the lobby will call for it again.
        guidance->completeGuidance();
        return onClose();
    }
    // Kept for complete(), which reports the end of this same step.
    _step = notification.name;
    guidance->stepStart(_step);
    UMAnalyticsRunner::count(UMConst::KEY_NEW_TUTOR_SHOW);
    showComponent();
}

void GuidanceMdt::initViewComponent() {
    _listenerMgr.on(_view->getItem<SUContainer>("searchClass")->getItem("btnSkip"), TRIGGERED,
                    [this] { skip(); });
    _listenerMgr.on(_view->getItem<SUContainer>("complete")->getItem("btnOk"), TRIGGERED, [this] {
        sendNotification(Names::START_LOBBY_BUSINESS_INFO_UPDATE);
        onClose();
    });
    refreshComponent();
}

void GuidanceMdt::refreshComponent() {
    // The finder replaced below may have begun this waiting and would no longer end it.
    _waiting.end();
    const auto searchPage = _view->getItem<SUContainer>("searchClass");
    // A new finder starts on the search page again. After a join, the loaded classes send
    // CHECK_SCHOOL_CHANGE first, and only the loaded courses lead to complete().
    _finder = std::make_unique<ClassFinder>(
        ClassFinder::Parts{_view, searchPage, _view->getItem<SUContainer>("joinClass"),
                           searchPage->getItem("btnSearch")},
        ClassFinder::Rules{.insistsOnNetwork = true, .refusesUnopenedClass = true},
        ClassFinder::Progress{
            .classesLoaded = [this] { sendNotification(Names::CHECK_SCHOOL_CHANGE); },
            .coursesLoaded = [this] { complete(); }},
        _waiting);
    _view->getItem("complete")->setVisible(false);
    showAvatar(*searchPage->getItem("classNoInput"));
}

void GuidanceMdt::disposeViewsAndData() {
    _waiting.end();
    // The finder holds parts of the view, so it goes before the base class disposes of them.
    _finder.reset();
    UIBaseMdt::disposeViewsAndData();
}

void GuidanceMdt::showAvatar(const rt::DisplayObject& input) {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    // Measured in the view's coordinates, in which the avatars are placed.
    const QRectF field = input.getBounds(_view.get());
    for (int type = 1; type <= avatarTypes; ++type) {
        const auto avatar = _view->getItem("avatar_" + QString::number(type));
        // Without a current user, no avatar shows.
        avatar->setVisible(user && user->type == type);
        // In the middle between the view's left edge and the field, then moved by 3: a field at
        // 200 and an avatar 120 wide give 43.
        avatar->setPosition((field.left() - avatar->width()) / 2 + avatarShift,
                            field.center().y() - avatar->height() / 2);
    }
}

void GuidanceMdt::skip() {
    // A skip is counted here and once more as done in complete().
    UMAnalyticsRunner::count(UMConst::KEY_NEW_TUTOR_SKIP_ADDCLASS);
    complete();
}

void GuidanceMdt::complete() {
    const auto guidance = facade().proxy<GuidanceProxy>();
    guidance->stepEnd(_step);
    _finder->hide();
    _view->getItem("complete")->setVisible(true);
    guidance->completeGuidance();
    UMAnalyticsRunner::count(UMConst::KEY_NEW_TUTOR_DONE);
}
