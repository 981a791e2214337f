/*
 * Opens the lists of homework and of course units, with account, course or delayed files chosen by
 * the seed.
 */
#include "pupil/ways/Lists.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

PLACE(homework_list) {
    const QStringList accounts{"20150001", "20150003", "20150005", ""};
    ways::signInAtOnce(tablet, accounts[seed % accounts.size()]);
    ways::openHomework(pupil);
}

PLACE(homework_packages) {
    ways::signInAtOnce(tablet);
    ways::openHomework(pupil);
    ways::openHomeworkUnit(pupil, seed % 2);
}

PLACE(unit_list) {
    ways::signInAtOnce(tablet);
    // Seeds 3, 6 and 9 take the second course, the others the first.
    ways::openCourse(pupil, seed % 3 ? "你好英语" : "走出去学英语");
}

PLACE(unit_downloads) {
    ways::signInAtOnce(tablet);
    ways::openCourse(pupil);
    // Set once the course is open, so that opening it is not slowed.
    tablet.server.setFault(seed % 2 ? ".zip" : ".mp4", school::Fault::delay(3000));
}

PLACE(unit_video) {
    ways::signInAtOnce(tablet);
    ways::openCourse(pupil);
    // The same tile is tapped twice, and tipPlay has to show before the second tap.
    pupil.tap(ways::videoTile());
    pupil.waitFor("tipPlay");
    pupil.tap(ways::videoTile());
}
