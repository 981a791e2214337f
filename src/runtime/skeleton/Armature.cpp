/*
 * Turns the time of an animation into places, alphas and chosen pictures. Armature::advanceTime()
 * lets the animation move its clock, pose() has the bones blend their keys and chain their
 * matrices, and the slots carry the results over to their displays. Armatures inside follow after
 * that, and the armature's own events go out last. Parents must stand before their children in the
 * list of bones, since pose() and removeBone() go through it once.
 */
#include "runtime/skeleton/Armature.h"

#include <cmath>
#include <numbers>

namespace rt {

namespace {

/// The parts of an armature. Those that are hidden wait at their last place and do not count in its
/// size.
class Figure : public Sprite {
public:
    // Where no child counts, the answer is an empty rectangle at the point that the matrix moves
    // the origin to, so the figure still has a position.
    QRectF transformedBounds(const Matrix& matrix) const override {
        if (clipRect()) return Sprite::transformedBounds(matrix);
        QRectF bounds;
        for (const DisplayObject::Ptr& child : children())
            if (child->visible())
                bounds |= child->transformedBounds(child->transformation().then(matrix));
        return bounds.isNull() ? QRectF(matrix.tx, matrix.ty, 0, 0) : bounds;
    }
};

double between(double a, double b, double share) {
    return a + (b - a) * share;
}

// Rotation is blended as a plain number, so keys at 0 and 4π turn twice; only a fade takes the
// short way, in moveTo().
BonePose between(const BonePose& a, const BonePose& b, double share) {
    return {between(a.x, b.x, share), between(a.y, b.y, share),
            between(a.rotation, b.rotation, share), between(a.scaleX, b.scaleX, share),
            between(a.scaleY, b.scaleY, share)};
}

BonePose sum(const BonePose& a, const BonePose& b) {
    return {a.x + b.x, a.y + b.y, a.rotation + b.rotation, a.scaleX * b.scaleX,
            a.scaleY * b.scaleY};
}

}  // namespace

DisplayObject::Ptr Bone::display() const {
    return _slot ? _slot->display() : nullptr;
}

Armature::Ptr Bone::childArmature() const {
    return _slot ? _slot->childArmature() : nullptr;
}

// Freezes the pose and alpha as they stand, even amid a fade, as the start of the next one. The
// key goes back to -1 so that keyAt() begins at the front.
void Bone::follow(const SkeletonData::Timeline* timeline) {
    _timeline = timeline;
    _key = -1;
    _childMovement = nullptr;
    _fadePose = _pose;
    _fadeAlpha = _alpha;
}

// Only moves forward: a time that goes back needs _key at -1 first, as follow() and
// SkeletonAnimation::advance() set it. With keys at 0, 0.5 and 1, a time of 0.7 stops at the
// second. If several of the keys passed ask for a child movement, the last one wins.
const SkeletonData::Key& Bone::keyAt(double time) {
    static const SkeletonData::Key rest;
    if (!_timeline) return rest;
    const auto& keys = _timeline->keys;
    while (size_t(_key + 1) < keys.size() && keys[size_t(_key + 1)].time <= time)
        if (!keys[size_t(++_key)].movement.isEmpty()) _childMovement = &keys[size_t(_key)].movement;
    return keys[size_t(std::max(_key, 0))];
}

void Bone::moveTo(double time, double fadeShare, bool autoTween) {
    const SkeletonData::Key& key = keyAt(time);
    // Without a timeline _key stays -1, which keeps the null _timeline from being read here.
    const bool isOnTheWay = _key >= 0 && size_t(_key + 1) < _timeline->keys.size();
    const bool isTweened = key.curve && (autoTween || !key.easing.isEmpty());
    const SkeletonData::Key& next =
        isOnTheWay && isTweened ? _timeline->keys[size_t(_key + 1)] : key;
    // Where the pose is held, next is key itself, so the length is 0 and an empty curve is not
    // called. Between keys at 1 and 3, a time of 1.5 asks the curve for 0.25.
    const double length = next.time - key.time;
    const double share = length > 0 ? key.curve((time - key.time) / length) : 0;
    _pose = between(key.pose, next.pose, share);
    _alpha = between(key.alpha, next.alpha, share);
    // From 350 to 10 degrees the difference is -340, whose remainder by 360 is 20. The start
    // becomes -10, and the bone turns by 20 degrees instead of 340.
    if (fadeShare < 1) {
        // The short way round, however often either of them has turned.
        _fadePose.rotation = _pose.rotation - std::remainder(_pose.rotation - _fadePose.rotation,
                                                             2 * std::numbers::pi);
        _pose = between(_fadePose, _pose, fadeShare);
        _alpha = between(_fadeAlpha, _alpha, fadeShare);
    }
    if (_slot) _slot->show(key.display);
}

void Slot::show(int index) {
    const bool isShown = index >= 0;
    const size_t current = isShown ? size_t(index) : _current;
    if (isShown == _isShown && current == _current) return;
    _isShown = isShown;
    _current = current;
    refresh();
}

void Slot::setVisible(bool isVisible) {
    _isVisible = isVisible;
    refresh();
}

// While a display put in by code stands here, the animation's own pictures are hidden and there is
// no child armature. Clearing _isPlaced makes the next place() write matrix and alpha again, as
// the display may be another one.
void Slot::refresh() {
    if (_displays.empty()) return;
    const bool isVisible = _isShown && _isVisible;
    for (size_t i = 0; i < _displays.size(); ++i)
        _displays[i]->setVisible(isVisible && !_isReplaced && i == _current);
    if (_isReplaced)
        _display->setVisible(isVisible);
    else
        _display = _displays[_current];
    _childArmature = _isReplaced ? nullptr : _armatures[_current];
    _isPlaced = false;
}

void Slot::setDisplay(DisplayObject::Ptr display) {
    if (_displays.empty() || display == _display) return;
    if (_isReplaced) _display->removeFromParent();
    _isReplaced = bool(display);
    if (display) {
        const DisplayObject* below = _displays.back().get();
        if (Sprite* parent = below->parent())
            parent->addChildAt(display, parent->getChildIndex(below) + 1);
        _display = std::move(display);
    }
    refresh();
    place();
}

// Writes only what changed. A replacement uses the place of the picture that is current beneath
// it.
void Slot::place() {
    if (_displays.empty()) return;
    const Matrix matrix = _places[_current].then(_bone->_matrix);
    const bool isMoved = !_isPlaced || matrix != _matrix;
    const bool isFaded = !_isPlaced || _alpha != _bone->_alpha;
    _isPlaced = true;
    if (isFaded) _display->setAlpha(_alpha = _bone->_alpha);
    if (!isMoved) return;
    _matrix = matrix;
    const double pivotX = _display->pivotX();
    const double pivotY = _display->pivotY();
    _display->setTransformation(matrix);
    _display->setPivotX(pivotX);
    _display->setPivotY(pivotY);
}

Armature::Armature() : _display(std::make_shared<Figure>()) {
    _animation._armature = this;
}

Bone* Armature::getBone(const QString& name) const {
    for (const auto& bone : _bones)
        if (bone->name() == name) return bone.get();
    return nullptr;
}

Slot* Armature::getSlot(const QString& name) const {
    for (const auto& slot : _slots)
        if (slot->name() == name) return slot.get();
    return nullptr;
}

// One pass finds all descendants because parents come first: with root, arm and hand, removing the
// arm marks it, then the hand through its parent.
void Armature::removeBone(const Bone* bone) {
    std::vector<const Bone*> gone;
    const auto isGone = [&](const Bone* other) {
        return std::find(gone.begin(), gone.end(), other) != gone.end();
    };
    for (const auto& other : _bones)
        if (other.get() == bone || (other->parent() && isGone(other->parent())))
            gone.push_back(other.get());
    // Slots go before the bones, because the test reads each slot's bone.
    std::erase_if(_slots, [&](const std::unique_ptr<Slot>& slot) {
        if (!isGone(slot->bone())) return false;
        slot->setDisplay(nullptr);
        for (const DisplayObject::Ptr& display : slot->_displays)
            display->removeFromParent();
        return true;
    });
    std::erase_if(_bones, [&](const std::unique_ptr<Bone>& other) { return isGone(other.get()); });
}

void Armature::advanceTime(double seconds) {
    if (_display->isDisposed()) return;
    const double passed = seconds * _animation.timeScale;
    const bool isRefresh = seconds == 0;
    if (passed <= 0 && !isRefresh) return;

    const auto self = weak_from_this().lock();  // a listener may let go of it
    const bool isMoving = _animation._isPlaying && !isRefresh;
    // If a child's listener restarts or disposes this armature, the count changes and announce()
    // is left out, as the time no longer belongs to the movement that was advanced.
    const quint64 starts = _animation._starts;
    if (isRefresh && !_animation._isStarted) _animation._fadeIn = 0;
    const bool isRoundOver = isMoving && _animation.advance(passed);
    if (isMoving || isRefresh) pose();
    // Children move even while this armature stands still. Time scales multiply on the way down:
    // 0.1 seconds at scale 2 here and 0.5 in the child stay 0.1.
    advanceChildren(passed);
    if (isMoving && starts == _animation._starts) _animation.announce(isRoundOver);
}

void Armature::pose() {
    const double time = _animation._time;
    const double fadeShare = _animation.fadeShare();
    const auto& movements = _animation._movements;
    const bool autoTween = !movements.empty() && movements[_animation._index].autoTween;
    for (const auto& bone : _bones) {
        bone->moveTo(time, fadeShare, autoTween);
        bone->_matrix = sum(sum(bone->_rest, bone->_pose), bone->offset).matrix();
        if (bone->parent()) bone->_matrix = bone->_matrix.then(bone->parent()->_matrix);
    }
    for (const auto& slot : _slots)
        slot->place();
}

void Armature::advanceChildren(double seconds) {
    // Listeners of a child may take bones off.
    for (size_t i = 0; i < _slots.size(); ++i) {
        const Slot& slot = *_slots[i];
        const Armature::Ptr child = slot.childArmature();
        // A hidden child stands still, and a movement asked of it waits in the bone until it shows
        // or another takes its place.
        if (!child || !slot._isShown || !slot._isVisible) continue;
        SkeletonAnimation& animation = child->animation();
        const QString* movement = std::exchange(slot.bone()->_childMovement, nullptr);
        const bool isPlayingIt =
            movement && animation.isPlaying() && animation.movementId() == *movement;
        if (movement && !isPlayingIt) animation.gotoAndPlay(*movement);
        child->advanceTime(seconds);
    }
}

// Once their lists are empty, the slots ignore calls to setDisplay(), refresh() and place().
void Armature::dispose() {
    _animation.end();
    for (const auto& slot : _slots) {
        for (const Armature::Ptr& armature : std::exchange(slot->_armatures, {}))
            if (armature) armature->dispose();
        slot->_displays.clear();
        slot->_display.reset();
        slot->_childArmature.reset();
    }
    _display->removeFromParent(true);
    EventDispatcher::dispose();
}

}  // namespace rt
