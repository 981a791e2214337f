/*
 * Runs the widgets of the registration's pages. The password page judges itself at each change,
 * when it is cleared and again before a commit, each time through checkPasswordSuccess(), which
 * sets marks and button together.
 */
#include "shell/register/StepViews.h"

#include "clientlib/shellui/Controls.h"
#include "runtime/controls/Scroller.h"
#include "runtime/controls/TextInput.h"
#include "runtime/text/TextField.h"

namespace {

constexpr QPointF codePicturePlace(640, 461);
constexpr double narrowestCodePicture = 20;
constexpr const char* passwordInputs[] = {"password0", "password1", "identify_code"};

}  // namespace

void SelectAvatarView::onCreateComplete() {
    const auto tick = getItem("signin_right");
    const QPointF middle = getItem("auto_signin_box")->getBounds().center();
    // Centres the tick on its box: with the middle at 100 and a tick 30 wide, x becomes 85.
    tick->setPosition(middle.x() - tick->width() / 2, middle.y() - tick->height() / 2);
}

void SetPasswordView::onCreateComplete() {
    for (const char* input : passwordInputs)
        getItem(input)->on(rt::events::CHANGE, _life, [this] { checkPasswordSuccess(); });
}

QString SetPasswordView::textOf(const QString& input) const {
    return getItem<rt::TextInput>(input)->text();
}

void SetPasswordView::clear() {
    for (const char* input : passwordInputs)
        getItem<rt::TextInput>(input)->setText("");
    // Brings the marks and the button in line with the emptied inputs.
    checkPasswordSuccess();
}

// Shortness goes before difference. After "abcde", a second "abc" gets the note on length, while
// "abcdx" gets the message that the two differ. An empty field is not good but gets no mark. Field
// 0 is compared with itself, so it cannot differ.
bool SetPasswordView::checkPassword(int field) {
    const QString number = QString::number(field), text = textOf("password" + number);
    const bool isShort = text.size() < PASSWORD_LENGTH_MIN;
    const bool differs = !isShort && text != password();
    const bool isGood = !isShort && !differs;
    show("note_str" + number, isShort && !text.isEmpty());
    show("wrong_symbol" + number, !isGood && !text.isEmpty());
    show("right_symbol" + number, isGood);
    show("wrong_str", differs);
    return isGood;
}

bool SetPasswordView::checkPasswordSuccess() {
    // Both fields are checked before the results are joined, so the second gets its marks even if
    // the first is bad. Both calls set wrong_str, and the second must come last to decide it.
    const bool isFirstGood = checkPassword(0);
    const bool isSecondGood = checkPassword(1);
    const bool isCodeWhole = code().size() == CODE_LENGTH;
    show("note_id", !isCodeWhole && !code().isEmpty());
    const bool isValid = isFirstGood && isSecondGood && isCodeWhole;
    shellui::setUsable(getItem("nextBtn"), isValid);
    return isValid;
}

bool SetPasswordView::hasCodePicture() const {
    // A picture of 20 or less in width counts as none, so gotoStat() fetches another.
    return _codePicture && _codePicture->width() > narrowestCodePicture;
}

void SetPasswordView::setCodePicture(const QImage& picture) {
    if (_codePicture) _codePicture->removeFromParent(true);
    _codePicture = std::make_shared<rt::Image>(rt::Texture::fromImage(picture));
    _codePicture->setName("codePicture");
    _codePicture->setPosition(codePicturePlace);
    addChild(_codePicture);
}

void GetAccountView::showAccount(const QString& passportId, const QString& password) {
    const auto account = getItem<rt::TextField>("account");
    const auto secret = getItem<rt::TextField>("password");
    account->setText(passportId);
    secret->setText(password);
    // The reminder follows the longer text: with the account at x 300 and right edges of 80 and
    // 120, it stands at 420.
    const double right = std::max(account->textBounds().right(), secret->textBounds().right());
    getItem("reminder")->setX(std::round(account->x() + right));
}

void BuddyRuleView::setShown(bool isShown) {
    setVisible(isShown);
    if (isShown) getItem<rt::Scroller>("rules")->scrollTo(0, 0);
}
