#pragma once

#include "runtime/skeleton/Armature.h"

namespace orvel {

/// No cross-fades and no automatic tweening, also in the armatures inside; of those that share a
/// name only the one in front is treated. A lone movement "unnamed" begins to repeat at once.
void clearSkeletonAnimationFadinTime(rt::Armature* armature);

/// Without such a movement it stops where it stands.
void showFirstFrame(rt::Armature& armature, const QString& movement);

}  // namespace orvel
