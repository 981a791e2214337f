/*
 * Helpers that views share for greying, enabling, touches and the caret. The touch and caret
 * helpers are bound to a lifetime that the caller passes in.
 */
#include "clientlib/shellui/Controls.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/controls/TextInput.h"

#include <set>

namespace shellui {

std::shared_ptr<rt::Filter> greyFilter() {
    // One filter is made at the first call and shared by all callers, so a change to it would show
    // everywhere.
    static const auto grey = std::make_shared<rt::ColorMatrixFilter>(UIHelper::GRAY_MATRIX);
    return grey;
}

void setUsable(const rt::DisplayObject::Ptr& control, bool isUsable) {
    isUsable ? UIHelper::btnEnable(control.get()) : UIHelper::btnDisable(control.get());
}

void onTouch(rt::DisplayObject& view, rt::TouchPhase phase, const rt::Lifetime& life,
             std::function<void()> call) {
    onTouch(view, phase, life, [call = std::move(call)](const rt::Touch&) { call(); });
}

void onTouch(rt::DisplayObject& view, rt::TouchPhase phase, const rt::Lifetime& life,
             std::function<void(const rt::Touch&)> call) {
    const auto heed = [&view, phase, call,
                       taken = std::set<int>()](const rt::TouchEvent& event) mutable {
        for (const rt::Touch& touch : event.touchesOn(view)) {
            // An id may come again with a new touch, so its beginning lifts the mark that a
            // cancelled touch left. Until then, later phases of that id are ignored. At most one
            // touch is reported for each event.
            if (touch.phase == rt::TouchPhase::Began) taken.erase(touch.id);
            if (touch.phase == phase && !taken.contains(touch.id)) return call(touch);
            if (touch.phase == rt::TouchPhase::Cancelled) taken.insert(touch.id);
        }
    };
    view.on(rt::events::TOUCH, life, heed);
}

void moveCaretToEnd(rt::TextInput& input, const rt::Lifetime& life) {
    rt::clock().after(0, life, [input = rt::shared(&input)] {
        const int end = int(input->text().size());
        input->editor()->selectRange(end, end);
    });
}

}  // namespace shellui
