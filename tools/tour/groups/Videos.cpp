/*
 * Takes pictures of the list of videos, of a download under way, of a film playing and of an empty
 * list. The server's faults and files are set just before the step that meets them, which holds
 * the passing states long enough for a picture.
 */
#include "pupil/ways/Videos.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(Videos, "videos-list", "videos-download", "videos-film", "videos-next") {
    signInAtOnce(tablet);
    openVideos(pupil);
    pupil.look("videos-list");

    selectVideo(pupil, 2);
    tablet.server.setFault(".mp4", school::Fault::silence(150'000));
    pupil.tap("btnDownload");
    pupil.wait(500);
    pupil.look("videos-download");
    pupil.tap("btnBack");
    answerPanel(pupil, "okBtn");

    // The silence on ".mp4" would otherwise hold up the download further down as well.
    tablet.server.clearFaults();
    openVideos(pupil);
    pupil.tap("btnNext");
    pupil.waitToTouch("btnPre");
    selectVideo(pupil, 3);
    downloadVideo(pupil);
    pupil.look("videos-next-course");
    // Spares the playing and its waits when just the other pictures are wanted.
    if (!pupil.isAskedFor("videos-film")) return;
    startVideo(pupil);
    pupil.wait(4500);
    pupil.tap("video");
    pupil.wait(1600);
    pupil.glance("videos-film");
}

TOUR(NoVideos, "videos-empty") {
    tablet.server.setFault(".mv.conf", school::Fault::delay(3000));
    tablet.server.files().put("/app/dorvi/course/vorizeviz.mv.conf", "{}");
    signInAtOnce(tablet);
    pupil.tap("mv");
    pupil.waitFor("videoList");
    pupil.look("videos-empty-waiting");
    pupil.waitToTouch("msgUI/confirmBtn");
    pupil.look("videos-empty");
}
