#pragma once

#include "runtime/display/Image.h"
#include "runtime/skeleton/Armature.h"

namespace orvel {

/// Moves a main armature with the frames and lets its parts be tapped, and nothing else of it.
/// A part is hit on the pixels of its lowest picture, which is drawn on top and must never change.
class ColouringPicture {
public:
    using Part = rt::Armature::Ptr;

    /// The parts are the armatures inside whose name contains the prefix.
    ColouringPicture(rt::Armature::Ptr main, const QString& prefix);

    std::function<void(const Part&)> onTap;
    const std::vector<Part>& parts() const { return _parts; }
    rt::Armature& main() const { return *_main; }

    /// The image on a bone, for tinting; null when it shows none.
    static rt::Image::Ptr imageOn(const rt::Armature& armature, const QString& bone);

private:
    void addPart(const Part& part);

    rt::Armature::Ptr _main;
    std::vector<Part> _parts;
    rt::Lifetime _life;
};

}  // namespace orvel
