/*
 * Plays a recording and shows the statements to judge about it. initSkin fetches the list and the
 * player, buildExercise fills both and leaves the list at its end, and onArrived rolls it to the
 * top before playing. stopSounds can break off that roll, and the touch lock tells it whether one
 * is under way.
 */
#include "praxo/listeningTF/ListeningBaseController.h"

namespace praxo::listeningTF {

namespace {

constexpr qint64 ROLL_UP_AFTER = 500;  // ms

}  // namespace

ListeningBaseController::ListeningBaseController(LearningBaseApp& app)
    : JudgingController(app, "listening_skin", SlidingContainer::TweenOffset) {}

void ListeningBaseController::initSkin() {
    _container = skinItem<ItemContainer>("container");
    _recording.emplace(_app.soundManager(), *skinItem<shellui::SUContainer>("sound"),
                       PromptPlayer::Button::Restarts);
}

void ListeningBaseController::releaseSkin() {
    _recording.reset();
    _container.reset();
}

void ListeningBaseController::buildExercise() {
    const learning::ExerciseCell& cell = exercise().cell(0);
    _recording->setSound(cell.question.sound);
    const auto atlas = moduleAtlas(_app.isTeens() ? "teens" : "kids");
    int position = 0;
    for (const auto& row : _container->createItems(cell.components, *atlas))
        addStatement(position++, row->pair());
    // Starts at the end, from where onArrived rolls back to the top.
    _container->list().scrollTo(0, _container->list().maxVerticalPosition());
}

void ListeningBaseController::onArrived() {
    // A list that fits its window has nowhere to roll, so the recording starts at once.
    if (_container->list().maxVerticalPosition() == 0) return _recording->play();
    // Held until the roll is over; stopSounds reads it as the sign that the roll still runs.
    _rollUpLock = lockPlayer();
    rt::Steps(_rollUpLife)
        .wait(ROLL_UP_AFTER)
        .await([this](const auto& done) { _container->list().rollTo(0, done); })
        .then([this] {
            _rollUpLock.release();
            _recording->play();
        })
        .run();
}

void ListeningBaseController::stopSounds() {
    // The player is gone after releaseSkin.
    if (_recording) _recording->stop();
    // A panel may open during the roll, when the time of a test is up.
    if (!_rollUpLock.isHeld()) return;
    // Ends the waiting steps first; otherwise their last one could still start the recording after
    // the stop.
    _rollUpLife.restart();
    _rollUpLock.release();
    _container->list().jumpToTop();
}

}  // namespace praxo::listeningTF
