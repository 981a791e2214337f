/*
 * Keeps track of which areas of the picture are painted. A tap makes an area current and reports
 * its name, draw paints it, and complete plays the main animation once the owner calls it.
 */
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LCQuestionSkeletonAnimation.h"

#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"

namespace orvel::letUsColor {
namespace {

const QString AREA_PREFIX = "armatures/color";

}  // namespace

LCQuestionSkeletonAnimation::LCQuestionSkeletonAnimation(const rt::Armature::Ptr& main)
    : _picture(main, AREA_PREFIX) {
    _picture.onTap = [this](const ColouringPicture::Part& area) {
        _current = area;
        if (selectedCallback) selectedCallback(area->name());
    };
}

QString LCQuestionSkeletonAnimation::numberOf(const QString& areaName) {
    // For "armatures/color3" this is "3"; a second digit would be cut off.
    return areaName.mid(AREA_PREFIX.size(), 1);
}

bool LCQuestionSkeletonAnimation::draw() {
    if (!_current) return false;
    // A painted area takes no more taps until complete has played.
    _current->display()->setTouchable(false);
    showFirstFrame(*_current, "draw");
    _painted.insert(_current);
    // A set counts an area once, however often it is drawn.
    return _painted.size() == _picture.parts().size();
}

void LCQuestionSkeletonAnimation::complete() {
    for (const ColouringPicture::Part& area : _picture.parts())
        showFirstFrame(*area, "complete");
    // Registered before the animation starts, so its end is not missed.
    _picture.main().on(rt::Armature::COMPLETE, _life, [this] {
        for (const ColouringPicture::Part& area : _picture.parts())
            area->display()->setTouchable(true);
    });
    _picture.main().animation().gotoAndPlay("start", 0);
}

}  // namespace orvel::letUsColor
