/*
 * Sets a picture beside a spoken passage with gaps, and shows a sound button when the module has
 * sound. Button and track talk through events in both directions: the button starts and stops the
 * sound, and the track's group events go back to the button as messages. The frame is laid round
 * the picture again whenever its size may have changed.
 */
#include "praxo/essay/EssayLRWController.h"

namespace praxo::essay {

EssayLRWController::EssayLRWController(LearningBaseApp& app)
    : SpokenEssayController(app, {{446, 155, 558, 505}, {447, 150, 543, 513}, 510, {7, 5}}) {}

void EssayLRWController::registerUiBuilder() {
    registerItem<PicItem>("PicItem");
    registerItem<SoundItem>("SoundItem");
}

void EssayLRWController::initSkin() {
    SpokenEssayController::initSkin();
    const auto button = skinItem("sound");
    button->setVisible(hasSound());
    button->on(SoundItem::PLAY, _moduleLife, [this] { _track->playByWo(); });
    button->on(SoundItem::STOP, _moduleLife, [this] { stopSounds(); });
    // Two track events lead to the same stop message, so the button hears of the end whether the
    // group stops or the track does.
    for (const auto& [type, message] : {std::pair(SoundGroup::GROUP_PLAY, SoundItem::MIC_PLAY),
                                        std::pair(SoundGroup::GROUP_STOP, SoundItem::MIC_STOP),
                                        std::pair(SoundGroup::STOP, SoundItem::MIC_STOP)})
        _track->on(type, _moduleLife, [button, message] { button->dispatchEventWith(message); });
}

void EssayLRWController::buildExercise() {
    SpokenEssayController::buildExercise();
    picture()->init(getSUSkeletonMovie(exercise().cell(0).question.image), hasSound());
    framePicture();
}

void EssayLRWController::framePicture() {
    Backdrop::surround(*skinItem("pictureFrame"),
                       picture()->window().translated(0, picture()->y()));
}

void EssayLRWController::releaseExercise() {
    SpokenEssayController::releaseExercise();
    picture()->destroy();
}

void EssayLRWController::onTyping(bool isTyping) {
    SpokenEssayController::onTyping(isTyping);
    isTyping ? picture()->beSmall() : picture()->beBig();
    // Comes after the change of size, because the frame is measured from the picture's window.
    framePicture();
}

void EssayLRWController::btnExplainClickHandler() {
    SpokenEssayController::btnExplainClickHandler();
    lockDuringExplanation(skinItem("sound"));
}

}  // namespace praxo::essay
