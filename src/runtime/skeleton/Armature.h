#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/skeleton/SkeletonData.h"

#include <QString>
#include <QStringList>

#include <memory>
#include <vector>

namespace rt {

class Armature;
class Slot;

/// Plays the movements of an armature.
class SkeletonAnimation {
public:
    /// Fade and length of one movement, as this armature plays it.
    struct MovementState {
        QString name;
        double duration;
        double fadeInTime;
        int playTimes;
        /// Off: between keys that name no easing the bones stand still, then jump.
        bool autoTween = true;
    };

    /// Starts a movement; a negative argument takes the movement's own value, an unknown name does
    /// nothing and answers false. playTimes 0 repeats without end. The picture follows with the
    /// next advanceTime(), and with advanceTime(0) at once, without a fade.
    bool gotoAndPlay(const QString& movement, double fadeInTime = -1, double duration = -1,
                     int playTimes = -1);
    /// Shows one moment of a movement and stands still there; play() goes on from it.
    bool gotoAndStop(const QString& movement, double seconds = 0);
    /// Goes on, and starts a finished movement anew.
    void play();
    void stop();

    QStringList movementList() const;
    std::vector<MovementState>& movements() { return _movements; }
    const QString& movementId() const { return _movementId; }
    bool isPlaying() const { return _isPlaying; }
    bool isComplete() const { return _isComplete; }
    /// Also for the armatures inside.
    double timeScale = 1;

private:
    friend class Armature;
    friend class SkeletonFactory;

    bool select(const QString& movement, double fadeInTime);
    /// Moves on by so many seconds; answers whether a round ended with that.
    bool advance(double seconds);
    /// Sends what lay on the way. A listener may start another movement, which ends it.
    void announce(bool isRoundOver);
    double fadeShare() const { return _fadeTime < _fadeIn ? _fadeTime / _fadeIn : 1; }
    void end();

    Armature* _armature = nullptr;
    std::vector<MovementState> _movements;
    const SkeletonData::Movement* _movement = nullptr;
    size_t _index = 0;
    QString _movementId;
    double _time = 0;      // in the movement
    double _speed = 1;     // of that time
    double _fadeIn = 0;    // seconds
    double _fadeTime = 0;  // of them that have passed
    int _playTimes = -1;   // -1: the movement's own
    qint64 _rounds = 0;
    size_t _nextCue = 0;
    quint64 _starts = 0;  // tells whether a listener started another one
    bool _isStarted = false;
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
    /// Null for a bone that never shows anything.
    Slot* slot() const { return _slot; }
    /// What its slot shows, or null.
    DisplayObject::Ptr display() const;
    /// The armature that its slot shows now, or null.
    std::shared_ptr<Armature> childArmature() const;

private:
    friend class Armature;
    friend class SkeletonAnimation;
    friend class SkeletonFactory;
    friend class Slot;

    void follow(const SkeletonData::Timeline* timeline);
    /// Passes the keys up to that time; answers the last.
    const SkeletonData::Key& keyAt(double time);
    void moveTo(double time, double fadeShare, bool autoTween);

    QString _name;
    Bone* _parent = nullptr;
    Slot* _slot = nullptr;
    BonePose _rest;
    BonePose _pose;  // of the animation
    double _alpha = 1;
    BonePose _fadePose;  // where a fade began
    double _fadeAlpha = 1;
    Matrix _matrix;
    const SkeletonData::Timeline* _timeline = nullptr;
    int _key = -1;                            // the last one passed
    const QString* _childMovement = nullptr;  // that a key asked for
};

/// A place in the stacking order where a bone shows one of several pictures. What it shows bears
/// the bone's name.
class Slot {
public:
    virtual ~Slot() = default;

    const QString& name() const { return _name; }
    Bone* bone() const { return _bone; }
    const DisplayObject::Ptr& display() const { return _display; }
    /// Code may put any display object in the place of the animation's; null gives it back. The
    /// object's pivot comes to lie where that of the picture was.
    void setDisplay(DisplayObject::Ptr display);
    const std::shared_ptr<Armature>& childArmature() const { return _childArmature; }
    /// A hidden slot stays hidden whatever the animation shows.
    bool visible() const { return _isVisible; }
    void setVisible(bool isVisible);

private:
    friend class Armature;
    friend class Bone;
    friend class SkeletonFactory;

    void show(int index);
    void refresh();
    /// Puts the display where its bone is.
    void place();

    QString _name;
    Bone* _bone = nullptr;
    DisplayObject::Ptr _display;
    std::shared_ptr<Armature> _childArmature;
    std::vector<DisplayObject::Ptr> _displays;
    std::vector<std::shared_ptr<Armature>> _armatures;  // null where a picture is
    std::vector<Matrix> _places;                        // on the bone
    size_t _current = 0;
    double _alpha = 1;
    Matrix _matrix;
    bool _isPlaced = false;
    bool _isReplaced = false;
    bool _isShown = true;    // by the animation
    bool _isVisible = true;  // by code
};

/// One built skeleton. It sends "movementChange", "start", "complete" and "loopComplete" (data: the
/// movement), and for keys that say so "frameEvent" and "soundEvent" (data: their text).
class Armature : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<Armature>;

    static inline const QString MOVEMENT_CHANGE = "movementChange";
    static inline const QString START = "start";
    static inline const QString COMPLETE = "complete";
    static inline const QString LOOP_COMPLETE = "loopComplete";
    static inline const QString FRAME_EVENT = "frameEvent";
    static inline const QString SOUND_EVENT = "soundEvent";

    Armature();

    const QString& name() const { return _name; }
    /// What to put on the display list.
    const Sprite::Ptr& display() const { return _display; }
    SkeletonAnimation& animation() { return _animation; }
    const SkeletonAnimation& animation() const { return _animation; }
    const std::vector<std::unique_ptr<Bone>>& bones() const { return _bones; }
    Bone* getBone(const QString& name) const;
    Slot* getSlot(const QString& name) const;
    /// Takes a bone off, with its slot and all bones that hang on it. Displays taken from it before
    /// stay usable.
    void removeBone(const Bone* bone);
    /// The description it was built from; null for an armature made by hand.
    const SkeletonData::ArmatureData* data() const { return _armatureData; }

    /// Moves the animation on and puts every part in its place; 0 only does the latter.
    void advanceTime(double seconds);
    void dispose() override;

private:
    friend class SkeletonFactory;
    friend class SkeletonAnimation;

    void pose();
    void advanceChildren(double seconds);

    QString _name;
    SkeletonData::Ptr _data;
    const SkeletonData::ArmatureData* _armatureData = nullptr;
    Sprite::Ptr _display;
    SkeletonAnimation _animation;
    std::vector<std::unique_ptr<Bone>> _bones;
    std::vector<std::unique_ptr<Slot>> _slots;
};

}  // namespace rt
