/*
 * Fills a result panel from the server's report and turns its buttons into choices. initData()
 * comes first: it notes whether the report is a guest's and whether the package is subjective,
 * then shows either a completion bar or rewards with animated stars. updateForRa() builds on both
 * notes when it adds the failed words and picks stars or score. Parts are looked up by name, and
 * moves are relative to where a part lies at that moment.
 */
#include "praxo/common/view/ReportPanel.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/bars/SUIconBar.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "clientlib/subapp/SubAppMessageConstant.h"

#include <cmath>

namespace praxo {

namespace {

constexpr double STARS_TIME = 1.5;  // seconds
constexpr double TEENS_BUTTON_DROP = 20;
constexpr double GUEST_BUTTON_LIFT = 80;
constexpr double GUEST_WORDS_LIFT = 60;
constexpr struct {
    double width = 300, height = 50, size = 30;
    quint32 color = 0x666666;
} CAPTION;

/// The recogniser's words are in lower case, but "I" never is.
QString withCapitalI(const QString& word) {
    // The apostrophe keeps words such as "in" out: "i'm" becomes "I" plus "'m", while "in" comes
    // back unchanged.
    const bool isI = word == "i" || word.startsWith("i'");
    return isI ? "I" + word.mid(1).toLower() : word;
}

/// Moves the field so that its text lies in the middle of the other view.
void centreText(rt::TextField& field, const rt::DisplayObject& over) {
    // The bounds are those of the text, not of the field, so the text's own offset has to come off
    // again. Over a view at 100 that is 400 wide, a text 200 wide with offset 2 puts the field at
    // 100 + 100 - 2 = 198. Both x values are used as they are, so field and view must share a
    // parent.
    const QRectF text = field.textBounds();
    field.setX(std::floor(over.x() + (over.width() - text.width()) / 2 - text.x()));
}

}  // namespace

void ReportPanel::onCreateComplete() {
    closeOn("btnComplete", CHOICE_LIST);
    closeOn("btnLogin", CHOICE_LOGIN);
    // Unlike the other two buttons this one does not close the panel at once; the platform is
    // asked first.
    if (const auto button = getItem("btnReg"))
        button->on(rt::events::TRIGGERED, _life, [this] { askParentsToRegister(); });
}

void ReportPanel::initData(const rt::Value& report, bool isSubjective, bool isTeens) {
    // Returns before the two flags are set, so a later updateForRa() works with their former
    // values, at first false.
    if (report.isNone()) return;
    _isSubjective = isSubjective;
    _isGuest = report["isGuest"].toFlag();
    setShown({"scoreBg", "scoreTxt"}, false);
    setShown({"completeProgress", "progressTxt"}, isSubjective);
    if (isSubjective) return showCompletion(report["package_finish_rate"], isTeens);
    showRewards(report);
    // A report with a course id is shown by the package's average, one without by its own correct
    // rate. Both are read as percentages.
    showResult(report[report["course_id"].toFlag() ? "package_avg_score" : "correct_rate"]);
}

void ReportPanel::showCompletion(const rt::Value& percent, bool isTeens) {
    setShown({"fg", "txtExp", "txtGold", "txtNoReward", "btnReg", "btnLogin", "starBar"}, false);
    if (isTeens) moveDown({"btnComplete"}, TEENS_BUTTON_DROP);
    // The star bar has just been hidden, but its y still marks the height at which the caption
    // goes.
    addChild(shellui::UIHelper::generateText(
        CAPTION.width, CAPTION.height, "完成进度", "Arial", CAPTION.size, CAPTION.color, false,
        (width() - CAPTION.width) / 2, getItem("starBar")->y()));
    const auto bar = getItem<shellui::SUMaskProgressBar>("completeProgress");
    bar->setRatio(percent.toNumber() / 100);
    setText("progressTxt", rt::Value(percent.toNumber()).toText() + "%");
    // Added after the caption, bar first and figure second, so that the figure lies over the bar.
    addChild(bar);
    addChild(getItem("progressTxt"));
}

void ReportPanel::showRewards(const rt::Value& report) {
    setShown({"fg", "txtExp", "txtGold"}, !_isGuest);
    setShown({"btnReg", "btnLogin", "txtNoReward"}, _isGuest);
    setText("txtNoReward", "只有注册或登录才能获得金贝和智慧值");
    setText("txtExp", QString::number(report["experience"].toInt()));
    setText("txtGold", QString::number(report["gold"].toInt()));
    // Negative, so the button goes up by 80 to stand clear of its place in the skin.
    if (_isGuest) moveDown({"btnComplete"}, -GUEST_BUTTON_LIFT);
}

void ReportPanel::showResult(const rt::Value& percent) {
    setText("scoreTxt", rt::Value(percent.toNumber()).toText());
    const auto stars = getItem<shellui::SUIconBar>("starBar");
    // The bar takes a ratio: 85 percent becomes 0.85.
    stars->setRatio(percent.toNumber() / 100);
    // Locked before the animation begins, so that the callback's unlocking comes last. Until the
    // stars are done no button of the panel can be pressed.
    setTouchable(false);
    stars->animationShow(STARS_TIME, _life.bind([this] { setTouchable(true); }));
}

void ReportPanel::updateForRa(const QStringList& failedWords, const QString& panelStyle) {
    showFailedWords(failedWords);
    const auto button = getItem("btnComplete");
    button->setX((width() - button->width()) / 2);
    // Uses the guest flag from initData(), hence the order of the two calls.
    if (_isGuest) moveDown({"dottedLine", "raTitleTxt", "raWrongWordTxt"}, -GUEST_WORDS_LIFT);
    // Stars and score would lie over the completion of a subjective package.
    if (_isSubjective) return;
    // Just one of the two displays remains: "score" shows the number that showResult() has already
    // written, and every other style, an empty one too, shows the stars.
    setShown({"scoreBg", "scoreTxt"}, panelStyle == "score");
    setShown({"starBar"}, panelStyle != "score");
}

void ReportPanel::showFailedWords(const QStringList& words) {
    if (const auto title = getItem<rt::TextField>("raTitleTxt")) {
        title->setText(words.isEmpty() ? "well done~" : "下面的单词还要加强练习哦:");
        centreText(*title, *getItem("raBg"));
    }
    const auto list = getItem<rt::TextField>("raWrongWordTxt");
    if (!list) return;
    QString text = list->text();
    for (const QString& word : words)
        text += withCapitalI(word) + "  ";
    list->setText(text);
    // Must follow setText(), since the position comes from the width of the finished text.
    centreText(*list, *getItem("dottedLine"));
}

void ReportPanel::askParentsToRegister() {
    // Without a platform there is nobody to ask, and the panel stays open.
    if (!platform) return;
    platform->message2platform(LearningMessageConst::A2P_LEARN_SHOW_PARENT_CONFIRM, {},
                               _life.bind([this](const rt::Value& mayGoOn) {
                                   // A refusal leaves the panel open, so another button can still
                                   // be chosen.
                                   if (mayGoOn.toFlag()) close(CHOICE_REG);
                               }));
}

// Adds to the present y, so repeated calls add up; a negative distance lifts. Names that the skin
// lacks are passed over.
void ReportPanel::moveDown(std::initializer_list<const char*> parts, double distance) {
    for (const char* name : parts)
        if (const auto part = getItem(name)) part->setY(part->y() + distance);
}

}  // namespace praxo
