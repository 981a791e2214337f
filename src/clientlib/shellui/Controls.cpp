#include "clientlib/shellui/Controls.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/controls/TextInput.h"

namespace shellui {

std::shared_ptr<rt::Filter> greyFilter() {
    static const auto grey = std::make_shared<rt::ColorMatrixFilter>(UIHelper::GRAY_MATRIX);
    return grey;
}

void setUsable(const rt::DisplayObject::Ptr& control, bool isUsable) {
    isUsable ? UIHelper::btnEnable(control.get()) : UIHelper::btnDisable(control.get());
}

void onTouch(rt::DisplayObject& view, rt::TouchPhase phase, const rt::Lifetime& life,
             std::function<void()> call) {
    view.on(rt::events::TOUCH, life, [&view, phase, call](const rt::TouchEvent& event) {
        if (event.touch(view, phase)) call();
    });
}

void moveCaretToEnd(rt::TextInput& input, const rt::Lifetime& life) {
    rt::clock().after(0, life, [input = rt::shared(&input)] {
        const int end = int(input->text().size());
        input->editor()->selectRange(end, end);
    });
}

}  // namespace shellui
