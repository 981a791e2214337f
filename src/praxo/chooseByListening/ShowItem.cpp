#include "praxo/chooseByListening/ShowItem.h"

#include "praxo/common/view/AnswerColors.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/LastTap.h"
#include "text/render/Band.h"

namespace praxo::chooseByListening {

namespace {

// The empty gap, and the room for the icon after a gap. No line breaks inside them.
const QString HOLDER(8, QChar::Nbsp);
const QString PUNCTUATION = ",.!?";

const QString NORMAL_COLOR = "#6f6f6f";
const QString RIGHT_COLOR = "#00bfff";
const QString WRONG_COLOR = QColor(AnswerColors::WRONG).name();

constexpr QRectF BAR_GRID(13, 14, 14, 8);
constexpr double MIN_LENGTH = 125;
constexpr double BAR_BEFORE = 2;
constexpr double BAR_WITH_ICON = 70;  // from the last character's beginning
constexpr double BAR_AFTER = 5;
constexpr double FIT_X = -45;  // the icon, from the end of the last bar
constexpr double TICK_SCALE = 0.6;
constexpr double PUNCTUATION_WIDTH = 24;
constexpr double LEADING = 6;
constexpr double ROOM_ABOVE_CARDS = 10;

QString colored(const QString& markup, const QString& color) {
    return "<font color=\"" + color + "\">" + markup + "</font>";
}

/// Where a text after the markup begins.
int plainLength(const QString& markup) {
    rt::NativeText text;
    text.setHtml(markup + 'x');
    return int(text.text().size()) - 1;
}

}  // namespace

bool ShowItem::fits(const learning::ExerciseCell& cell) {
    return cell.question.text.contains(reading::BLANK) &&
           cell.components.size() <= CardItem::MOST_CARDS &&
           std::ranges::any_of(cell.components, &learning::Component::is_key);
}

ShowItem::ShowItem(const learning::ExerciseCell& cell, rt::TextureAtlas::Ptr atlas)
    : _atlas(std::move(atlas)),
      _textField(reading::makeText({}, WIDTH, CardItem::FONT_SIZE)),
      _upAndDown(std::make_shared<rt::MovieClip>(
          std::vector{_atlas->getTexture("hide"), _atlas->getTexture("show")})),
      _right(reading::makeTick(*_atlas, TICK_SCALE)),
      _cardItems(CardItem::deal(cell.components, *_atlas)) {
    rt::TextFormat format;
    format.leading = LEADING;
    _textField->setFormat(format);
    _textField->setHtml(true);
    _bgs->setName("gap");
    _upAndDown->setTouchable(false);
    textAnalysis(cell.question.text);
    for (const auto& part :
         std::vector<rt::DisplayObject::Ptr>{_bgs, _textField, _interField, _upAndDown, _right})
        if (part) addChild(part);

    _finger.carries = false;
    _finger.onTap = [this](const rt::FingerFollower::Grip& grip) { onTap(grip.object); };
    _finger.watch(_bgs);
    for (const auto& card : _cardItems) {
        _cardContainer->addChild(card);
        _finger.watch(card);
    }
    setOpen(true);
    refresh();
}

void ShowItem::textAnalysis(const QString& question) {
    const QString markup = reading::withPlainSpaces(question).replace('|', "<br>");
    _textHead = colored(markup.section(reading::BLANK, 0, 0), NORMAL_COLOR);
    _textEnd = markup.section(reading::BLANK, 1);
    _gapIndex = plainLength(_textHead);
    if (_textEnd.isEmpty() || !PUNCTUATION.contains(_textEnd.front())) return;
    _interField = reading::makeText(_textEnd.left(1), PUNCTUATION_WIDTH, CardItem::FONT_SIZE);
    _textEnd.remove(0, 1);
}

double ShowItem::shownHeight() const {
    return _cardContainer->y() + (isOpen() ? _cardContainer->height() : 0);
}

void ShowItem::onTap(const rt::DisplayObject::Ptr& view) {
    rt::LastTap::current().changeMeaning();
    if (view == _bgs) {
        setOpen(!isOpen());
    } else {
        _chosen = view == _chosen ? nullptr : std::static_pointer_cast<CardItem>(view);
        for (const auto& card : _cardItems)
            card->showSelected(card == _chosen);
        setOpen(!_chosen);
        refresh();
    }
    dispatchEventWith(ListenChooseEvent::CHANGE_HEIGHT);
}

void ShowItem::setOpen(bool isOpen) {
    _upAndDown->setCurrentFrame(isOpen ? 0 : 1);
    isOpen ? addChild(_cardContainer) : _cardContainer->removeFromParent();
}

void ShowItem::showFirst() {
    isRight() ? settle(State::Right) : setOpen(true);
}

void ShowItem::showSecond() {
    settle(isRight() ? State::Right : State::Wrong);
}

void ShowItem::settle(State state) {
    _state = state;
    setTouchable(false);
    setOpen(false);
    refresh();
}

QString ShowItem::correctText() const {
    QString text;
    for (const auto& card : _cardItems)
        if (card->isKey()) text = ' ' + card->text();
    return text;
}

const QString& ShowItem::gapColor() const {
    if (_state == State::Answering) return NORMAL_COLOR;
    return _state == State::Right ? RIGHT_COLOR : WRONG_COLOR;
}

void ShowItem::refresh() {
    const bool isWrong = _state == State::Wrong;
    QString gap = colored(_chosen ? _chosen->text().toHtmlEscaped() : HOLDER, gapColor());
    if (isWrong) gap += colored(correctText().toHtmlEscaped(), RIGHT_COLOR);
    const QString end = (isWrong ? HOLDER.left(2) : HOLDER) + ' ' + _textEnd;
    _textField->setText(_textHead + gap + colored(end, NORMAL_COLOR));
    setURPositon(refreshTextBg(std::max(plainLength(gap), 1)));
    _cardContainer->setY(std::ceil(_textField->height()) + ROOM_ABOVE_CARDS);
}

std::vector<QRectF> ShowItem::barsBehind(int length) const {
    std::vector<QRectF> boxes;
    for (int i = 0; i < length; ++i)
        if (const auto box = _textField->nativeText().characterBox(_gapIndex + i))
            boxes.push_back(*box);
    if (boxes.empty()) return {};
    text::Band lines;
    lines.cover(boxes, Qt::NoBrush);
    std::vector<QRectF> bars = lines.pieces();
    for (QRectF& bar : bars)
        bar.setRight(WIDTH);
    bars.front().setLeft(boxes.front().left() - BAR_BEFORE);
    const double end = !_chosen                     ? bars.front().left() + MIN_LENGTH
                       : _state == State::Answering ? boxes.back().left() + BAR_WITH_ICON
                                                    : boxes.back().right() + BAR_AFTER;
    bars.back().setRight(std::min(end, WIDTH + BAR_AFTER));
    return bars;
}

QRectF ShowItem::refreshTextBg(int length) {
    _bgs->removeChildren(true);
    const std::vector<QRectF> bars = barsBehind(length);
    for (const QRectF& bar : bars) {
        const auto image =
            std::make_shared<rt::Scale9Image>(_atlas->getTexture("text_bg"), BAR_GRID);
        image->setWidth(bar.width());
        image->setPosition(bar.left(), std::round(bar.center().y() - image->height() / 2));
        _bgs->addChild(image);
    }
    return bars.empty() ? QRectF() : bars.back();
}

void ShowItem::setURPositon(const QRectF& lastBar) {
    const auto centre = [&](rt::DisplayObject& view, double x) {
        view.setPosition(x, std::round(lastBar.center().y() - view.height() / 2));
    };
    centre(*_upAndDown, lastBar.right() + FIT_X);
    _upAndDown->setVisible(_state == State::Answering);
    double x = lastBar.right();
    if (_interField) {
        _interField->setPosition(x - rt::NativeText::gutter,
                                 lastBar.top() - rt::NativeText::gutter);
        x += _interField->textWidth();
    }
    centre(*_right, x + BAR_AFTER);
    _right->setVisible(_state == State::Right);
}

}  // namespace praxo::chooseByListening
