/*
 * Drives the list of course videos from the lobby to the player: a unit is selected by its place,
 * downloaded, started and then steered with the player's buttons.
 */
#include "pupil/ways/Videos.h"

#include "pupil/ways/Lists.h"
#include "shell/video/view/VideoUnitView.h"

namespace ways {

void openVideos(Pupil& pupil) {
    pupil.tap("mv");
    pupil.waitToTouch("videoList/btnBack");
}

Thing videoSlot(int place) {
    return onScreen(Thing::of<VideoUnitView>())
        .where(QString::number(place), [place](const rt::DisplayObject& slot) {
            // The static cast relies on Thing::of letting nothing but a VideoUnitView through.
            return static_cast<const VideoUnitView&>(slot).unitIndex() == place;
        });
}

void selectVideo(Pupil& pupil, int place) {
    // A big slot is the selected one already and gets no second tap.
    if (!pupil.waitFor<VideoUnitView>(videoSlot(place))->isBig()) pupil.tap(videoSlot(place));
}

void downloadVideo(Pupil& pupil) {
    pupil.tap("mvShow/btnDownload");
    pupil.waitToTouch("startBtn");
}

void startVideo(Pupil& pupil) {
    pupil.tap("startBtn");
    pupil.waitFor("video");
}

void pressPlayerButton(Pupil& pupil, const QString& button) {
    if (!pupil.sees(button)) pupil.tap("video");
    pupil.tap(button);
}

}  // namespace ways
