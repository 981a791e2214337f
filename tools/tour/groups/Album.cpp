/*
 * Puts two pictures of the screen into the album, one of the lobby and one of an open book, then
 * picks the first from within the book.
 */
#include "pupil/ways/Album.h"

#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/display/Screen.h"
#include "tour/Tour.h"

/// Her photos are pictures of the screen.
TOUR(Album, "album") {
    ways::signInAtOnce(tablet);
    ways::putIntoAlbum(rt::Screen::current().snapshot(), "lobby.png");
    ways::openModule(tablet, "LB_QAP_RBS_v2");
    ways::putIntoAlbum(rt::Screen::current().snapshot(), "book.png");
    pupil.tap("btnPics");
    pupil.tap("album");
    ways::pickPhoto(pupil, "lobby.png");
    pupil.look("album-stamp");
}
