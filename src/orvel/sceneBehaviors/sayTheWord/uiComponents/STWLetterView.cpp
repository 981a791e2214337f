/*
 * Builds a block with its text, lays a rubbable coating over it, and speaks the part once it is
 * uncovered. The coating is sized from the block and told where the first character stands, so the
 * text has to exist before a coating is made. Speaking and stopping share the text's bold state.
 */
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWLetterView.h"

#include "orvel/utils/TextFieldUtil.h"
#include "runtime/display/Shape.h"

#include <QPainter>

namespace orvel::sayTheWord {
namespace {

constexpr double CHARACTER_WIDTH = 40, PADDING = 20, HEIGHT = 60, FONT_SIZE = 50;
constexpr double LETTER_Y = 10, FIRST_LETTER_HEIGHT = 40, LATER_LETTER_HEIGHT = 44;
constexpr double COATING_OVERHANG = 2, COATING_RADIUS = 4;
constexpr QRgb COATING_COLOR = 0xCBC5C5;

}  // namespace

// Three characters give 3 * 40 + 20 = 140.
double STWLetterView::size() const {
    return double(_part->text.size()) * CHARACTER_WIDTH + PADDING;
}

void STWLetterView::onInit() {
    PageView::onInit();
    const auto block = std::make_shared<plumo::SUContainer>();
    block->addChild(std::make_shared<plumo::SUSImage>(
        mSceneHelperPlugin->createCommonBlockTextures(size(), HEIGHT, true).front()));
    _text = makeText(size(), HEIGHT, _part->text, FONT_SIZE);
    block->addChild(_text);

    _canvas = std::make_shared<STWConvas>(block, freshCoating(FIRST_LETTER_HEIGHT));
    _canvas->onUncovered = [this] {
        // Silences the shared sound before the owner hears of the uncovering, so that whatever the
        // owner starts is not cut off here.
        oneSound().stop();
        onUncovered();
    };
    _canvas->onTapUncovered = [this] { say(); };
    addChild(_canvas);
}

Coating STWLetterView::freshCoating(double letterHeight) const {
    constexpr double scale = Coating::PIXELS_PER_UNIT;
    const QRectF area(0, 0, (size() + COATING_OVERHANG) * scale,
                      (HEIGHT + COATING_OVERHANG) * scale);
    const QImage cover = rt::drawnImage(area.width(), area.height(), [&](QPainter& painter) {
        painter.setRenderHint(QPainter::Antialiasing);
        painter.setPen(Qt::NoPen);
        // QColor takes a QRgb as opaque and ignores its alpha, so the colour needs no alpha byte.
        painter.setBrush(QColor(COATING_COLOR));
        painter.drawRoundedRect(area, COATING_RADIUS * scale, COATING_RADIUS * scale);
    });
    const QRectF first = TextFieldUtil::measured(*_text).characterBox(0).value_or(QRectF());
    // The image is in pixels, but the letter's area stays in display units. Without a measured
    // character the area has no width.
    return {cover, {first.x(), LETTER_Y, first.width(), letterHeight}};
}

void STWLetterView::say() {
    // Taken before the sound is looked up, so a part without a sound claims it too.
    oneSound().take(_life, [this] { stop(); });
    const SoundObject::Ptr sound = soundOf(_part->soundPath);
    if (!sound) return onSilentTap();
    _text->setBold(true);
    steps().hear(sound, PageSteps::WhenCut::GoOn).then([this] { _text->setBold(false); }).run();
}

void STWLetterView::stop() {
    cancelSteps();
    // Cancelled steps may never reach their own line that ends the bold.
    _text->setBold(false);
}

void STWLetterView::reset() {
    stop();
    _canvas->coverAgain(freshCoating(LATER_LETTER_HEIGHT));
}

}  // namespace orvel::sayTheWord
