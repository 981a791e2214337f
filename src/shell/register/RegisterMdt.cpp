/*
 * Leads a newcomer through three steps: character and name, password and picture code, then the
 * new account number. gotoStat() makes each change of step and shows what belongs to it; the
 * server's answers call it, so a step opens once the one before has been accepted. The accepted
 * name, the account number and whether a guest is registering are kept between the steps, since
 * commit(), signIn() and goBack() depend on them. Requests of the page itself are bound to _entry,
 * which disposal restarts before it drops the widgets.
 */
#include "shell/register/RegisterMdt.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "runtime/base/Texts.h"
#include "runtime/display/LastTap.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/LoginType.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/service/AnswerReader.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/guidance/GuidanceProxy.h"
#include "shell/subapp/RunConst.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using shellui::UIHelper;
using Names = NotificationName;

namespace {

constexpr AvatarRow::Places LUMO_POS_ARR = {
    .centres = {150, 330, 510, 680, 860}, .waiting = {400, 0.6}, .chosen = {430, 1}};
constexpr QPointF LUMO_SUCCESS_POS(210, 492);

// By step
const QString stepPictures[] = {"select_avatar", "set_password", "get_vantu"};
const QString stepPages[] = {UMConst::PAGE_REG_LUMO, UMConst::PAGE_REG_PWD,
                             UMConst::PAGE_REG_FINISH};

// The server's reason for a mistyped picture code; commitFailed() tells it from other failures.
const QString REASON_WRONG_CODE = "invalid image token";

MdtSwitchContext::Ptr toLobby() {
    return MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY));
}

}  // namespace

RegisterMdt::RegisterMdt()
    : UIBaseMdt(NAME, {.isPermanentLifecycle = false, .backgournd = BackgroundDef::BG_EXERCISE},
                uiCfgUrl, "registerPage") {}

// ---- The view

void RegisterMdt::registerBuilder() {
    _factory->registerComponentBuilder<SelectAvatarView>("SelectAvatarView");
    _factory->registerComponentBuilder<SetPasswordView>("SetPasswordView");
    _factory->registerComponentBuilder<GetAccountView>("GetAccountView");
    _factory->registerComponentBuilder<BuddyRuleView>("BuddyRuleView");
    _factory->registerComponentBuilder<shellui::SUFScrollContainer>("SUFScrollContainer");
}

void RegisterMdt::initViewComponent() {
    _guestRegister = facade().proxy<DBProxy>()->isGuestCurrent();
    findPages();
    listenToButtons();
    gotoStat(STAT_AVATAR);
    // Its answer sets the cookie by which the server knows whose picture a code is from. One that
    // was fetched earlier is nobody's.
    const auto known = [this](const Value&) {
        // On the first step with no picture yet there is nothing to replace, and gotoStat() will
        // fetch one when the password step opens. If the pupil is there already, the picture is
        // fetched anew under the cookie.
        if (_state == STAT_PASSWORD || _passwordPage->hasCodePicture()) resetVerifyBox();
    };
    facade().proxy<ServiceProxy>()->getRegisterToken(
        _entry.bind(known), _entry.bind(std::bind_front(&RegisterMdt::requestFailed, this)));
}

void RegisterMdt::findPages() {
    _avatarPage = _view->getItem<SelectAvatarView>("page0");
    _passwordPage = _view->getItem<SetPasswordView>("page1");
    _accountPage = _view->getItem<GetAccountView>("page2");
    _rule = _view->getItem<BuddyRuleView>("rule");
    const auto changed = [this] { checkButtonEnable(); };
    _avatars = std::make_unique<AvatarRow>(_view->getItem<shellui::SUContainer>("movie_box"),
                                           LUMO_POS_ARR, changed);
    _nickname = std::make_unique<NicknameField>(*_avatarPage, changed);
    const auto footer = _view->getItem<rt::TextField>("footer");
    footer->setText(footer->text() + facade().proxy<EnvProxy>()->customerServicePhone());
}

void RegisterMdt::listenToButtons() {
    const auto onClick = [this](const rt::DisplayObject::Ptr& button, const Panels::Call& action) {
        _listenerMgr.on(button, rt::events::TRIGGERED, [this, action] {
            playClickSnd();
            action();
        });
    };
    onClick(_view->getItem("backBtn"), [this] { goBack(); });
    onClick(_avatarPage->getItem("auto_signin_box"), [this] {
        rt::LastTap::current().changeMeaning();
        _avatarPage->setRead(!_avatarPage->read());
        checkButtonEnable();
    });
    onClick(_avatarPage->getItem("ruleBtn"), [this] {
        // Opening the rules ticks the box as well. The next button is brought up to date when they
        // are closed, because that enters the first step again through gotoStat().
        _avatarPage->setRead(true);
        showBuddyRule(true);
    });
    onClick(_avatarPage->getItem("nextBtn"), [this] { verifyName(); });
    onClick(_passwordPage->getItem("lastBtn"), [this] { gotoStat(STAT_AVATAR); });
    onClick(_passwordPage->getItem("nextBtn"), [this] { commit(); });
    onClick(_accountPage->getItem("signinBtn"), [this] { signIn(); });
    // Entering the current step again brings back the page, its pictures and the characters that
    // showBuddyRule() hid.
    _listenerMgr.on(_rule->getItem("close_btn"), rt::events::TRIGGERED,
                    [this] { gotoStat(_state); });
    _listenerMgr.on(_passwordPage->getItem("identify_note"), rt::events::TRIGGERED,
                    [this] { resetVerifyBox(); });
}

// The step is stored first because showBuddyRule() reads it. That method also hides the
// characters, so they are shown after it. Both later steps start with empty inputs: a pupil who
// goes back to the names types her password again, and none is left in the inputs beside the
// finished account. A picture that has been loaded is kept.
void RegisterMdt::gotoStat(Step step) {
    _state = step;
    showBuddyRule(false);
    changeAnalyticsPage(stepPages[step]);
    if (step == STAT_AVATAR) {
        _avatars->showAll();
        return checkButtonEnable();
    }
    _avatars->showAlone(LUMO_SUCCESS_POS);
    _passwordPage->clear();
    if (step == STAT_PASSWORD && !_passwordPage->hasCodePicture()) resetVerifyBox();
}

// Without the rules, the current step has its page and coloured picture while the other two have
// their gray pictures. In STAT_PASSWORD that is page1, set_password, select_avatar_gray and
// get_vantu_gray. With the rules, all of these are hidden. The characters are hidden either way;
// gotoStat() brings them back.
void RegisterMdt::showBuddyRule(bool isShown) {
    _avatars->hide();
    _rule->setShown(isShown);
    for (const Step step : {STAT_AVATAR, STAT_PASSWORD, STAT_ACCOUNT}) {
        _view->getItem("page" + QString::number(step))->setVisible(!isShown && step == _state);
        _view->getItem(stepPictures[step])->setVisible(!isShown && step == _state);
        _view->getItem(stepPictures[step] + "_gray")->setVisible(!isShown && step != _state);
    }
}

// A null name stands for no page. The first call therefore sends just a begin, the null from
// onClose() just an end, and a change of step sends the end of the former page before the begin of
// the new one.
void RegisterMdt::changeAnalyticsPage(const QString& page) {
    const QString former = std::exchange(_lastPageName, page);
    if (!former.isNull())
        UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_END, former);
    if (!page.isNull())
        UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_BEGIN, page);
}

void RegisterMdt::onClose() {
    changeAnalyticsPage({});
    UIBaseMdt::onClose();
}

void RegisterMdt::disposeViewsAndData() {
    // Answers still under way must be cut off before the nickname and the characters go, since
    // their handlers use both.
    _entry.restart();
    _waiting.end();
    _nickname.reset();
    _avatars.reset();
    UIBaseMdt::disposeViewsAndData();
}

// ---- The steps

void RegisterMdt::checkButtonEnable() {
    // Runs after each change of the three conditions, so that the button follows them at once: a
    // chosen character, the ticked rules and a name without a local fault.
    const bool isComplete = _avatars->type() && _avatarPage->read() && _nickname->isGood();
    shellui::setUsable(_avatarPage->getItem("nextBtn"), isComplete);
}

// The name passes the local check before the button can be used; here the server decides. Each of
// the three outcomes has to end the waiting begun below.
void RegisterMdt::verifyName() {
    const auto accepted = [this](const QString& name) {
        _waiting.end();
        // commit() sends this name rather than the input's text, so the account gets exactly what
        // was accepted.
        _passportName = name;
        gotoStat(STAT_PASSWORD);
    };
    const auto refused = [this] {
        _waiting.end();
        // The refused name has no local fault, so checkButtonEnable() would leave the button
        // usable. It is disabled by hand and stays so until a change runs that check again.
        UIHelper::btnDisable(_avatarPage->getItem("nextBtn").get());
    };
    _waiting.begin();
    _nickname->verify({accepted, refused, [this](const KidoraErrorEvent::Ptr& failure) {
                           _waiting.end();
                           requestFailed(failure);
                       }});
}

void RegisterMdt::resetVerifyBox() {
    const auto arrived = [this](const Value& answer) {
        const auto bytes = answer.as<rt::Bytes>();
        const QImage picture = bytes ? QImage::fromData(bytes->data) : QImage();
        // An answer without bytes and bytes that are no image both end here as a null picture. The
        // pupil is told, and a picture shown earlier stays.
        if (picture.isNull()) return Panels::tell(WEB_FAIL_MSG, Panels::Kind::Error);
        _passwordPage->setCodePicture(picture);
    };
    facade().proxy<ServiceProxy>()->getRegisterCodeImage(
        _entry.bind(arrived), _entry.bind(std::bind_front(&RegisterMdt::requestFailed, this)));
}

void RegisterMdt::commit() {
    if (!_passwordPage->checkPasswordSuccess()) return;
    // Kept for the answer, because the account page shows this password after the inputs have been
    // cleared.
    const QString password = _passwordPage->password();
    const auto answered = [this, password](const Value& answer) {
        const Value passportId = answer["passport_id"];
        // An answer that came through but has no account number is treated as a failure, so that
        // the last step cannot open without one.
        if (!passportId.toFlag())
            return commitFailed(std::make_shared<KidoraErrorEvent>("no account number"));
        registered(passportId.toText(), password);
    };
    // A pupil who signed in over this page keeps her account as it is.
    _guestRegister = _guestRegister && facade().proxy<DBProxy>()->isGuestCurrent();
    // Both requests take the same arguments, so only the method is chosen here: one turns the
    // guest's account into a full one, the other makes a new account.
    const auto call =
        _guestRegister ? &ServiceProxy::registerByGuest : &ServiceProxy::getRegisterCommit;
    _waiting.begin();
    std::invoke(call, facade().proxy<ServiceProxy>(), _passportName, password, _avatars->type(),
                _passwordPage->code(), _entry.bind(answered),
                _entry.bind(std::bind_front(&RegisterMdt::commitFailed, this)));
}

void RegisterMdt::registered(const QString& passportId, const QString& password) {
    // From here on openLogin() can offer the new number.
    _idCode = passportId;
    facade().proxy<GuidanceProxy>()->setNewGuidanceUserStatus(passportId);
    facade().proxy<DBProxy>()->updateCurtGuestState(passportId, _passportName, _avatars->type());
    _accountPage->showAccount(passportId, password);
    gotoStat(STAT_ACCOUNT);
    _waiting.end();
}

void RegisterMdt::commitFailed(const KidoraErrorEvent::Ptr& failure) {
    _waiting.end();
    // A wrong code is marked beside its input and the pupil stays on the step; other failures are
    // told in a panel.
    if (failure->reason == REASON_WRONG_CODE) return _passwordPage->showWrongCode();
    requestFailed(failure);
}

void RegisterMdt::requestFailed(const KidoraErrorEvent::Ptr& failure) {
    Panels::tellNewcomer(failure, WEB_FAIL_MSG);
}

// ---- Leaving

void RegisterMdt::signIn() {
    sendNotification(Names::PAGE_ENTER, toLobby());
    // A guest who has registered goes on in the lobby without the login; others get it there with
    // their new number.
    if (!_guestRegister) openLogin();
}

// The flag in the payload goes before the question of the guest, so a guest who came from the
// exercises returns to their list and not to the lobby. Anybody else goes back a page and gets the
// login.
void RegisterMdt::goBack() {
    if (_payload[KEY_BACK_EXERCISE_LIST].toFlag()) {
        facade().proxy<ServiceProxy>()->dirtyUnitListData();
        const Value course = Value::object({{"id", facade().proxy<CourseProxy>()->curtCourseId()}});
        return sendNotification(
            Names::PAGE_ENTER,
            MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::EXERCISE_LIST), true,
                                            Value::list({course, RunMode::PR_EXERCISE}),
                                            MdtClass::named(ScreenName::LOBBY)));
    }
    if (_guestRegister) return sendNotification(Names::PAGE_ENTER, toLobby());
    sendNotification(Names::PAGE_BACK);
    openLogin();
}

void RegisterMdt::openLogin() {
    // The number is empty until registered() has run; a pupil who leaves earlier gets the login
    // without one.
    sendNotification(Names::LOGIN, rt::textOrNull(_idCode), LoginType::LOGIN_VANTU);
}
