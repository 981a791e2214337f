#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "runtime/display/TouchLock.h"
#include "shell/exercise/units/UnitGroup.h"
#include "shell/lists/WaitingTaps.h"

/// An icon for each group of units, to jump to it.
class NavigateBar : public shellui::SUContainer {
public:
    /// A tap beside the icons.
    static inline const QString EVT_EXIT_NAVIGATE_BAR = "EVT_EXIT_NAVIGATE_BAR";
    /// Data: the index of another group than the current one.
    static inline const QString EVT_JUMP_TO_INDEX = "EVT_JUMP_TO_INDEX";

    void onCreateComplete() override;
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }

    void resetNum(const std::vector<UnitGroup::Type>& types);
    void setCurtPageIndex(int index);

    /// Unfolds from the middle, behind all but the first child of the parent.
    void open(rt::Sprite& parent, const std::function<void()>& onEnd);
    /// Fades and leaves its parent.
    void close(const std::function<void()>& onEnd);
    /// The same at once, without a call.
    void remove();

private:
    void placeIcons();
    void iconTapped(int index);

    std::shared_ptr<shellui::SUPageIndexBar> _icons;
    std::vector<UnitGroup::Type> _types;
    int _curtIndex = 0;
    double _baseX = 0;
    WaitingTaps _taps;
    rt::TouchLock _closing;
    rt::Lifetime _movement;
};
