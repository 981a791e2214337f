/*
 * Tints the colour parts of two skeleton movies by colour name. The tube nests its parts in child
 * armatures, reached through partOf, while the other movie has the bones directly on its armature;
 * both end in tint.
 */
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LCTubeSkeletonAnimation.h"

#include "orvel/sceneBehaviors/common/colouring/ColorConst.h"
#include "orvel/sceneBehaviors/common/colouring/ColouringPicture.h"

namespace orvel::letUsColor {
namespace {

constexpr int DROPS = 7;

// Null at any step gives null, which tint skips, so a skeleton without one of the parts still gets
// its other parts coloured.
const rt::Armature* partOf(const rt::Armature* tube, const QString& name) {
    const rt::Bone* bone = tube ? tube->getBone(name) : nullptr;
    return bone ? bone->childArmature().get() : nullptr;
}

}  // namespace

void LCTubeSkeletonAnimation::tint(const rt::Armature* armature, const QString& bone,
                                   const QString& color) {
    if (const auto image = armature ? ColouringPicture::imageOn(*armature, bone) : nullptr)
        image->setColor(ColorConst::getColorUintByName(color));
}

void LCTubeSkeletonAnimation::setColor(const QString& color) {
    const rt::Armature* tube = movie->armature().get();
    tint(partOf(tube, "tube1"), "color1", color);
    tint(partOf(tube, "tube2"), "color2", color);
    // The bones count from 1: paintColor1 to paintColor7.
    for (int drop = 1; drop <= DROPS; ++drop)
        tint(partOf(tube, "paint"), "paintColor" + QString::number(drop), color);
}

void LCFailSkeletonAnimation::setColor(const QString& color) {
    for (const char* bone : {"color1", "color2"})
        tint(movie->armature().get(), bone, color);
}

}  // namespace orvel::letUsColor
