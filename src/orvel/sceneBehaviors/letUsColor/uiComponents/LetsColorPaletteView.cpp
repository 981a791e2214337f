/*
 * Fills a palette from its question and tints pots by the name of a paint. setQuestionVo splits
 * the text of the paint: a plain one shows at once, while a formula keeps its result in
 * mFinalColor until showFinalColor is called.
 */
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LetsColorPaletteView.h"

#include "orvel/sceneBehaviors/common/colouring/ColorConst.h"
#include "runtime/base/Logger.h"

#include <QRegularExpression>

namespace orvel::letUsColor {
namespace {

const rt::Logger log("LetsColorBaseColorView");

}  // namespace

void LetsColorBaseColorView::showPaint(const QString& color) {
    // Zero counts as an unknown name. A blank name is not logged, since showPaint may be called
    // without one.
    if (const quint32 paint = ColorConst::getColorUintByName(color))
        setColor(paint);
    else if (!color.trimmed().isEmpty())
        log.debug("no this color: {0}", {color});
    showWithColor();
}

void LetsColorPaletteView::setQuestionVo(const QuestionVO& question) {
    // With fewer than two components the palette keeps its blank fields.
    if (question.questionComponents.size() < 2) return;
    const QuestionComponentVO& number = *question.questionComponents[0];
    const QuestionComponentVO& paint = *question.questionComponents[1];
    mNum = number.text;
    mNumSound = soundOf(number.soundPath);
    _colorSound = soundOf(paint.soundPath);
    if (const auto label = getItem<rt::TextField>("number")) label->setText(mNum);

    static const QRegularExpression formula(R"(^(.*)\+(.*)=(.*)$)");
    // "blue+yellow=green" gives the whole text, blue, yellow and green, so mid(1, 2) holds the two
    // to mix and the last is the result. Plain "red" does not match and gives an empty list: no
    // colours to mix, and the text itself is the final paint.
    const QStringList parts = formula.match(paint.text).capturedTexts();
    mColors = parts.mid(1, 2);
    mFinalColor = parts.isEmpty() ? paint.text : parts.last();
    if (mColors.isEmpty()) showFinalColor();
}

void LetsColorPaletteView::playNumSound() {
    if (mNumSound) mNumSound->play();
}

void LetsColorPaletteView::playColorSound() {
    if (_colorSound) _colorSound->play();
}

}  // namespace orvel::letUsColor
