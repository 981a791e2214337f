#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "clientlib/shellui/pictures/SkeletonUtil.h"
#include "plumo/SUContainer.h"

namespace plumo {

using shellui::SkeletonUtil;

/// An animated figure whose movements follow each other without blending.
class SUSkeletonMovie : public shellui::SUSkeletonMovie {
public:
    using Ptr = std::shared_ptr<SUSkeletonMovie>;
    /// Movements are named so, with a number.
    static inline const QString SK_MOVEMENT_PREFIX = "movie_";

    explicit SUSkeletonMovie(rt::Armature::Ptr armature);
    static Ptr build(const Item& item, Factory& factory);
    /// The figure of that number; null when there is none.
    static Ptr createSkeletonMovie(rt::SkeletonFactory* factory, int index = 1);

    /// Ends with the movement.
    bool isPlaying() const override;
};

}  // namespace plumo
