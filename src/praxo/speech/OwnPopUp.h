#pragma once

#include "clientlib/shellui/popups/PopUpDelegate.h"

namespace praxo::speech {

/// One window of a controller over the player. It goes with this object, and leaves the other
/// pop-ups alone.
class OwnPopUp {
public:
    struct Veil {
        quint32 color;
        double alpha;
    };
    static constexpr Veil WHITE{0xFFFFFF, 0.4};
    static constexpr Veil DARK{0x000000, 0.2};

    explicit OwnPopUp(shellui::PopUpDelegate& popUps) : _popUps(popUps) {}
    ~OwnPopUp() { close(); }

    /// Modal and centred, in place of the former one.
    void show(const rt::DisplayObject::Ptr& window, Veil veil = WHITE);
    void showFor(qint64 ms, const rt::DisplayObject::Ptr& window, Veil veil = WHITE,
                 std::function<void()> then = {});
    void close();

private:
    shellui::PopUpDelegate& _popUps;
    rt::DisplayObject::Ptr _window;
    rt::Lifetime _life;
};

}  // namespace praxo::speech
