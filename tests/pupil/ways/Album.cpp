/*
 * Puts a photo into the photo picker's album folder and picks one there by its name.
 */
#include "pupil/ways/Album.h"

#include "runtime/app/PhotoPicker.h"

#include <QDir>

namespace ways {

void putIntoAlbum(const QImage& photo, const QString& name) {
    const QDir album(rt::PhotoPicker::albumFolder());
    // mkpath(".") makes the album folder itself and also succeeds when it is there.
    if (!album.mkpath(".") || !photo.save(album.filePath(name), "PNG"))
        throw rt::Error("cannot save " + album.filePath(name));
}

void pickPhoto(Pupil& pupil, const QString& name) {
    pupil.waitToTouch(name);
    pupil.look("album");
    pupil.tap(name);
}

}  // namespace ways
