#pragma once

#include "runtime/skeleton/Armature.h"

#include <vector>

namespace shellui {

class SkeletonUtil {
public:
    /// The movement of armatures that are no part of the animation.
    static inline const QString MOVEMENTID_UNNAMED = "unnamed";

    /// The armature and those inside it at any depth, each before its own.
    static std::vector<rt::Armature::Ptr> getChildArmature(const rt::Armature::Ptr& armature,
                                                           bool containSelf = true,
                                                           bool ignoreUnnamed = true);
    /// Its movements follow each other without blending.
    static void clearAnimationFadeInTime(rt::Armature* armature);
    /// How often each movement plays; 0: without end.
    static void setAnimationLoop(rt::Armature* armature, int playTimes = 0);
};

}  // namespace shellui
