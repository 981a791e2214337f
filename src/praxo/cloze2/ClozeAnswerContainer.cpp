#include "praxo/cloze2/ClozeAnswerContainer.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/cloze2/ClozeStyleFactory.h"
#include "runtime/base/Clock.h"
#include "runtime/display/Image.h"
#include "runtime/display/LastTap.h"

namespace praxo::cloze2 {

namespace {

constexpr QRectF GRID(50, 5, 100, 2);
constexpr struct { double y = 3, extraHeight = 3; } FRAME;
constexpr struct { double y = 2, extraHeight = 2, roomForArrow = 40; } LABEL;
constexpr struct { double scale = 0.5, fromRight = 35; } TICK;
/// Behind the text of a gap.
constexpr struct {
    double usual = 85, afterLongText = 55;
    int longText = 7;
} ROOM;
constexpr qint64 TELL_AFTER = 100;  // ms

}  // namespace

ClozeAnswerContainer::ClozeAnswerContainer(text::ClozeBlock::Ptr block,
                                           text::GTextFieldRender& passage,
                                           const std::vector<learning::Component>& components,
                                           const ClozeResources& resources)
    : _block(std::move(block)),
      _passage(passage),
      _resources(resources),
      _list(std::make_shared<OptionContainer>(components, resources)),
      _frame(std::make_shared<rt::Scale9Image>(resources.calloutDown, GRID)) {
    _block->extraSize.setX(ROOM.usual);
    _frame->setHeight(_frame->height() + FRAME.extraHeight);
    _frame->setY(FRAME.y);
    addChild(_frame);

    const ClozeStyleFactory style;
    _label = std::make_shared<rt::TextField>(_frame->width(), _frame->height() + LABEL.extraHeight,
                                             "", style.defaultMonospacedFont, style.defaultFontSize,
                                             style.defaultTextColor);
    _label->setWordWrap(false);
    _label->setAutoScale(true);
    _label->setY(LABEL.y);
    addChild(_label);

    shellui::onTouch(*this, rt::TouchPhase::Ended, _life, [this] { isOpen() ? close() : open(); });
    for (const OptionItem::Ptr& option : _list->options())
        shellui::onTouch(*option, rt::TouchPhase::Ended, _life,
                         [this, option = option.get()] { onOption(rt::shared(option)); });
}

void ClozeAnswerContainer::open() {
    // A finger may have come down before the check.
    if (!touchable()) return;
    rt::LastTap::current().changeMeaning();
    reversalUpDown();
    _passage.addDisplay(_list);
    passageRender()->addDisplayObjectAtBlockLine(_block, _list);
    tellLater(SHOW_LIST);
}

void ClozeAnswerContainer::close() {
    if (!isOpen()) return;
    reversalUpDown();
    _list->removeFromParent();
    passageRender()->removeDisplayObjectA(_list);
    tellLater(HIDE_LIST);
}

void ClozeAnswerContainer::reversalUpDown() {
    _pointsUp = !_pointsUp;
    _frame->setTexture(_pointsUp ? _resources.calloutUp : _resources.calloutDown, GRID);
}

void ClozeAnswerContainer::onOption(const OptionItem::Ptr& option) {
    if (!isOpen()) return;
    const bool isFirstChoice = !_chosen;
    close();
    stopSound();
    choose(option);
    option->playSound();
    if (isFirstChoice) dispatchEventWith(CLICK_OPTION, true);
}

void ClozeAnswerContainer::choose(const OptionItem::Ptr& option) {
    if (_chosen) _chosen->showNormal();
    _chosen = option;
    option->showSelected();
    const QString& chosenText = option->answerData().text;
    _block->setText(chosenText);
    _block->extraSize.setX(chosenText.size() >= ROOM.longText ? ROOM.afterLongText : ROOM.usual);
    passageRender()->update();
    _label->setText(_block->text());
    refreshSize();
}

void ClozeAnswerContainer::refreshSize() {
    _frame->setWidth(_block->size().width());
    _label->setWidth(_block->size().width() - LABEL.roomForArrow);
}

void ClozeAnswerContainer::stopSound() {
    if (_chosen) _chosen->stopSound();
}

void ClozeAnswerContainer::settle(quint32 color) {
    _frame->setTexture(_resources.calloutRight, GRID);
    _label->setColor(color);
    setTouchable(false);
}

void ClozeAnswerContainer::showRight() {
    if (getChildByName("right")) return;
    settle(WritingColors::ANSWER);
    const auto tick = std::make_shared<rt::Image>(_resources.right);
    tick->setName("right");
    tick->setScale(TICK.scale);
    tick->setPosition(_frame->width() - TICK.fromRight,
                      FRAME.y + (_frame->height() - tick->height()) / 2);
    addChild(tick);
}

void ClozeAnswerContainer::showAnswer(text::BlockManager& blocks,
                                      const text::IStyleFactory& styles) {
    settle(WritingColors::WRONG);
    const auto key = std::ranges::find_if(_list->options(), &OptionItem::isKey);
    const QString correct = key == _list->options().end() ? " " : (*key)->answerData().text;
    blocks.pushAt(std::make_shared<text::TextBlock>(
                      "   " + correct, styles.normal().setColor(WritingColors::ANSWER)),
                  blocks.getIndexByBlock(_block));
    passageRender()->update();
    tellLater(REFRESH_SCROLLCONTAINER);
}

void ClozeAnswerContainer::showRightInErrorback() {
    const auto& options = _list->options();
    const auto key =
        std::find_if(options.rbegin(), options.rend(), std::mem_fn(&OptionItem::isKey));
    if (key == options.rend()) return;
    choose(*key);
    showRight();
}

void ClozeAnswerContainer::tellLater(const QString& type) {
    rt::clock().after(TELL_AFTER, _life, [this, type] { dispatchEventWith(type, true); });
}

void ClozeAnswerContainer::dispose() {
    // An open list is a child of the passage, and goes with that.
    if (!isOpen()) _list->dispose();
    Sprite::dispose();
}

}  // namespace praxo::cloze2
