#pragma once

#include "runtime/display/DisplayObject.h"

#include <functional>
#include <vector>

namespace shellui {

/// Pages through any number of pages with a few views that stand in a row. The place, scale and
/// alpha that each view has at first is a slot. A drag moves the views between their slots; past
/// half a slot the first view goes to the other end, the index changes and onOrderChanged asks for
/// new contents: showList()[k] stands at slot k.
///
/// Forward moves the views towards slot 0 and counts up, or down in reverse mode.
class SlidePageManager {
public:
    using Items = std::vector<rt::DisplayObject::Ptr>;

    /// At least two views in the order of their coordinates. The scale factor, the pixels for each
    /// unit of a drag, is the screen's unless one is given.
    explicit SlidePageManager(Items items, double duration = 0.8, bool isHorizontal = true,
                              bool isReverse = false, double scaleFactor = -1);
    virtual ~SlidePageManager() = default;

    std::function<void()> onOrderChanged;
    /// A movement has ended. A step that is asked for from here is ignored.
    std::function<void()> onComplete;

    /// Ignored while something moves.
    virtual void startDragMove();
    /// By so many pixels since the last call.
    virtual void dragMove(double offset);
    /// The views go on to the next slots, or back to their own.
    virtual void stopDragMove(bool operate = false);
    /// One step; a positive duration (seconds) also holds for all later movements.
    void tweenToNext(double duration = -1);
    void tweenToPre(double duration = -1);
    /// Puts the views on the slots of their present order.
    void resetItems();
    /// The same in the middle of a drag or a step, which ends without a call.
    void halt();
    /// Lets go of the views. Nothing is called any more.
    virtual void destroy();

    int curIndex() const { return _curIndex; }
    virtual void setCurIndex(int index) { _curIndex = index; }
    /// The views by slot; in reverse mode from the last slot to the first.
    Items showList() const;
    /// How far the views were dragged, in design units; forward is negative.
    double offsetSum() const { return _offsetSum; }
    /// From one slot to the next.
    double slop() const { return _slop; }
    double duration() const { return _duration; }
    void setDuration(double seconds) { _duration = seconds; }
    bool isTweening() const { return _isTweening; }
    bool isDragging() const { return _isDragging; }

protected:
    struct Place {
        double x, y, scaleX, scaleY, alpha;
    };
    static void updateItemProerties(rt::DisplayObject& item, const Place& place);
    static void updateItemPropertiesByRatio(rt::DisplayObject& item, const Place& from,
                                            const Place& to, double ratio);
    /// Where the view of a slot is after a share of the way to the next one. A view that leaves the
    /// row changes the end at half the way.
    void shift(rt::DisplayObject& item, size_t slot, bool isForward, double ratio,
               bool isPastHalf) const;

    std::vector<Place> _slots;
    Place _startBorder;  // half a slot before the first
    Place _endBorder;    // and behind the last
    Items _showList;
    Items _oldShowList;  // at the start of the drag or step
    int _curIndex = 0;
    double _offsetSum = 0;
    double _slop = 0;
    double _scaleFactor;
    bool _isTweening = false;
    bool _isDragging = false;

private:
    /// One of the two ways that the row moves. One view leaves it at an end and comes in at the
    /// other.
    struct Way {
        int step;         // what the others add to their slot
        size_t wrapping;  // the slot of the one that leaves
        const Place& exit;
        const Place& entrance;
        size_t newSlot;
    };
    Way way(bool isForward) const;
    bool isWrapped() const { return _showList != _oldShowList; }

    void step(bool isForward, double duration);
    void move(bool isForward, bool goesOn, double seconds);
    void cross(const rt::DisplayObject::Ptr& item, bool isForward, double seconds);
    void tween(const rt::DisplayObject::Ptr& item, const Place& place, double seconds,
               std::function<void()> done);
    void changeOrder(bool isForward);
    void resetOrder();
    void compleHandler();

    double _duration;
    bool _isReverse;
    int _oldIndex = 0;
    int _count = 0;  // tweens that must end before the movement has

protected:
    rt::Lifetime _life;
};

}  // namespace shellui
