#pragma once

#include "shell/exercise/packages/PackageView.h"
#include "shell/lists/PopIn.h"
#include "shell/lists/WaitingTaps.h"

/// A page of packages: two rows of tiles in the middle of the screen.
class PackagePageView : public shellui::SUContainer {
public:
    static constexpr int ITEM_NUM = 8;

    // Data: the tile that was tapped.
    static inline const QString EVT_UPDATE_PACKAGE_RES = "EVT_UPDATE_PACKAGE_RES";
    static inline const QString EVT_START_EXE = "EVT_START_EXE";
    static inline const QString EVT_TWEEN_END = "EVT_TWEEN_END";

    struct Grid {
        QSize tile;
        /// From a tile to its neighbours.
        QSize pitch;
    };

    void onCreateComplete() override;
    void setGrid(const Grid& grid) { _grid = grid; }
    void requireGestureToFail(const rt::Gesture::Ptr& pan) { _taps.requireGestureToFail(pan); }

    /// Without packages the page is hidden.
    void updateData(const std::vector<rt::Value>& packages);
    /// EVT_TWEEN_END follows.
    void popIn();

private:
    QPoint placeOf(int index) const;

    Grid _grid;
    std::vector<PackageView::Ptr> _tiles;
    int _count = 0;
    WaitingTaps _taps;
    PopIn _popIn;
};
