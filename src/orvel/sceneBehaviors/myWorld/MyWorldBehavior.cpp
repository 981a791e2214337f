/*
 * Shows the picture of the first question, fitted to the screen around the page, and lets a tap
 * start or stop it together with its sounds. onReady builds the page once, toggle switches by
 * whether the picture is playing, and a reset ends in the same stop as a second tap.
 */
#include "orvel/sceneBehaviors/myWorld/MyWorldBehavior.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/StampHelper.h"

namespace orvel::myWorld {

void MyWorldBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    showPicture();
    StampHelper::addVersionStamp(*mModuleView);
}

void MyWorldBehavior::showPicture() {
    if (exercise().questions.empty()) return;
    const ResourcesVO media =
        exercise().questions.front()->questionStem->resources.value_or(ResourcesVO());
    const plumo::SUSkeletonMovie::Ptr movie = movieOf(media.imagePaths.value(0));
    if (!movie) return;
    // Index 0 puts the movie behind whatever the module view already holds.
    mModuleView->addChildAt(movie, 0);
    const QRectF screen = screenAroundPage();
    fitInto(*movie, screen);
    movie->setX(screen.center().x() - movie->width() / 2);
    _picture.attach(movie, soundsOf(media.soundPaths));
    onRelease(*movie, _life, [this] { toggle(); });
}

void MyWorldBehavior::toggle() {
    if (_picture.isPlaying()) return stop();
    oneSound().take(_life, [this] { _picture.stop(); });
    _picture.play();
}

void MyWorldBehavior::stop() {
    _picture.stop();
    // There is no movie if the page had no picture, and a reset still comes through here.
    if (_picture.movie()) _picture.movie()->stop();
}

void MyWorldBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    stop();
}

}  // namespace orvel::myWorld
