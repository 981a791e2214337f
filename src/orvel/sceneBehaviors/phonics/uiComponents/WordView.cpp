/*
 * Draws a word letter by letter and turns a tap on a letter into an event with the number of its
 * part. The parser gets the same letters that PhonicsWord holds, so one index serves for the
 * blocks, isSpecial and parts. The constructor ends with reset(), as the parser gives special
 * letters the normal colour too.
 */
#include "orvel/sceneBehaviors/phonics/uiComponents/WordView.h"

#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"

namespace orvel::phonics {

WordView::WordView(const QString& markup, const PhonicsStyleFactory& styles, double width)
    : _word(markup) {
    PhonicsParser parser;
    parser.parse(_word.letters, styles);
    _render = _field->init<PhonicsRender>(std::make_shared<text::BlockManager>(parser.blocks()),
                                          styles, width);
    _render->setMaxLine(1);
    _field->autoSize();
    rt::useHandCursor(*_field, _life);
    _field->on(rt::events::TOUCH, _life,
               [this](rt::TouchEvent& event) { onWrodTextFieldTouchHandler(event); });
    addChild(_field);
    reset();
}

void WordView::onWrodTextFieldTouchHandler(const rt::TouchEvent& event) {
    const auto touch = event.touch(*_field, rt::TouchPhase::Ended);
    const int letter = touch ? _render->getIndexByPoint(touch->location(*_field)) : -1;
    // The check for a negative index must come first, as the letter is then used as an index.
    // Letters without a part stay silent.
    if (letter < 0 || _word.parts[letter] == PhonicsWord::NO_PART) return;
    colour(_word.parts[letter]);
    dispatchEventWith(PLAY_LETTER_SOUND, false, _word.parts[letter]);
}

// For "c[a]k[e],c,a_e,k" part 2 turns a and e red and leaves c and k at rest. With nullopt no part
// matches, not even NO_PART, so each letter gets its resting colour.
void WordView::colour(std::optional<int> selectedPart) {
    using Styles = PhonicsStyleFactory;
    for (size_t i = 0; const text::TextBlock::Ptr& block : blockManager().blocks()) {
        const quint32 resting = _word.isSpecial[i] ? Styles::SPECIAL_COLOR : Styles::NORMAL_COLOR;
        block->style.setColor(_word.parts[i++] == selectedPart ? Styles::SELECT_COLOR : resting);
    }
    _render->update();
}

}  // namespace orvel::phonics
