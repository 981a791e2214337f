/*
 * Runs the popup for joining or leaving a class. The notification picks the branch and supplies
 * either a callback or a class id, and refreshComponent() then sets the view up for that branch.
 * Joining is left to a ClassFinder, while leaving is done here through the ClassesProxy. Both
 * report their outcome through finish(), which closes the popup before it tells others.
 */
#include "shell/joinclass/ClassOptionPanelMdt.h"

#include "runtime/base/Error.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/joinclass/ClassListPanelMdt.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using rt::events::TRIGGERED;
using shellui::SUContainer;
using Names = NotificationName;

QString ClassOptionPanelMdt::getTeachersNameStr(const Value& teachers) {
    QStringList names;
    for (const Value& teacher : teachers.items())
        names += teacher["name"].text();
    // The test joins without commas, since two blank names joined by one would give "," and pass
    // for a name.
    return names.join("").trimmed().isEmpty() ? "暂无教师" : names.join(',');
}

ClassOptionPanelMdt::ClassOptionPanelMdt()
    : UIBaseMdt(NAME,
                {.assetCachable = true,
                 .isPopup = true,
                 .isPopupCenter = true,
                 .closesWithUser = true,
                 .fullScreenLoading = false},
                uiCfgUrl, "joinClassUI") {}

QStringList ClassOptionPanelMdt::listNotificationInterests() const {
    return {Names::ADD_CLASS, Names::QUIT_CLASS, Names::REMOVE_COMMONPOPS};
}

void ClassOptionPanelMdt::handleNotification(const rt::Notification& notification) {
    // This way round finish() neither calls the callback nor opens the class list.
    if (notification.name == Names::REMOVE_COMMONPOPS) return onClose();
    _branch = notification.name == Names::ADD_CLASS ? Branch::Join : Branch::Quit;
    // The body is a callback only when joining; when leaving it is the class id, so nothing is
    // kept to be called.
    _afterClose = _branch == Branch::Join ? notification.body : Value();
    _quitId = unsigned(notification.body.toInt64());
    showComponent();
}

void ClassOptionPanelMdt::initViewComponent() {
    const auto quitPanel = _view->getItem<SUContainer>("quitPanel");
    for (const auto& button : {_view->getItem("closeBtn"), quitPanel->getItem("cancelBtn")})
        _listenerMgr.on(button, TRIGGERED, [this] {
            playClickSnd();
            finish(false);
        });
    _listenerMgr.on(quitPanel->getItem("quitBtn"), TRIGGERED, [this] { quit(); });
    refreshComponent();
}

void ClassOptionPanelMdt::refreshComponent() {
    _waiting.end();
    const auto searchPanel = _view->getItem<SUContainer>("searchPanel");
    // A new finder for each showing drops the number and class of the last one. It is built for
    // leaving too, and showQuestion() then hides its pages.
    _finder = std::make_unique<ClassFinder>(
        ClassFinder::Parts{_view, searchPanel, _view->getItem<SUContainer>("joinPanel"),
                           searchPanel->getItem("nextBtn")},
        ClassFinder::Rules{},
        ClassFinder::Progress{
            .joined = [] { UMAnalyticsRunner::count(UMConst::KEY_JOIN_CLASS_DONE); },
            .coursesLoaded = [this] { finish(true); }},
        _waiting);
    _view->getItem("quitPanel")->setVisible(_branch == Branch::Quit);
    if (_branch == Branch::Quit) showQuestion();
}

void ClassOptionPanelMdt::disposeViewsAndData() {
    _waiting.end();
    // The finder holds parts of the view, so it goes before the base class disposes of them.
    _finder.reset();
    _afterClose = {};
    UIBaseMdt::disposeViewsAndData();
}

void ClassOptionPanelMdt::showQuestion() {
    _finder->hide();
    const ClassesVo::Ptr left = facade().proxy<ClassesProxy>()->getClaVoById(_quitId);
    if (!left) return;
    _view->getItem<SUContainer>("quitPanel")
        ->getItem<rt::TextField>("txt_school")
        ->setText("       你想退出 " + left->className +
                  " 吗？退出班级后，就接收不到班级的作业了。");
}

void ClassOptionPanelMdt::quit() {
    const auto left = [this](const Value& answer) {
        logger().debug("quit class {0} success! info: {1}", {_quitId, answer});
        // The classes are loaded again before finish() opens the list, so that the list is filled
        // from the new data.
        facade().proxy<ClassesProxy>()->getClasses(_entry, [this] { finish(true); });
    };
    // The popup stays open after a failure, so the pupil can try again or cancel.
    const auto failed = [this](const KidoraErrorEvent::Ptr&) {
        Panels::tell(ClassFinder::MSG_FAILED);
        _waiting.end();
    };
    playClickSnd();
    _waiting.begin();
    facade().proxy<ClassesProxy>()->quitClass(_quitId, _entry.bind(left), _entry.bind(failed));
}

/// The popup goes first: whoever hears of it may show a spinner, or open it again.
void ClassOptionPanelMdt::finish(bool hasChanged) {
    // Copied first, because closing may run disposeViewsAndData(), which empties the member.
    const Value afterClose = _afterClose;
    onClose();
    if (_branch == Branch::Quit)
        sendNotification(ClassListPanelMdt::SHOW);
    else
        rt::deliver([&] { afterClose.call({hasChanged}); });
    if (hasChanged) sendNotification(Names::CHECK_SCHOOL_CHANGE);
}
