#pragma once

#include "orvel/sceneBehaviors/common/colouring/ColouringPicture.h"

namespace orvel::letUsCount3 {

/// A picture whose parts are coloured by tinting the image on their bone "color".
class CountDrawViewPlayer : public ColouringPicture {
public:
    static inline const QString ANIMA_NAME_PREFIX = "armatures/mc";
    /// No paint is as white as this.
    static constexpr quint32 UNCOLORED = 0xFFFFFF;

    explicit CountDrawViewPlayer(rt::Armature::Ptr main)
        : ColouringPicture(std::move(main), ANIMA_NAME_PREFIX) {
        clearColor();
    }

    /// Null for a part that cannot be coloured.
    static rt::Image::Ptr fillOf(const Part& part) { return imageOn(*part, "color"); }

    void clearColor() {
        for (const Part& part : parts())
            if (const rt::Image::Ptr fill = fillOf(part)) fill->setColor(UNCOLORED);
    }
};

}  // namespace orvel::letUsCount3
