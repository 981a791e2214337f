#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/common/view/RollingArea.h"

namespace praxo::reading {

/// The answers beside a passage. Its handle "btnMove" slides it aside and back, and it sends
/// "MOVE_START" at the beginning of each slide.
class SidePanel : public shellui::SUContainer {
public:
    static constexpr double MINI_X = 550;

    void onCreateComplete() override;
    bool isAside() const { return _isAside; }

protected:
    explicit SidePanel(double asideX) : _asideX(asideX) {}

    /// Stands beside the passage at once, and is empty.
    void clear();
    virtual void moveComplete() {}

    RollingArea::Ptr _scrollContainer;

private:
    void move();
    void rest(bool isAside);

    double _asideX;
    bool _isAside = false;
    rt::TouchLock _moveLock;
    rt::Lifetime _moveLife;
};

}  // namespace praxo::reading
