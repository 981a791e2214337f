/*
 * Walks through an armature and the armatures in its slots and sets up their movements, each
 * armature before those inside it.
 */
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"

#include <set>

namespace orvel {
namespace {

const QString ENDLESS_MOVEMENT = "unnamed";

void prepare(rt::Armature* armature, std::set<QString>& done) {
    // One set serves the whole walk, so a name met again ends its branch, which also keeps nested
    // armatures from going round in a circle.
    if (!armature || !done.insert(armature->name()).second) return;
    rt::SkeletonAnimation& animation = armature->animation();
    for (auto& movement : animation.movements()) {
        movement.fadeInTime = 0;
        movement.autoTween = false;
    }
    if (animation.movementList() == QStringList{ENDLESS_MOVEMENT}) {
        animation.movements().front().playTimes = 0;
        animation.gotoAndPlay(ENDLESS_MOVEMENT);
    }
    if (!armature->data()) return;
    const auto& all = armature->data()->slots;
    // Runs from the last slot to the first, so that the one in front is the first to claim a
    // shared name.
    for (auto described = all.rbegin(); described != all.rend(); ++described)
        if (const rt::Slot* slot = armature->getSlot(described->name))
            prepare(slot->childArmature().get(), done);
}

}  // namespace

void clearSkeletonAnimationFadinTime(rt::Armature* armature) {
    std::set<QString> done;
    prepare(armature, done);
}

void showFirstFrame(rt::Armature& armature, const QString& movement) {
    if (!armature.animation().gotoAndStop(movement)) armature.animation().stop();
}

}  // namespace orvel
