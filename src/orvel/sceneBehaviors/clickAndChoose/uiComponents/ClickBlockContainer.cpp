/*
 * Puts a box over a gap in the text, opens a list of options at the gap's line, and writes the
 * first option into the gap when the list calls back. A tap toggles between open() and close();
 * showAnswer() closes, marks the gap complete and hides the box; reset() takes this back and
 * replaces the list, whose tries may be spent. _isOpen and _isComplete decide what each of these
 * still has to do.
 */
#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ClickBlockContainer.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "runtime/text/HtmlReader.h"

#include <numbers>

namespace orvel::clickAndChoose {

namespace {

constexpr double ANNOUNCE_SECONDS = 0.1;
constexpr double TURN_SECONDS = 0.5;
constexpr double HALF_TURN = std::numbers::pi;

}  // namespace

void ClickBlockContainer::initialize(const ClickAndChooseBlock::Ptr& gap,
                                     text::GTextFieldRender& textView, Options options) {
    _gap = gap;
    _render = textView.textFieldRender<ClickAndChooseRender>();
    _options = std::move(options);
    _arrow = getItem("SUSImage_2");
    getItem("SUSImage_1")->setWidth(ClickAndChooseBlock::EmptyBlockWidth);
    onRelease(*this, _life, [this] { _isOpen ? close() : open(); });
    renewList();
    textView.addDisplay(rt::shared(this));
    _render->addOverlayDisplayObject(rt::shared(this), gap);
}

QString ClickBlockContainer::answerText() const {
    return rt::readHtml(_options.front()->text).text();
}

void ClickBlockContainer::open() {
    // A finger may have rested on the box while the answer came.
    if (_isComplete) return;
    // Set before reversalUpDown(), which reads it to choose the direction.
    _isOpen = true;
    reversalUpDown();
    // The list hangs beside the box, not in it, so hiding or removing the box does not take it
    // along.
    parent()->addChild(_list);
    _render->addDisplayObjectAtBlockLine(_gap, _list);
    announce(SHOW_LIST);
}

void ClickBlockContainer::close() {
    if (!_isOpen) return;
    takeListAway();
    reversalUpDown();
    announce(HIDE_LIST);
}

void ClickBlockContainer::takeListAway() {
    _isOpen = false;
    _list->removeFromParent();
    _render->removeDisplayObjectA(_list);
}

void ClickBlockContainer::announce(const QString& event) {
    // The wait belongs to the steps, so a cancel within 0.1 s drops the event.
    steps().wait(ANNOUNCE_SECONDS).then([this, event] { dispatchEventWith(event, true); }).run();
}

// Opening turns the arrow to half a turn, closing goes on to a full one. The full turn is then set
// back to 0, which looks the same and lets the next opening start from there. The restart ends a
// turn that is still under way.
void ClickBlockContainer::reversalUpDown() {
    _turn.restart();
    rt::Steps(_turn)
        .tween(_arrow, TURN_SECONDS, {{"rotation", _isOpen ? HALF_TURN : 2 * HALF_TURN}},
               "easeInOut")
        .then([this] { _arrow->setRotation(_isOpen ? HALF_TURN : 0); })
        .run();
}

void ClickBlockContainer::showAnswer() {
    close();
    _isComplete = true;
    setVisible(false);
    writeAnswer();
}

void ClickBlockContainer::writeAnswer() {
    setGapText(answerText());
    _render->updateBG(_gap, questionIndex);
}

void ClickBlockContainer::setGapText(const QString& text) {
    _gap->setText(text);
    _render->update();
}

void ClickBlockContainer::reset() {
    // Not close(), which would turn the arrow and announce HIDE_LIST.
    if (_isOpen) takeListAway();
    _turn.restart();
    _arrow->setRotation(0);
    // The placeholder is written only where an answer had replaced it.
    if (std::exchange(_isComplete, false)) {
        setGapText(ClickAndChooseBlock::EmptyString);
        _render->updateBG(_gap);
    }
    setVisible(true);
    renewList();
}

void ClickBlockContainer::renewList() {
    if (_list) _list->dispose();
    _list = makeView<ChooseContainer>(_options, [this] { showAnswer(); });
}

void ClickBlockContainer::dispose() {
    _turn.end();
    // A closed list has no parent that could dispose it, so the box does.
    if (_list && !_list->parent()) _list->dispose();
    PageView::dispose();
}

}  // namespace orvel::clickAndChoose
