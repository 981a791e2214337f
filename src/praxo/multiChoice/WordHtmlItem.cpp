/*
 * Draws an option's marked-up text as a rendered line over its background. A size or colour change
 * rebuilds the line from the option's data, since both go into the parsed style. Sizes are
 * measured in a separate field, so calFontSize() can run for all options before setFontSize()
 * shows any.
 */
#include "praxo/multiChoice/WordHtmlItem.h"

#include "text/model/FontFit.h"
#include "text/parser/VisualParser.h"
#include "text/render/GTextFieldRender.h"
#include "text/render/VisualTextFieldRender.h"

namespace praxo::multiChoice {

namespace {

constexpr double LINE_WIDTH = 785;
constexpr double LINE_HEIGHT = 46;
constexpr int LARGEST_SIZE = 35;
constexpr int SMALLEST_SIZE = 12;
constexpr double LIFT = 5;

struct McStyle : text::DefaultStyleFactory {
    McStyle(int size, quint32 color) {
        defaultFontSize = size;
        defaultTextColor = color;
        defaultMonospacedFont = "Arial";
        defaultLeading = 0;
    }
};

/// Lays no block styles over the markup, which keeps its colours and underlines.
class McChoiceRneder : public text::VisualTextFieldRender {
public:
    void updateAllTextFormat() override {}
};

}  // namespace

QString WordHtmlItem::html() const {
    const QString html =
        text::ParserUtils::parse(curtData()->text, text::MultiChoiceOptionParser());
    // On the green of a right answer only the underline marks the words.
    static const QRegularExpression colors("</?font[^>]*>");
    // In any colour but the normal one the font tags go, so that the words take the line's colour
    // too.
    return _color == TEXT_COLOR ? html : QString(html).remove(colors);
}

int WordHtmlItem::calFontSize() {
    // A local field that is not displayed, as wide as the real line. A text that wraps becomes too
    // high and so counts as not fitting.
    rt::NativeText line;
    line.setWidth(LINE_WIDTH);
    const auto fits = [&](int size) {
        rt::TextFormat format;
        format.font = "Arial";
        format.size = size;
        line.setDefaultFormat(format);
        line.setHtml(html());
        return line.textHeight() < LINE_HEIGHT;
    };
    return text::shrinkFontUntil(LARGEST_SIZE, fits, SMALLEST_SIZE);
}

void WordHtmlItem::setFontSize(int size) {
    _size = size;
    showText();
}

void WordHtmlItem::setTextColor(quint32 color) {
    // Before the first showText() the colour is just stored and used later. An unchanged colour
    // costs no rebuild.
    if (std::exchange(_color, color) != color && _view) showText();
}

void WordHtmlItem::showText() {
    if (_view) _view->removeFromParent(true);
    text::MultiChoiceOptionParser parser;
    parser.parse(html(), McStyle(_size, _color));
    const auto view = std::make_shared<text::GTextFieldRender>();
    const auto line =
        view->init<McChoiceRneder>(std::make_shared<text::BlockManager>(parser.blocks()),
                                   parser.styleFactory(), LINE_WIDTH, true);
    line->update();
    view->setTouchable(false);
    view->setPosition(getItem("txt")->x(),
                      (getItem("bg")->height() - line->textHeight()) / 2 - LIFT);
    // Directly above the background, so that whatever lies over it stays on top.
    addChildAt(view, getChildIndex(getItem("bg").get()) + 1);
    _view = view;
}

void WordHtmlItem::clearContent() {
    // With _view already null, a colour change that follows cannot draw the old line again.
    if (const auto view = std::exchange(_view, nullptr)) view->removeFromParent(true);
    WordItem::clearContent();
}

}  // namespace praxo::multiChoice
