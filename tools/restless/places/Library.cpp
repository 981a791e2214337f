/*
 * Prepares the school's works or a book's code, then leaves her in the library, at the code or at
 * a video.
 */
#include "pupil/ways/Library.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

PLACE(library) {
    ways::haveWork(tablet, "LB_QAP_ST_v2");
    if (seed % 2) ways::stockLibrary(tablet, 14);
    ways::signInAtOnce(tablet);
    ways::openLibrary(pupil);
    // Seed 3 has the stocked library without the delay, seed 2 the delay alone, seed 6 neither.
    if (seed % 3) tablet.server.setFault(".bin", school::Fault::delay(3000));
}

PLACE(library_code) {
    ways::signInAtOnce(tablet);
    ways::showBookCode(tablet, {ways::KITE_BOOK_ID});
    tablet.server.setFault(".bin", school::Fault::delay(3000));
}

PLACE(library_video) {
    // Chooses the work and the tile to watch together, since the two must match.
    const bool isReading = seed % 2;
    ways::haveWork(tablet, isReading ? "LB_QAP_ST_v2" : "LB_QAP_RBS_v2");
    ways::signInAtOnce(tablet);
    ways::openLibrary(pupil);
    ways::watchWork(pupil, isReading ? "mcRecord" : "mcRebus");
}
