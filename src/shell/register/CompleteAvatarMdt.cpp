/*
 * Lets a newcomer choose a character and a nickname while a login is under way. A change in either
 * one checks again whether the button may be used. The button starts a chain: the nickname is
 * verified, name and type go to the service, and the avatar that comes back is passed to
 * LoginProxy once the popup is closed. A refusal or failure on the way ends the waiting and keeps
 * the popup open for another try.
 */
#include "shell/register/CompleteAvatarMdt.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/UIHelper.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/AnswerReader.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/guidance/GuidanceProxy.h"

using shellui::UIHelper;

namespace {

constexpr AvatarRow::Places LUMO_POS_ARR = {
    .centres = {100, 250, 400, 550, 700}, .waiting = {280, 0.5}, .chosen = {330, 0.8}};
constexpr double typingY = 0;  // the field stays above the keyboard, the title on the screen
constexpr double restingY = 90;

}  // namespace

CompleteAvatarMdt::CompleteAvatarMdt()
    : UIBaseMdt(NAME, {.isPopup = true, .isPermanentLifecycle = false}, uiCfgUrl,
                "completeAvatar") {}

QStringList CompleteAvatarMdt::listNotificationInterests() const {
    return {DBProxy::USER_UPDATED, NotificationName::REMOVE_COMMONPOPS};
}

void CompleteAvatarMdt::handleNotification(const rt::Notification& notification) {
    const bool isRemoved = notification.name == NotificationName::REMOVE_COMMONPOPS;
    // An updated user closes the popup only if no login is under way any more; REMOVE_COMMONPOPS
    // closes it in either case.
    if (isRemoved || !facade().proxy<LoginProxy>()->isSigningIn()) onClose();
}

void CompleteAvatarMdt::onRegister() {
    _popUpViewCfg = std::make_shared<PopUpViewConfig>();
    _popUpViewCfg->needTween = false;
    showComponent();
}

void CompleteAvatarMdt::initViewComponent() {
    const auto changed = [this] { checkButtonEnable(); };
    _avatars = std::make_unique<AvatarRow>(_view->getItem<shellui::SUContainer>("movie_box"),
                                           LUMO_POS_ARR, changed);
    _nickname = std::make_unique<NicknameField>(*_view, changed);
    const auto footer = _view->getItem<rt::TextField>("footer");
    // The phone number is added to the text that the view came with, so this may run only once for
    // each view.
    footer->setText(footer->text() + facade().proxy<EnvProxy>()->customerServicePhone());
    _listenerMgr.on(_view->getItem("okBtn"), rt::events::TRIGGERED, [this] { confirm(); });
    listenToFocus();
    // Has to follow the creation of both _avatars and _nickname, which it reads. With no character
    // chosen yet, the button starts out unusable.
    checkButtonEnable();
}

void CompleteAvatarMdt::disposeViewsAndData() {
    // Answers from the service are bound to _entry, so it restarts first; a late one then finds no
    // way to the parts that are released below.
    _entry.restart();
    _waiting.end();
    _nickname.reset();
    _avatars.reset();
    UIBaseMdt::disposeViewsAndData();
}

void CompleteAvatarMdt::listenToFocus() {
    _listenerMgr.on(_nickname->input(), "focusIn", [this] { moveTo(typingY); });
    _listenerMgr.on(_nickname->input(), "focusOut", [this] { moveTo(restingY); });
    _listenerMgr.on(_view, rt::events::TOUCH, [this](const rt::TouchEvent& event) {
        _isTouched = !event.touch(*_view, rt::TouchPhase::Ended) &&
                     !event.touch(*_view, rt::TouchPhase::Cancelled);
        // Carries out a move that was put off during the touch. While the touch still lasts,
        // moveTo merely stores the same value again.
        if (_nextY) moveTo(*_nextY);
    });
}

/// The touch that takes the focus away may be one on the button, which must not run from it.
void CompleteAvatarMdt::moveTo(double y) {
    // Only the latest target is kept. If focusOut comes during a touch, 90 is stored and the view
    // stays; when the touch ends, the view goes to 90 and _nextY becomes empty. If the focus
    // returns before that, 0 replaces the 90.
    _nextY = y;
    if (!_isTouched) _view->setY(*std::exchange(_nextY, {}));
}

void CompleteAvatarMdt::checkButtonEnable() {
    const bool isComplete = _avatars->type() && _nickname->isGood();
    shellui::setUsable(_view->getItem("okBtn"), isComplete);
}

void CompleteAvatarMdt::confirm() {
    // After a refusal the button stays off until the name or the character changes, which runs
    // checkButtonEnable again.
    const auto refused = [this] {
        _waiting.end();
        UIHelper::btnDisable(_view->getItem("okBtn").get());
    };
    // Once another login has failed, the server takes this for the former pupil's character.
    if (!facade().proxy<LoginProxy>()->isSigningIn()) return onClose();
    _waiting.begin();
    _nickname->verify({std::bind_front(&CompleteAvatarMdt::initAvatar, this), refused,
                       std::bind_front(&CompleteAvatarMdt::failed, this)});
}

void CompleteAvatarMdt::initAvatar(const QString& name) {
    // Uses the name handed on by the verification and does not read the field again.
    facade().proxy<ServiceProxy>()->getInitAvatar(
        name, _avatars->type(), _entry.bind(std::bind_front(&CompleteAvatarMdt::avatarSet, this)),
        _entry.bind(std::bind_front(&CompleteAvatarMdt::failed, this)));
}

void CompleteAvatarMdt::avatarSet(const rt::Value& answer) {
    const auto avatar = answer["avatar"].as<User>();
    // An answer without an avatar counts as a failure, and this is settled before anything is
    // closed or passed on.
    if (!avatar) return failed(std::make_shared<KidoraErrorEvent>("no avatar"));
    const auto login = facade().proxy<LoginProxy>();
    // Must come before onClose, because disposeViewsAndData ends _waiting while the login still
    // has work to do.
    if (login->isSigningIn()) _waiting.handOver();
    facade().proxy<GuidanceProxy>()->setNewGuidanceUserStatus(avatar->passportId);
    // From here on only the locals login and avatar are used, since closing may already have
    // disposed of the members.
    onClose();
    login->registerInitAvatarHandler(avatar);
}

void CompleteAvatarMdt::failed(const KidoraErrorEvent::Ptr& failure) {
    // The button is left as it was, so after a failed request the same name and character can be
    // sent again.
    _waiting.end();
    Panels::tellNewcomer(failure, WEB_FAIL_MSG);
}
