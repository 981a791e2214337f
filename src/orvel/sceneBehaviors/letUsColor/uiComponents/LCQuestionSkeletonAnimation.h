#pragma once

#include "orvel/sceneBehaviors/common/colouring/ColouringPicture.h"

#include <set>

namespace orvel::letUsColor {

/// The picture, whose areas are named "armatures/color" and the one character of their number.
class LCQuestionSkeletonAnimation {
public:
    explicit LCQuestionSkeletonAnimation(const rt::Armature::Ptr& main);

    static QString numberOf(const QString& areaName);

    /// An area was tapped, and is the current one.
    std::function<void(const QString& areaName)> selectedCallback;
    /// Paints the current area, and answers whether that was the last.
    bool draw();
    /// Plays the finished picture.
    void complete();

private:
    ColouringPicture _picture;
    ColouringPicture::Part _current;
    std::set<ColouringPicture::Part> _painted;
    rt::Lifetime _life;
};

}  // namespace orvel::letUsColor
