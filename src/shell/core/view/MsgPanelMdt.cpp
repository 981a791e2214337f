/*
 * Shows message requests one at a time in a single panel that is rearranged for each. A request
 * enters the queue, becomes _msgVo when its turn comes, and has its parts, texts and buttons laid
 * out by the look of its type. A tap runs the callback chosen from _msgVo and then closes the
 * panel, which brings up the next request. While _msgVo is set the panel counts as taken, and new
 * requests wait.
 */
#include "shell/core/view/MsgPanelMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/pictures/SUSMovieClip.h"
#include "clientlib/shellui/texts/SUSTextField.h"
#include "keyboard/VirtualKeyBoard.h"
#include "runtime/base/Error.h"
#include "runtime/display/LastTap.h"
#include "shell/constant/UMConst.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

#include <cmath>
#include <map>

using rt::Value;
using shellui::UIHelper;

namespace {

/// Narrows the box where that costs no line, so that no word stands alone below a full one.
void evenOutLines(rt::TextField& text) {
    // Both values are needed: a narrower box may add a line, or keep the height by choosing a
    // smaller font.
    const auto measure = [&] {
        return std::pair(text.textBounds().height(), text.fittedFontSize());
    };
    const auto wide = measure();
    const double width = text.width();
    // A box of 450 is tried at 300. If height or font size differs there, the old width comes
    // back.
    text.setWidth(std::floor(width * 2 / 3));
    if (measure() != wide) text.setWidth(width);
}

}  // namespace

/// What differs between the types of panels. Without a place of its own the text is where the
/// layout has it.
struct MsgPanelMdt::Look {
    QStringList parts;
    QSizeF size = {474, 292};
    // The inset from the layout still goes off on both sides.
    double textWidth = 450;
    std::optional<double> textY = {};
    double textShift = 0;  // down from the layout's place
    std::optional<double> textHeight = {};
    // Also the lower limit for the text, even in panels that do not show this button.
    double confirmY = 220;
    bool hasOkInMiddle = false;
    bool hasTitle = false;
    bool offersClose = false;  // when the request wants it
};

// Returns null for an unknown type. The map is built once and not changed, so the pointers stay
// valid. Fields that a row leaves out keep the defaults of Look: the yes-no panel is 474 by 292
// with its text at 80.
const MsgPanelMdt::Look* MsgPanelMdt::lookOf(const QString& messageType) {
    static const std::map<QString, Look> looks = {
        {MessageVo::MSG_TYPE_CONFIRM,
         {.parts = {"wanu", "confirmBtn"}, .size = {390, 205}, .textWidth = 365, .confirmY = 145}},
        {MessageVo::MSG_TYPE_BIG_COMFORM, {.parts = {"umo", "confirmBtn"}, .textY = 80}},
        {MessageVo::MSG_TYPE_YES_NO, {.parts = {"umo", "okBtn", "noBtn"}, .textY = 80}},
        {MessageVo::MSG_TYPE_GUEST_MSG_NOLOGIN,
         {.parts = {"umo", "btnClose", "guestVora"},
          .textWidth = 365,
          .textShift = 15,
          .hasTitle = true}},
        {MessageVo::MSG_TYPE_NO_USE_WIFI,
         {.parts = {"umo", "useWifi", "okBtn", "noBtn"}, .hasTitle = true}},
        {MessageVo::MSG_TYPE_JOIN_CLASS_INVITE,
         {.parts = {"umo", "okBtn", "btnNotJoin"},
          .textHeight = 180,
          .hasOkInMiddle = true,
          .hasTitle = true,
          .offersClose = true}},
    };
    const auto found = looks.find(messageType);
    return found == looks.end() ? nullptr : &found->second;
}

MsgPanelMdt::MsgPanelMdt()
    : UIBaseMdt(NAME,
                {.moduleNeedPreload = true,
                 .assetCachable = true,
                 .isPopup = true,
                 .showLoading = false,
                 .disposeViewAndDataOnClose = false},
                uiCfgUrl, "msgUI") {
    _popUpViewCfg = std::make_shared<PopUpViewConfig>();
    _popUpViewCfg->sortKey = NotificationName::PRIORITY_HIGH;
    // refreshComponent() works out the position itself from the size of the look.
    _popUpViewCfg->isCenter = false;
}

QStringList MsgPanelMdt::listNotificationInterests() const {
    return {NotificationName::SHOW_MSG_PANEL,       NotificationName::SHOW_WARN_MSG_PANEL,
            NotificationName::SHOW_ERROR_MSG_PANEL, NotificationName::CLOSE_MSG_PANEL,
            NotificationName::CLOSE_ALL_MSG_PANEL,  NotificationName::REMOVE_COMMONPOPS};
}

void MsgPanelMdt::handleNotification(const rt::Notification& notification) {
    const QString& name = notification.name;
    const bool closesAll = name == NotificationName::CLOSE_ALL_MSG_PANEL ||
                           name == NotificationName::REMOVE_COMMONPOPS;
    if (closesAll) return closeAll();

    auto request = notification.body.as<MessageVo>();
    // A body of another kind is replaced by a blank request. For a close notification it matches
    // nothing, so the panel stays.
    if (!request) request = std::make_shared<MessageVo>();
    request->otherInfo = notification.type;
    if (name == NotificationName::CLOSE_MSG_PANEL) {
        // Compares the object, not its content: the sender must pass the same request that it had
        // shown. One that still waits in the queue is not withdrawn.
        if (request == _msgVo) onClose();
        return;
    }
    if (name == NotificationName::SHOW_WARN_MSG_PANEL) request->isWarnMsg = true;
    if (name == NotificationName::SHOW_ERROR_MSG_PANEL) request->isErrorMsg = true;
    enqueue(request);
}

void MsgPanelMdt::enqueue(const MessageVo::Ptr& request) {
    // Checked before the request is queued, so that refreshComponent() can rely on finding a look.
    if (!lookOf(request->messageType)) throw rt::ArgumentError("wrong msg type!");
    _msgList.push_back(request);
    if (!_msgVo) showComponent();
}

void MsgPanelMdt::showComponent() {
    if (_msgList.empty()) return;
    _msgVo = _msgList.front();
    _msgList.pop_front();
    UIBaseMdt::showComponent();
}

void MsgPanelMdt::onClose() {
    if (!_msgVo || _isClosing) return;
    // Keeps a callback that asks for closing from entering here again. _msgVo stays set until the
    // callback is done, so a request made in it joins the queue. If A closes while B waits and its
    // callback asks for C, B is shown next and then C.
    _isClosing = true;
    if (_msgVo->isErrorMsg) ErrorMsgStatus::error_msg_is_popup = false;
    if (const auto callback = _msgVo->getOtherFun(MessageVo::FUN_KEY_PANEL_CLOSE))
        rt::deliver([&] { callback({}); });
    _isClosing = false;
    _msgVo = nullptr;
    if (_msgList.empty()) return UIBaseMdt::onClose();
    // With more to show, the panel only leaves the stage and comes back with the next request,
    // without the full close of the base class.
    sendToRemoveFromStage();
    showComponent();
}

void MsgPanelMdt::closeAll() {
    // The queue is emptied first, so that onClose() does not bring up the next request. The one on
    // display goes to the front, and the callbacks run in the order in which the requests came.
    std::deque<MessageVo::Ptr> unanswered = std::exchange(_msgList, {});
    if (_msgVo) unanswered.push_front(_msgVo);
    onClose();
    for (const MessageVo::Ptr& request : unanswered)
        if (const auto callback = request->getOtherFun(MessageVo::FUN_KEY_UNANSWERED))
            rt::deliver([&] { callback({}); });
}

// Connects the buttons to rules, not to callbacks: each rule looks into the request that is on
// display when the tap comes, so one connection serves all requests.
void MsgPanelMdt::initViewComponent() {
    const auto conform = [](const MessageVo& request) {
        return Answer{request.conformCallback, request.callBackArg};
    };
    const auto cancel = [](const MessageVo& request) {
        return Answer{request.cancelCallBack, request.callBackArg};
    };
    const auto other = [](const QString& key) {
        return [key](const MessageVo& request) { return Answer{request.getOtherFun(key), {}}; };
    };
    answerWith(part("confirmBtn"), conform);
    answerWith(part("okBtn"), conform);
    answerWith(part("noBtn"), cancel);
    answerWith(part("btnClose"), other(MessageVo::FUN_KEY_BTN_CLOSE));
    answerWith(part("btnNotJoin"), other(MessageVo::FUN_KEY_NOT_JOIN));
    answerWith(part("btnLoginBlue", "guestVora"), other(MessageVo::FUN_KEY_BTN_LOGIN_BLUE));
    answerWith(part("btnRegister", "guestVora"), other(MessageVo::FUN_KEY_BTN_REGISTER));
    _listenerMgr.on(part("btnCheckBox", "useWifi"), rt::events::TRIGGERED,
                    [this] { toggleCheckBox(); });

    // Where the layout gives no value, the default of the field stays. The values must be read
    // before refreshComponent(), which places the text and the OK button by them.
    _okBtnBaseX = Value(_view->getPayload("okBtn_base_x")).toNumber(_okBtnBaseX);
    _textBaseY = Value(_view->getPayload("text_base_y")).toNumber(_textBaseY);
    _textBaseH = Value(_view->getPayload("text_base_h")).toNumber(_textBaseH);
    refreshComponent();
}

void MsgPanelMdt::answerWith(const rt::DisplayObject::Ptr& button, const Choice& choose) {
    _listenerMgr.on(button, rt::events::TRIGGERED, [this, choose] {
        if (_msgVo) answer(choose(*_msgVo));
    });
}

void MsgPanelMdt::answer(const Answer& answer) {
    // Holding a share keeps the request alive during the callback, so the comparison below cannot
    // meet a new request at the same address.
    const MessageVo::Ptr answered = _msgVo;
    if (answer.callback) rt::deliver([&] { answer.callback(answer.argument); });
    // The callback may have closed it, and another one is shown that nobody has read.
    if (answered == _msgVo) onClose();
}

void MsgPanelMdt::toggleCheckBox() {
    rt::LastTap::current().changeMeaning();
    const auto box = part<rt::MovieClip>("checkBox", "useWifi");
    // Switches between frames 0 and 1; the callback receives the new frame.
    box->setCurrentFrame(1 - box->currentFrame());
    const auto callback =
        _msgVo ? _msgVo->getOtherFun(MessageVo::FUN_KEY_CHECKBOX_CHANGED) : MessageVo::Callback();
    if (callback) callback(box->currentFrame());
}

void MsgPanelMdt::refreshComponent() {
    logRequest();
    keyboard::VirtualKeyBoard::getInstance().hideDuring(_entry.token());
    if (_msgVo->isErrorMsg) ErrorMsgStatus::error_msg_is_popup = true;
    const Look& look = *lookOf(_msgVo->messageType);
    showParts(look);
    placeTexts(look);
    placeButtons(look);
    // Rounded down to whole units. A panel of 474 by 292 on a screen of 1024 by 768 lands at 275,
    // 238.
    _view->setPosition(std::floor((UIHelper::screenWidth - look.size.width()) / 2),
                       std::floor((UIHelper::screenHeight - look.size.height()) / 2));
    _popUpViewCfg->needTween = _msgVo->needTween;
}

void MsgPanelMdt::logRequest() const {
    const auto log = facade().proxy<LogStashProxy>();
    if (!log) return;
    // A request marked both as error and as warning is logged as an error.
    const QString& kind = _msgVo->isErrorMsg  ? UMConst::KEY_ERROR_MSG_PANEL
                          : _msgVo->isWarnMsg ? UMConst::KEY_WARN_MSG_PANEL
                                              : UMConst::KEY_OTHER_MSG_PANEL;
    log->logInfo("show_msg_panel", Value::object({{"event_type", kind},
                                                  {"event_data", _msgVo->infoBody},
                                                  {"msg_style", _msgVo->messageType},
                                                  {"msg_info", _msgVo->otherInfo}}));
}

void MsgPanelMdt::showParts(const Look& look) {
    // The panel still has the parts of the request before. This list must name each part that a
    // look can show, or a button could stay behind in the next panel.
    for (const char* name : {"umo", "wanu", "useWifi", "guestVora", "okBtn", "noBtn", "confirmBtn",
                             "btnClose", "btnNotJoin"})
        hideAndRemove(part(name));
    for (const QString& name : look.parts)
        showAndAdd(part(name));
    if (look.offersClose && _msgVo->showCloseBtn) showAndAdd(part("btnClose"));
    // Each request starts with the first frame of the box, whatever was chosen in the last one.
    part<rt::MovieClip>("checkBox", "useWifi")->setCurrentFrame(0);

    const auto background = part("bg");
    background->setWidth(look.size.width());
    background->setHeight(look.size.height());
}

void MsgPanelMdt::placeTexts(const Look& look) {
    const auto text = part<rt::TextField>("text");
    const double width = look.textWidth - 2 * Value(_view->getPayload("text_inset")).toNumber();
    text->setWidth(width);
    text->setHeight(look.textHeight.value_or(_textBaseH));
    text->setY(look.textY.value_or(_textBaseY + look.textShift));
    // Some texts begin with blanks that would push them out of the middle.
    text->setText(_msgVo->infoBody.trimmed());
    // Measured from the top of the text, as its bounds are. For the class invitation with the
    // default base of 45 it is 220 - 45 = 175, so a text that reaches lower has its box cut from
    // 180 to 175.
    const double roomAboveButtons = look.confirmY - text->y();
    if (text->textBounds().bottom() > roomAboveButtons) text->setHeight(roomAboveButtons);
    // Needs the final height, since it compares font sizes, and must come before the text is
    // centred, since it may change the width. In a panel of 474 a box of 450 starts at 12, and one
    // narrowed to 300 at 87.
    evenOutLines(*text);
    text->setX(std::floor((look.size.width() - text->width()) / 2));
    part<rt::TextField>("msgTitle")->setText(look.hasTitle ? _msgVo->infoTitle : "");
}

void MsgPanelMdt::placeButtons(const Look& look) {
    const auto centered = [&](const rt::DisplayObject& button) {
        return (look.size.width() - button.width()) / 2;
    };
    const auto confirm = part("confirmBtn");
    confirm->setPosition(centered(*confirm), look.confirmY);
    part("btnClose")->setPosition(430, 5);
    const auto login = part("btnLoginBlue", "guestVora");
    // The button's position counts from its group, so the group's own x is taken off to centre it
    // in the panel.
    login->setPosition(centered(*login) - part("guestVora")->x(), 20);
    part("btnRegister", "guestVora")->setPosition(311, 35);

    const auto ok = part("okBtn");
    // Set for each request, because a panel with the button in the middle may have come before.
    ok->setX(look.hasOkInMiddle ? std::floor(centered(*ok)) : _okBtnBaseX);
}
