/*
 * Runs a panel for typing an account and a password, working on the named children of a single
 * view. draw resets it for pupils or for parents. prefill has to follow draw, which empties the
 * field, and lays a known number over that field as a label. The first focus turns the label into
 * text that can be edited, and until then account() answers from the stored number. Keyboard
 * events slide the whole view up and down after a short delay.
 */
#include "shell/login/LoginPanel.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/controls/Toggle.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Steps.h"

using shellui::UIHelper;

namespace {

const QString TITLE_STUDENT_LOGIN = "学生登录";
const QString TITLE_PARENT_LOGIN = "家长登录";
const QString PROMOT_STUDENT = "VantuID/手机号";
const QString PROMOT_ZEL = "Vantu家长账号";

constexpr qint64 liftDelay = 300;    // ms, for the focus to go from one field to the other
constexpr double liftTime = 0.2;     // s
constexpr double liftHeight = 0.13;  // of the screen

constexpr double zoomTime = 0.3;  // s
constexpr double zoomedScale = 0.1;

}  // namespace

LoginPanel::LoginPanel(shellui::SUContainer::Ptr view, const QStringList& logos)
    : _view(std::move(view)),
      _pidInput(part<rt::TextInput>("pidInput")),
      _pwInput(part<rt::TextInput>("pwInput")) {
    // A suffix "X" becomes the part "logoX", which draw then shows and hides together with the
    // pupils' buttons.
    for (const QString& suffix : logos)
        _partsForPupils += "logo" + suffix;
    _pidInput->on("focusIn", _life, [this] { focusAccount(); });
    _pidInput->on("enter", _life, [this] { _pwInput->setFocus(); });
    _view->on("softKeyboardActivate", _life, [this] { softKeyboardMoved(true); });
    _view->on("softKeyboardDeactivate", _life, [this] { softKeyboardMoved(false); });
}

LoginPanel::~LoginPanel() {
    // The screen's juggler was given this tween too, so it could go on moving the view after the
    // panel has gone.
    if (_lift) _lift->stop();
}

void LoginPanel::draw(bool isForParents) {
    hideTipError();
    part<rt::TextField>("txtTitle")
        ->setText(isForParents ? TITLE_PARENT_LOGIN : TITLE_STUDENT_LOGIN);
    _pidInput->setPrompt(isForParents ? PROMOT_ZEL : PROMOT_STUDENT);
    _pidInput->setText("");
    _pwInput->setText("");
    for (const QString& name : _partsForPupils)
        part(name)->setVisible(!isForParents);
    for (const char* name : {"btnStudentLogin", "btnQQLogin", "btnWeiboLogin"})
        part(name)->setVisible(isForParents);
}

void LoginPanel::zoomPanelChangeType(const std::function<void()>& redraw) {
    // Moves the view by half of what it loses in size, so that it shrinks towards its middle. At
    // scale 0.1 the shift is 0.45: with a background 600 wide, x becomes 270 and the picture, now
    // 60 wide, has 270 free on either side. At scale 1 the shift is 0 and the view is back at its
    // origin.
    const auto pose = [bg = part("bg")](double scale) -> rt::Steps::Properties {
        const double shift = (1 - scale) / 2;
        return {{"x", shift * bg->width()},
                {"y", shift * bg->height()},
                {"scaleX", scale},
                {"scaleY", scale},
                {"alpha", scale}};
    };
    // Touches stay locked through both halves, so that no button is pressed while redraw changes
    // the parts. The last step releases them.
    _zooming = rt::TouchLock(_view);
    rt::Steps(_life)
        .tween(_view, zoomTime, pose(zoomedScale))
        .then(redraw)
        .tween(_view, zoomTime, pose(1))
        .then([this] { _zooming.release(); })
        .run();
}

void LoginPanel::prefill(const QString& pid) {
    _pid = pid.trimmed();
    // A number that is empty or only blanks leaves the flag false; the label is then hidden and
    // account() reads the field.
    _firstFocused = !_pid.isEmpty();
    const auto label = part<rt::TextField>("pidTxt");
    label->setVisible(_firstFocused);
    label->setText(_pid);
    // A blank keeps the prompt from showing under the label.
    if (_firstFocused) _pidInput->setText(" ");
}

/// The label gives way to a text that can be changed, from its end on.
void LoginPanel::focusAccount() {
    // The flag is cleared on the first focus, so a later one does not write _pid over what has
    // been typed since.
    if (std::exchange(_firstFocused, false)) {
        part("pidTxt")->setVisible(false);
        _pidInput->setText(_pid);
    }
    shellui::moveCaretToEnd(*_pidInput, _life);
}

QString LoginPanel::account() const {
    // Under the label the field holds just a blank, so its text would be the wrong answer.
    return _firstFocused ? _pid : _pidInput->text();
}

bool LoginPanel::recordPw() const {
    return part<rt::Check>("btnRecordPW")->isSelected();
}

void LoginPanel::setRecordPw(bool isRecorded) {
    part<rt::Check>("btnRecordPW")->setSelected(isRecorded);
}

void LoginPanel::showTipError(const QString& text) {
    const auto tip = part<rt::TextField>("tipError");
    tip->setText(text);
    // hideTipError takes the tip out of the view, so setting the text alone would not bring it
    // back.
    _view->addChild(tip);
}

void LoginPanel::hideTipError() {
    part("tipError")->removeFromParent();
}

void LoginPanel::softKeyboardMoved(bool isOpen) {
    // The keyboard covers them, or is about to.
    for (const char* name : {"btnRegister", "btnRetrieve", "btnParentLogin", "btnStudentLogin"})
        part(name)->setTouchable(!isOpen);
    // On a screen 800 high the view rises by floor(0.13 * 800) = 104, to y -104. It returns to 0
    // when the keyboard closes.
    tweenVantuLoginToPos(isOpen ? -std::floor(liftHeight * UIHelper::screenHeight) : 0);
}

void LoginPanel::tweenVantuLoginToPos(double y) {
    _view->setTouchable(false);
    // Only the last request within the delay moves the view. If the keyboard closes at 0 ms and
    // opens again at 100 ms, as when the focus changes fields, the way down is cancelled and the
    // rise starts at 400 ms.
    rt::clock().cancel(_liftTimer);
    _liftTimer = rt::clock().after(liftDelay, _life, [this, y] {
        if (_lift) _lift->stop();
        _lift = std::make_shared<rt::Tween>(_view, liftTime);
        _lift->animate("y", y);
        _lift->onComplete = _life.bind([this] { _view->setTouchable(true); });
        rt::Screen::current().juggler().add(_lift);
    });
}
