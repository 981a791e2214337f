/*
 * Lets an object ask for a hand cursor by an event that bubbles: useHandCursor() answers it by
 * preventing the default, and showsHandCursor() sends it unless the object or a holder listens for
 * "triggered".
 */
#include "runtime/display/HandCursor.h"

#include "runtime/display/Sprite.h"

namespace rt {

void useHandCursor(DisplayObject& object, const Lifetime& life, std::function<bool()> condition) {
    object.on(events::CHOOSE_CURSOR, life, [condition = std::move(condition)](Event& event) {
        if (!condition || condition()) event.preventDefault();
    });
}

bool showsHandCursor(DisplayObject& object) {
    for (const DisplayObject* holder = &object; holder; holder = holder->parent())
        if (holder->hasEventListener(events::TRIGGERED)) return true;
    Event question(events::CHOOSE_CURSOR, true);
    return !object.dispatchEvent(question);
}

}  // namespace rt
