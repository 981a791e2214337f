#pragma once

#include "clientlib/shellui/scrolling/SlidePageManager.h"
#include "runtime/display/Tween.h"

#include <deque>
#include <memory>

namespace shellui {

/// Scrolls through a long list with a few views that stand one slot apart. The list follows the
/// finger, glides on when it lifts and stops at its ends; a drag can pull it one slot further.
/// onOrderChanged asks for new contents: showList()[k] shows the entry curIndex() - 1 + k.
///
/// The offset lasts from drag to drag: 0 shows the first entries, maxOffsetPosition() the last.
class SlideListManager : public SlidePageManager {
public:
    explicit SlideListManager(Items items, double duration = 0.8, bool isHorizontal = true,
                              bool isReverse = false, double scaleFactor = -1);

    std::function<void()> onOffsetChangeHandler;

    /// How many slots the list can scroll. No view moves.
    void setMaxSlideNum(int slots);
    int maxSlideNum() const { return _maxSlideNum; }
    double maxOffsetPosition() const { return -_maxSlideNum * _slop; }

    /// A running glide must be stopped before.
    void startDragMove() override;
    /// Comes with each offset, before dragMove().
    void updateVelocityData(double offset);
    void dragMove(double offset) override;
    /// With `operate` the list glides on, or back from beyond an end.
    void stopDragMove(bool operate = false) override;
    void stopTween();

    /// To the end, or to an entry. No view moves, and the caller fills them.
    void moveToLast();
    void setCurIndex(int index) override;

    void destroy() override;

private:
    void realMove(double delta);
    void release(double velocity);
    double calculateVelocity();
    void throwToPosition(double target, double seconds);
    void compleHandler();

    int _maxSlideNum = 2;
    double _curtRatio = 0;  // the offset in slots
    std::shared_ptr<rt::Tween> _curtTween;

    // Design units for each millisecond.
    double _velocity = 0;
    std::deque<double> _previousVelocity;  // latest first
    qint64 _previousTime = 0;
};

}  // namespace shellui
