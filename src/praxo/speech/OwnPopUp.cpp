/*
 * Keeps hold of the one window it has put up, so that show can replace it and close can remove it;
 * the timer of showFor hangs on a lifetime that each close restarts.
 */
#include "praxo/speech/OwnPopUp.h"

#include "runtime/base/Clock.h"

namespace praxo::speech {

void OwnPopUp::show(const rt::DisplayObject::Ptr& window, Veil veil) {
    close();
    _window = window;
    _popUps.addPopUp(window, true, shellui::PopUpDelegate::PRIORITY_NORMAL, true, veil.color,
                     veil.alpha, false);
}

void OwnPopUp::showFor(qint64 ms, const rt::DisplayObject::Ptr& window, Veil veil,
                       std::function<void()> then) {
    show(window, veil);
    rt::clock().after(ms, _life, [this, then = std::move(then)] {
        close();
        if (then) then();
    });
}

void OwnPopUp::close() {
    _life.restart();
    // The member is emptied first, so a further close, as in the destructor, removes nothing.
    if (const auto window = std::exchange(_window, nullptr)) _popUps.removePopUp(window);
}

}  // namespace praxo::speech
