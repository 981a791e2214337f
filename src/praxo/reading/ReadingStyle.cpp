/*
 * Makes the parts that the reading boards show: wrapped texts and a tick, none of which takes
 * touches. A passage is a plain text view whose markup is parsed first and which is then switched
 * to HTML with a format of its own.
 */
#include "praxo/reading/ReadingStyle.h"

#include "text/parser/VisualParser.h"

namespace praxo::reading {

namespace {

constexpr double PASSAGE_LEADING = 5;

}  // namespace

Text makeText(const QString& text, double width, double fontSize) {
    rt::TextFormat format;
    format.font = ReadingStyle.defaultMonospacedFont;
    format.size = fontSize;
    format.color = TEXT_COLOR;
    const auto view = std::make_shared<rt::NativeTextRenderer>();
    view->setFormat(format);
    view->setWordWrap(true);
    view->setWidth(width);
    view->setText(text);
    view->setTouchable(false);
    return view;
}

Text makePassage(const QString& markup, double width, double fontSize) {
    rt::TextFormat format;
    format.leading = PASSAGE_LEADING;
    const Text view =
        makeText(text::ParserUtils::parse(markup, text::VisualParser()), width, fontSize);
    view->setFormat(format);
    view->setHtml(true);
    return view;
}

rt::Image::Ptr makeTick(const rt::TextureAtlas& atlas, double scale) {
    const auto tick = std::make_shared<rt::Image>(atlas.getTexture("right"));
    tick->setName("right");
    tick->setScale(scale);
    tick->setTouchable(false);
    return tick;
}

// Replaces the written entity, not the character U+00A0: "a&nbsp;b" becomes "a b". The caller's
// string stays as it is, since the parameter is a copy.
QString withPlainSpaces(QString markup) {
    return markup.replace("&nbsp;", " ");
}

}  // namespace praxo::reading
