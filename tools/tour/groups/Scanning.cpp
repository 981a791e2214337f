/*
 * Scans a photo without a code and then looks through the camera, which is pointed at a book only
 * after the first scanner is closed.
 */
#include "pupil/ways/Scanning.h"

#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(Scanner, "scan-") {
    signInAtOnce(tablet);
    openScanner(pupil);
    pupil.look("scan-album-only");
    scanPhoto(pupil, photoOfCode({}));
    pupil.waitFor(Thing::text("解析图片失败！"));
    pupil.look("scan-no-code");
    pupil.tap("确定");
    pupil.tap("scanner/btnBack");

    pointCameraAt("book/301");
    openScanner(pupil);
    pupil.wait(800);
    pupil.glance("scan-camera");
}
