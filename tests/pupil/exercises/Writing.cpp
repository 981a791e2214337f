/*
 * Types into the fields of an exercise through the on-screen keyboard. If the keyboard is closed,
 * a tap on the field opens it; then the return key moves the cursor from field to field until it
 * stands in the right one.
 */
#include "pupil/exercises/Writing.h"

#include "keyboard/VirtualKeyBoard.h"
#include "pupil/ways/Keyboard.h"
#include "text/render/TextFieldRender.h"

namespace ways {

namespace {

std::shared_ptr<text::TextFieldRender> typedText(Pupil& pupil) {
    return pupil.waitFor<text::TextFieldRender>();
}

void returnUntil(Pupil& pupil, const text::LimitInputTextBlock::Ptr& input) {
    const auto render = typedText(pupil);
    // There are at most as many returns as fields: with three, the pupil gives up if the third has
    // not led to the field.
    for (size_t left = render->blockManager()->inputBlock().size(); render->lastBlock() != input;
         --left) {
        if (left == 0) pupil.giveUp("the cursor does not reach the field");
        typeOnKeyboard(pupil, "\n");
    }
}

}  // namespace

std::vector<text::LimitInputTextBlock::Ptr> inputsOnScreen(Pupil& pupil) {
    return typedText(pupil)->blockManager()->inputBlock();
}

void typeInto(Pupil& pupil, const text::LimitInputTextBlock::Ptr& input, const QString& text) {
    const auto render = typedText(pupil);
    // A keyboard that is still sliding is given time to settle before its state is asked.
    pupil.wait(KEYBOARD_SLIDE);
    if (!isKeyboardOpen()) {
        pupil.tap(render->localToGlobal(render->characterBoxes(input).back().center()));
        pupil.waitUntil("the keyboard opens", isKeyboardOpen);
        pupil.wait(KEYBOARD_SLIDE);
    }
    returnUntil(pupil, input);
    // One backspace for each letter; an empty field gets none.
    typeOnKeyboard(pupil, QString(input->realInput().size(), u'\b'));
    // Deleting its last letter leads into the word before.
    returnUntil(pupil, input);
    typeOnKeyboard(pupil, text);
}

bool isKeyboardOpen() {
    return keyboard::VirtualKeyBoard::getInstance().isActive();
}

void closeKeyboard(Pupil& pupil) {
    if (isKeyboardOpen()) pupil.tap(keyboardKey("{down}"));
    pupil.wait(KEYBOARD_SLIDE);
}

}  // namespace ways
