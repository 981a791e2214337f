#pragma once

#include "pupil/ways/Ways.h"

#include <QImage>

namespace ways {

/// Saves it as a PNG file of that name.
void putIntoAlbum(const QImage& photo, const QString& name = "photo.png");
/// In the album that is open.
void pickPhoto(Pupil& pupil, const QString& name = "photo.png");

}  // namespace ways
