#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/skeleton/SkeletonData.h"

#include <QString>
#include <QStringList>

#include <memory>
#include <vector>

namespace rt {

class Armature;

/// Plays the movements of an armature.
class SkeletonAnimation {
public:
    /// Fade and length of one movement, as this armature plays it.
    struct MovementState {
        QString name;
        double duration;
        double fadeInTime;
        int playTimes;
    };

    /// Starts a movement; a negative argument takes the movement's own value, an unknown name does
    /// nothing and answers false. playTimes 0 repeats without end.
    bool gotoAndPlay(const QString& movement, double fadeInTime = -1, double duration = -1,
                     int playTimes = -1);
    void play();
    void stop();

    QStringList movementList() const;
    std::vector<MovementState>& movements() { return _movements; }
    const QString& movementId() const { return _movementId; }
    bool isPlaying() const { return _isPlaying; }
    bool isComplete() const { return _isComplete; }
    double timeScale = 1;

private:
    friend class Armature;
    Armature* _armature = nullptr;
    std::vector<MovementState> _movements;
    QString _movementId;
    double _time = 0;
    double _fade = 0;
    int _left = 0;
    bool _isPlaying = false;
    bool _isComplete = false;
};

/// A point that parts hang on. Its pose is the animation's, plus what code adds through `offset`.
class Bone {
public:
    const QString& name() const { return _name; }
    /// Null for a bone of the armature itself.
    Bone* parent() const { return _parent; }
    BonePose offset;
    /// In the armature's space, after the last advanceTime().
    const Matrix& matrix() const { return _matrix; }
    /// The armature that one of its slots shows now, or null.
    std::shared_ptr<Armature> childArmature() const;

private:
    friend class Armature;
    QString _name;
    Bone* _parent = nullptr;
    BonePose _pose;
    BonePose _own;
    Matrix _matrix;
    std::vector<class Slot*> _slots;
};

/// A place in the stacking order where a bone shows one of several pictures.
class Slot {
public:
    const QString& name() const { return _name; }
    Bone* bone() const { return _bone; }
    const DisplayObject::Ptr& display() const { return _display; }
    /// Code may put any display object in the place of the animation's; null gives it back.
    void setDisplay(DisplayObject::Ptr display);
    const std::shared_ptr<Armature>& childArmature() const { return _childArmature; }

private:
    friend class Armature;
    friend class SkeletonFactory;
    QString _name;
    Bone* _bone = nullptr;
    DisplayObject::Ptr _display;
    std::shared_ptr<Armature> _childArmature;
    std::vector<DisplayObject::Ptr> _displays;
    std::vector<std::shared_ptr<Armature>> _armatures;
    std::vector<BonePose> _poses;
    bool _isReplaced = false;
};

/// One built skeleton. It sends "movementChange", "start", "complete" and "loopComplete" (data: the
/// movement), and for keys that say so "frameEvent" and "soundEvent" (data: their text).
class Armature : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<Armature>;

    const QString& name() const { return _name; }
    /// What to put on the display list.
    const Sprite::Ptr& display() const { return _display; }
    SkeletonAnimation& animation() { return _animation; }
    const SkeletonAnimation& animation() const { return _animation; }
    const std::vector<std::unique_ptr<Bone>>& bones() const { return _bones; }
    const std::vector<std::unique_ptr<Slot>>& slotList() const { return _slots; }
    Bone* getBone(const QString& name) const;
    Slot* getSlot(const QString& name) const;

    /// Moves the animation on and puts every part in its place; 0 only does the latter.
    void advanceTime(double seconds);
    void dispose() override;

private:
    friend class SkeletonFactory;
    friend class SkeletonAnimation;
    QString _name;
    SkeletonData::Ptr _data;
    const SkeletonData::ArmatureData* _armatureData = nullptr;
    Sprite::Ptr _display;
    SkeletonAnimation _animation;
    std::vector<std::unique_ptr<Bone>> _bones;
    std::vector<std::unique_ptr<Slot>> _slots;
};

}  // namespace rt
