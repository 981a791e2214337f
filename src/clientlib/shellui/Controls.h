#pragma once

#include "runtime/display/Filter.h"
#include "runtime/display/Touch.h"

namespace rt {
class TextInput;
}

/// What makes a control of any view.
namespace shellui {

/// Shows a view without its colours.
std::shared_ptr<rt::Filter> greyFilter();
/// `UIHelper::btnEnable` or `btnDisable`. Null is passed over.
void setUsable(const rt::DisplayObject::Ptr& control, bool isUsable);

/// Calls when a finger on the view comes into that phase, unless a scroller has taken it by then.
void onTouch(rt::DisplayObject& view, rt::TouchPhase phase, const rt::Lifetime& life,
             std::function<void()> call);
void onTouch(rt::DisplayObject& view, rt::TouchPhase phase, const rt::Lifetime& life,
             std::function<void(const rt::Touch&)> call);

/// For an input that gets the focus: waits until the tap that brought it has placed the caret.
void moveCaretToEnd(rt::TextInput& input, const rt::Lifetime& life);

}  // namespace shellui
