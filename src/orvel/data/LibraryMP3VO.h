#pragma once

#include <QString>

namespace orvel {

/// One sound of a recorded story.
struct LibraryMP3VO {
    /// The address of an upload, or the path of one of the book's own sounds.
    QString url;
    /// Its length in ms.
    int time = 0;
};

}  // namespace orvel
