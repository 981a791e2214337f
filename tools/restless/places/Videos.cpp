#include "pupil/ways/Videos.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

// A video that plays takes real time, so hers are broken or never arrive.
PLACE(video_list) {
    ways::signInAtOnce(tablet, seed % 4 ? "20150001" : "");
    ways::openVideos(pupil);
    const auto broken = school::Fault::content("no film");
    tablet.server.setFault(".mp4", seed % 2 ? broken : school::Fault::silence(1000));
}

PLACE(video_list_playing) {
    ways::signInAtOnce(tablet);
    ways::openVideos(pupil);
    ways::downloadVideo(pupil);
    ways::selectVideo(pupil, 1 + seed % 4);
    ways::downloadVideo(pupil);
}
