#pragma once

#include "pupil/ways/Ways.h"

#include <QImage>

/// The scan screen, with a camera and an album of the pupil's own.
namespace ways {

/// A book on a table, with the code where the scanner's window is. Without a text it has none.
QImage photoOfCode(const QString& text);

/// From now on this tablet has a camera, which sees that photo.
void pointCameraAt(const QString& code);

/// From the lobby. On a tablet without a camera she confirms the message.
void openScanner(Pupil& pupil);
/// Puts the picture into the album and picks it there.
void scanPhoto(Pupil& pupil, const QImage& photo);

}  // namespace ways
