#pragma once

#include "runtime/base/SharedObject.h"
#include "runtime/base/Xml.h"
#include "runtime/display/Matrix.h"
#include "runtime/display/Tween.h"

#include <QString>

#include <map>
#include <memory>
#include <vector>

namespace rt {

/// Where something stands, relative to its parent bone.
struct BonePose {
    double x = 0, y = 0;
    double rotation = 0;  // radians, clockwise
    double scaleX = 1, scaleY = 1;

    Matrix matrix() const;
};

/// A skeleton description as it was read: armatures with their bones, slots and movements. See
/// docs/formats.md for the XML.
class SkeletonData : public SharedObject {
public:
    using Ptr = std::shared_ptr<SkeletonData>;

    /// Throws Error naming what is missing or does not fit together.
    static Ptr parse(const XmlElement::Ptr& description);

    struct Bone {
        QString name;
        QString parent;  // empty: the armature itself
        BonePose pose;
    };
    /// What a slot can show: a picture of the atlas or another armature.
    struct Display {
        QString name;
        bool isArmature = false;
        double pivotX = 0, pivotY = 0;  // in the picture's pixels; NaN: its middle
        BonePose pose;                  // relative to the bone
    };
    /// A bone has one slot at most.
    struct Slot {
        QString name;
        QString bone;
        QString blendMode;
        std::vector<Display> displays;  // shows the first at first
    };
    struct Key {
        double time = 0;  // seconds from the movement's start
        BonePose pose;    // added to the bone's own; scales multiply
        double alpha = 1;
        int display = 0;  // -1: nothing
        QString easing;   // to the next key: a transition's name, "none" to jump; empty: automatic
        QString event;    // sent when the movement passes this key
        QString sound;
        QString movement;            // for a child armature: what it plays from here
        Transition curve = nullptr;  // the easing; null jumps
    };
    struct Timeline {
        QString bone;
        std::vector<Key> keys;  // by time
    };
    struct Movement {
        QString name;
        double duration = 0;
        double fadeInTime = 0;
        int playTimes = 1;  // 0: without end
        std::vector<Timeline> timelines;
        std::vector<Key> cues;  // every key with an event or a sound, by time
    };
    struct ArmatureData {
        QString name;
        std::vector<Bone> bones;  // parents before children
        std::vector<Slot> slots;  // back to front
        std::vector<Movement> movements;
    };

    const ArmatureData* armature(const QString& name) const;
    const std::vector<ArmatureData>& armatures() const { return _armatures; }

    QString name;

private:
    std::vector<ArmatureData> _armatures;
};

}  // namespace rt
