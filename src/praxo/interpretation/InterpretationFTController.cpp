/*
 * Shows a passage in a font that is shrunk to keep its height within bounds, and lets the talk
 * begin after the directions. The recording itself is left to the base class.
 */
#include "praxo/interpretation/InterpretationFTController.h"

#include "runtime/controls/TextRenderer.h"
#include "text/model/FontFit.h"
#include "text/render/VisualTextCreator.h"

namespace praxo::interpretation {

namespace {

constexpr double HIGHEST_TEXT = 2048;
constexpr int SMALLEST_SIZE = 10;
constexpr double ROOM_BELOW = 30;

// Measures the HTML at the width in which it is later shown, starting from the style's normal size
// and going down until the height is below HIGHEST_TEXT. SMALLEST_SIZE bounds the search.
int fittingSize(const QString& html) {
    const auto sample = std::make_shared<rt::NativeTextRenderer>();
    sample->setHtml(true);
    sample->setWordWrap(true);
    sample->setWidth(PassageView::TEXT_WIDTH);
    sample->setText(html);
    const auto fits = [&](int size) {
        sample->setFormat(InterpretationStyle(size).styleFormat());
        return sample->textHeight() < HIGHEST_TEXT;
    };
    return text::shrinkFontUntil(InterpretationStyle::SIZE, fits, SMALLEST_SIZE);
}

}  // namespace

void InterpretationFTController::initSkin() {
    InterpretationBaseController::initSkin();
    _txtQContainer = std::make_shared<PassageView>(*moduleSkin());
    moduleSkin()->addChild(_txtQContainer);
}

void InterpretationFTController::resetUI() {
    constexpr double width = PassageView::TEXT_WIDTH;
    const InterpretationStyle style(fittingSize(questionText()));
    _txtQContainer->show(text::VisualTextCreator::createForGpu(questionText(), width, style),
                         std::round((_app.screen_w - width) / 2), width, ROOM_BELOW);
    // buildExercise() has hidden the speaker, and it stays hidden for a closed exercise.
    if (!_hasClosed) playDirection([this] { _speaker->setVisible(true); });
}

}  // namespace praxo::interpretation
