#pragma once

#include "clientlib/sound/SoundObject.h"
#include "orvel/data/LibraryMP3VO.h"

namespace orvel {

inline const QString BOOK_SOUND_SIGN = "$$$";

/// Names a sound of the book itself among the pupil's recordings. One that is not loaded lasts 0.
inline LibraryMP3VO bookSoundEntry(const QString& path, const SoundObject::Ptr& sound) {
    return {BOOK_SOUND_SIGN + path, sound ? int(sound->length()) : 0};
}
inline bool isBookSound(const QString& url) {
    return url.startsWith(BOOK_SOUND_SIGN);
}

}  // namespace orvel
