/*
 * Shows the feedback popup and sends what is written there together with the user's passport id.
 * place() works out the resting position, from which the view moves while the soft keyboard is up
 * and to which it returns. Blank text is stopped with an error mark; a successful send closes the
 * popup, while a failed one leaves it open with its text.
 */
#include "shell/userPanel/FeedBackMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/CustomerFeedbackVo.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::events::TRIGGERED;
using shellui::UIHelper;

namespace {

/// Of the free height.
constexpr double shareAbove = 0.3;
/// It comes in from so far above the middle of the screen.
constexpr double entryRise = 300;
constexpr double keyboardGap = 20;

}  // namespace

FeedBackMdt::FeedBackMdt()
    : UIBaseMdt(NAME, {.assetCachable = true, .isPopup = true, .closesWithUser = true},
                "ui_cfg/feedback_cfg.xml", "feedback") {}

std::shared_ptr<rt::TextInput> FeedBackMdt::input() const {
    return _view->getItem<rt::TextInput>("suggestInput");
}

void FeedBackMdt::initViewComponent() {
    place();
    listenToInput();
    _view->getItem("contentError")->setVisible(false);
    const auto support = _view->getItem<rt::TextField>("txt_ad");
    const auto env = facade().proxy<EnvProxy>();
    // The text from the layout is a template, whose placeholders are filled here, the phone number
    // first.
    support->setText(support->text().arg(env->customerServicePhone(), env->customerServiceQQ()));
    _listenerMgr.on(_view->getItem("btn_submit"), TRIGGERED, [this] { send(); });
    _listenerMgr.on(_view->getItem("btnClose"), TRIGGERED, [this] {
        playClickSnd();
        onClose();
    });
}

void FeedBackMdt::place() {
    const double height = _view->height();
    // On a screen 1000 high, a view of 600 leaves 400 free and rests at 120.
    _restingY = int((UIHelper::screenHeight - height) * shareAbove);
    _view->setPosition(UIHelper::half(UIHelper::screenWidth - _view->width()), _restingY);
    // With a resting position of 120, a height of 600 and the gap of 20, the view would go to
    // -200. If the input lies at 150, the limit of -150 wins.
    _listenerMgr.on(_view, "softKeyboardActivate", [=, this] {
        // The line that is being written stays on the screen.
        _view->setY(std::max(_restingY - height / 2 - keyboardGap, -input()->y()));
    });
    _listenerMgr.on(_view, "softKeyboardDeactivate", [this] { _view->setY(_restingY); });
}

void FeedBackMdt::afterShow() {
    _view->setY(_view->y() - entryRise);
}

void FeedBackMdt::listenToInput() {
    _listenerMgr.on(input(), rt::events::CHANGE, [this] {
        if (!input()->hasFocus()) return;
        _view->getItem("contentError")->setVisible(false);
        _view->getItem<rt::TextField>("txt_num")->setText(
            QString("%1/%2").arg(input()->text().size()).arg(input()->editor()->maxChars));
    });
    _listenerMgr.on(input(), "focusOut", [this] {
        // The test keeps a second loss of focus from adding another tab.
        if (!input()->text().startsWith('\t')) input()->setText('\t' + input()->text());
    });
}

void FeedBackMdt::send() {
    playClickSnd();
    // Trimming also strips the tab added on focusOut, so that tab alone counts as blank.
    const bool isBlank = input()->text().trimmed().isEmpty();
    _view->getItem("contentError")->setVisible(isBlank);
    if (isBlank) return;

    // Only the closing is bound to _entry; the count and the waiting panel do not need this popup.
    const auto sent = [close = _entry.bind([this] { onClose(); })](const rt::Value&) {
        UMAnalyticsRunner::count(UMConst::KEY_FEEDBACK_DONE);
        Panels::closeWaiting();
        close();
    };
    // Uses this for the logger, so it is bound to _life as a whole when passed on.
    const auto failed = [this](const KidoraErrorEvent::Ptr& failure) {
        Panels::closeWaiting();
        logger().debug("send feedback fail: " + (failure ? failure->toString() : "null"));
        Panels::tellFailure(failure, MSG_SEND_FAIL);
    };
    const CustomerFeedbackVo feedback{facade().proxy<DBProxy>()->currentUserPassportId(),
                                      input()->text()};
    Panels::showWaiting();
    facade().proxy<ServiceProxy>()->sendCustomerFeedback(feedback.toValue(), sent,
                                                         _life.bind(failed));
}
