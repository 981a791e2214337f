#pragma once

#include "clientlib/sound/SoundObject.h"
#include "orvel/data/LibraryMP3VO.h"

namespace orvel {

/// Names a sound of the book itself among the pupil's recordings. One that is not loaded lasts 0.
inline LibraryMP3VO bookSoundEntry(const QString& path, const SoundObject::Ptr& sound) {
    return {"$$$" + path, sound ? int(sound->length()) : 0};
}

}  // namespace orvel
