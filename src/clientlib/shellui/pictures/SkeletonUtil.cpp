/*
 * Collects the armatures nested in a figure and changes settings on all movements of a single
 * armature. The setters don't descend: a caller applies them to each entry of the collected list.
 */
#include "clientlib/shellui/pictures/SkeletonUtil.h"

namespace shellui {

std::vector<rt::Armature::Ptr> SkeletonUtil::getChildArmature(const rt::Armature::Ptr& armature,
                                                              bool containSelf,
                                                              bool ignoreUnnamed) {
    std::vector<rt::Armature::Ptr> found;
    if (!armature) return found;
    if (containSelf) found.push_back(armature);
    for (const auto& bone : armature->bones()) {
        const rt::Armature::Ptr child = bone->childArmature();
        if (!child) continue;
        // Skipping a child skips its whole branch, named figures inside it included. The armature
        // passed in at first is not tested.
        if (ignoreUnnamed && child->animation().movementId() == MOVEMENTID_UNNAMED) continue;
        // With A inside the root and B inside A, this yields A, B; the root comes first only with
        // containSelf.
        const auto branch = getChildArmature(child, true, ignoreUnnamed);
        found.insert(found.end(), branch.begin(), branch.end());
    }
    return found;
}

void SkeletonUtil::clearAnimationFadeInTime(rt::Armature* armature) {
    if (!armature) return;
    for (auto& movement : armature->animation().movements())
        movement.fadeInTime = 0;
}

void SkeletonUtil::setAnimationLoop(rt::Armature* armature, int playTimes) {
    if (!armature) return;
    for (auto& movement : armature->animation().movements())
        movement.playTimes = playTimes;
}

}  // namespace shellui
