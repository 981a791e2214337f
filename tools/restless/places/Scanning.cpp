/*
 * Opens the scanner, with the camera pointed at an empty text for seed 1, at book/301 for seed 3,
 * and left alone for even seeds.
 */
#include "pupil/ways/Scanning.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

PLACE(scanner) {
    ways::signInAtOnce(tablet);
    if (seed % 2) ways::pointCameraAt(seed % 4 == 1 ? "" : "book/301");
    ways::openScanner(pupil);
}
