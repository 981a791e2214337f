/*
 * Arranges the question above the options for each exercise, from whichever parts the skin
 * supplies. Rich text is handled by itself, placed by the top of the first option. For plain text,
 * show() first restores the saved layout, then moves picture or button and text to suit the kind
 * of the first option, and aligns the text last, when its width is settled.
 */
#include "praxo/multiChoice/Stem.h"

#include "praxo/common/LearningsMapping.h"
#include "praxo/multiChoice/WordItem.h"
#include "text/parser/VisualParser.h"

#include <QRegularExpression>

namespace praxo::multiChoice {

namespace {

constexpr double WIDTH = 1024;
constexpr double INSET = 38;  // from the sides of word options
constexpr double PICTURE_TO_TEXT = 22;
constexpr double PICTURE_LEFT = WIDTH * 0.15;
constexpr double BUTTON_LEFT = 121;
constexpr QPointF SPEAKER_IN_BUTTON(16, 20);
constexpr struct { double buttonY = 145, textY = 230, heightOverTwo = 135; } OVER_PICTURES;
constexpr struct {
    double buttonY = 213;
    QRectF text{231, 178, 700, 160};
} KIDS_TRUE_OR_FALSE;
constexpr double ONE_LINE = 53;

constexpr struct { int largest = 44, step = 2, smallest = 12; } RICH_SIZE;
constexpr QSizeF RICH_ROOM(785, 140);
constexpr QSizeF RICH_ROOM_TRUE_OR_FALSE(785, 160);
constexpr QSizeF RICH_ROOM_TEENS(811, 150);
/// From the middle of the rich text down to the options.
constexpr struct { double trueOrFalse = 135, gapFill = 120, other = 207; } RICH_ABOVE;
constexpr double RICH_TOP_TEENS = 100;

// Subclasses match too: a WordHtmlItem passes as a WordItem, but a TFItem does not.
template <class Kind>
bool isA(const OptionItem& option) {
    return dynamic_cast<const Kind*>(&option);
}

void centre(rt::DisplayObject& view) {
    view.setX((WIDTH - view.width()) / 2);
}

void setBox(rt::TextField& text, const QRectF& box) {
    text.setPosition(box.topLeft());
    text.setWidth(box.width());
    text.setHeight(box.height());
}

}  // namespace

Stem::Stem(shellui::SUContainer::Ptr view, QString module, QString style)
    : _view(std::move(view)),
      _module(std::move(module)),
      _style(std::move(style)),
      _button(_view->getItem("btnPlay")),
      _picture(_view->getItem<SkeletonItem>("question_img")),
      _text(_view->getItem<rt::TextField>("question_txt")),
      _richText(_view->getItem<rt::NativeTextRenderer>("question_txt_ren")) {
    // Taken once, before show() moves anything, as the starting point for every later exercise.
    if (_button) _buttonPlace = {_button->x(), _button->y()};
    if (_text) _textBox = _text->getBounds();
}

bool Stem::isTeens() const {
    return LearningsMapping::isTeens(_style);
}

// There must be at least one option, since the first decides the arrangement.
void Stem::show(const QString& question, const Options& options) {
    const OptionItem& first = *options.front();
    _view->setVisible(_button || _picture || !question.isEmpty());
    if (_richText) showRichText(question, first.y());
    if (!_text) return;
    restoreLayout();
    // A bar, with the spaces after it, and <br> both break the line: "One|  two<br>three" gives
    // three lines.
    static const QRegularExpression lineBreaks("\\| *|<br>");
    _text->setText(QString(question).replace(lineBreaks, "\n"));
    if (_picture)
        placePicture(question, first);
    else if (_button)
        placeButton(question, first);
    alignText(options);
}

// Without this, shifts would add up from one exercise to the next, because the distances between
// the parts are read from their current places. The picture needs no reset, as every path of
// placePicture() sets its x.
void Stem::restoreLayout() {
    if (_button) _button->setPosition(_buttonPlace);
    setBox(*_text, _textBox);
}

void Stem::placePicture(const QString& question, const OptionItem& first) {
    if (question.isEmpty()) return centre(*_picture);
    if (!isA<WordItem>(first)) return placePictureAndText();
    _picture->setX(first.x() + INSET);
    _text->setX(_picture->x() + _picture->width() + PICTURE_TO_TEXT);
}

/// Together in the middle, unless the text needs the whole width.
void Stem::placePictureAndText() {
    // With the text at 400, the distance is 246.4. A text 300 wide makes 546.4 in all, so the
    // picture goes to 238.8 and the text to 485.2. A text 600 wide would put the picture at 88.8,
    // so it stops at 153.6 and the text stays at 400.
    const double distance = _text->x() - PICTURE_LEFT;
    const double width = distance + _text->textBounds().width();
    _picture->setX(std::max((WIDTH - width) / 2, PICTURE_LEFT));
    _text->setX(_picture->x() + distance);
}

// Options of neither kind, such as TFItem, leave the button where the layout has it.
void Stem::placeButton(const QString& question, const OptionItem& first) {
    if (question.isEmpty()) {
        centre(*_button);
    } else if (isA<SkeletonItem>(first)) {
        centre(*_button);
        _button->setY(OVER_PICTURES.buttonY);
        _text->setY(OVER_PICTURES.textY);
    } else if (isA<WordItem>(first)) {
        placeButtonBesideWords(first);
    }
    // "mcMic" is an item of its own and does not move with the button, so it is placed after all
    // the branches: a button at (121, 213) puts it at (137, 233).
    _view->getItem("mcMic")->setPosition(_button->x() + SPEAKER_IN_BUTTON.x(),
                                         _button->y() + SPEAKER_IN_BUTTON.y());
}

void Stem::placeButtonBesideWords(const OptionItem& first) {
    if (_module == "MSA_IAQ_PLC" || (isTrueOrFalse() && isTeens()))
        return _button->setX(BUTTON_LEFT);
    if (isTrueOrFalse()) {
        _button->setPosition(BUTTON_LEFT, KIDS_TRUE_OR_FALSE.buttonY);
        _text->setHAlign("left");
        return setBox(*_text, KIDS_TRUE_OR_FALSE.text);
    }
    // Keeps the layout's gap between button and text, and insets both sides alike. With a gap of
    // 80 and an option at 162, 700 wide, the button goes to 200 and the text to 280, 544 wide,
    // ending at 824, which is 38 before the option's right edge.
    const double distance = _text->x() - _button->x();
    _button->setX(first.x() + INSET);
    _text->setX(_button->x() + distance);
    _text->setWidth(first.width() - 2 * INSET - distance);
}

void Stem::alignText(const Options& options) {
    const OptionItem& first = *options.front();
    const bool spansPictures = isA<SkeletonItem>(first) && !_picture;
    if (spansPictures) {
        _text->setX(first.x());
        // From the left edge of the first picture to the right edge of the last, taking them as
        // equally wide: 100 and 674, each 250 wide, give 824.
        _text->setWidth(options.back()->x() + first.width() - first.x());
        if (options.size() == 2) _text->setHeight(OVER_PICTURES.heightOverTwo);
    }
    // A single line is centred, a taller text is set left. The height depends on the width, so
    // this follows all changes to the box.
    if (spansPictures || (_button && isA<TFItem>(first)))
        _text->setHAlign(_text->textBounds().height() > ONE_LINE ? "left" : "center");
}

void Stem::showRichText(const QString& question, double optionsTop) {
    _richText->setText(
        text::ParserUtils::parse(question, text::VisualParser()).replace("&nbsp;", " "));
    if (isTeens()) {
        fitRichText(RICH_ROOM_TEENS);
        // Leaves equal gaps above and below: with options at 400 and a text 120 high, y is 190,
        // which is 90 below the upper bound of 100 and ends 90 above the options.
        return _richText->setY((optionsTop + RICH_TOP_TEENS - _richText->textHeight()) / 2);
    }
    fitRichText(isTrueOrFalse() ? RICH_ROOM_TRUE_OR_FALSE : RICH_ROOM);
    if (isTrueOrFalse()) _richText->setX((WIDTH - _richText->textWidth()) / 2);
    const double above = isTrueOrFalse()          ? RICH_ABOVE.trueOrFalse
                         : _module == "EA_IQ_SGF" ? RICH_ABOVE.gapFill
                                                  : RICH_ABOVE.other;
    // Fixes the middle of the text, not its top, so it grows evenly both ways: options at 400, 207
    // above and a height of 80 give y = 153 and a middle at 193.
    _richText->setY(optionsTop - above - _richText->textHeight() / 2);
}

// Tries 44, 42 and so on down to 12 and stops at the first size that fits; a text too high even at
// 12 keeps that size. The width is set first because wrapping decides the height. Callers read the
// height only afterwards.
void Stem::fitRichText(const QSizeF& room) {
    _richText->setWidth(room.width());
    rt::TextFormat format = _richText->format();
    for (int size = RICH_SIZE.largest; size >= RICH_SIZE.smallest; size -= RICH_SIZE.step) {
        format.size = size;
        _richText->setFormat(format);
        if (_richText->textHeight() <= room.height()) return;
    }
}

}  // namespace praxo::multiChoice
