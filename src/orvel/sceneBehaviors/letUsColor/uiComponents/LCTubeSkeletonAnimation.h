#pragma once

#include "plumo/SUSkeletonMovie.h"

namespace orvel::letUsColor {

/// A tube of paint, which can have any colour.
class LCTubeSkeletonAnimation {
public:
    virtual ~LCTubeSkeletonAnimation() = default;

    plumo::SUSkeletonMovie::Ptr movie;
    /// Black for an unknown name.
    virtual void setColor(const QString& color);

protected:
    static void tint(const rt::Armature* armature, const QString& bone, const QString& color);
};

/// The splash of a paint that was put on the wrong area.
class LCFailSkeletonAnimation : public LCTubeSkeletonAnimation {
public:
    void setColor(const QString& color) override;
};

}  // namespace orvel::letUsColor
