/*
 * Leads through up to five spoken questions, each heard a set number of times and then answered on
 * a track of its own. _phase goes from the directions to waiting, hearing and answering, then back
 * to waiting for the next question or on to done, where a retry starts the round again. It runs
 * beside the recording state of the base class, and showState() combines the two. In a closed
 * exercise the questions can only be picked and heard.
 */
#include "praxo/interpretation/InterpretationOralController.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/speech/Use.h"
#include "runtime/display/Screen.h"

using namespace praxo::speech;
using shellui::SUContainer;

namespace praxo::interpretation {

namespace {

constexpr int MOST_QUESTIONS = 5;
const QString HINT_TEXT = "Question will play ";
const QStringList PLAY_COUNTS{"only once", "twice",       "three times", "four times", "five times",
                              "six times", "seven times", "eight times", "nine times", "ten times"};
constexpr double REPLAY_GAP = 1;  // seconds

constexpr double BOUNCE_TIME = 0.3;  // seconds
constexpr qint64 BOUNCE_REST = 50;   // ms
constexpr double BOUNCE_DROP = 50;

}  // namespace

void InterpretationOralController::initSkin() {
    InterpretationBaseController::initSkin();
    // Remembered before anything moves the speaker, because bounceSpeaker() has to bring it back
    // here.
    _speakerPlace = {_speaker->x(), _speaker->y()};
    _btnsContainer.reset();
    const auto bind = [this](const rt::DisplayObject::Ptr& button, std::function<void()> call) {
        button->on(rt::events::TRIGGERED, _moduleLife, std::move(call));
    };
    bind(questionMicContainer()->getItem("btnPlayStatic"), [this] { playQuestion(); });
    bind(questionMicContainer()->getItem("btnPause"), [this] { pauseQuestion(); });
    bind(questionContainer()->getItem("btnSkipQuestion"), [this] { questionPlayComplete(); });
    bind(_speaker->btnRetry(), [this] { roundStart(); });
}

bool InterpretationOralController::isPlayable() const {
    return trackCount() >= 1 && trackCount() <= MOST_QUESTIONS;
}

// The first chooseQuestion() fills the controls but leaves the phase at Waiting, hence the change
// to Directions after it. The phase must be set before playDirection(), which calls back at once
// if the sound is missing; a later assignment would overwrite Waiting and keep the play button
// locked.
void InterpretationOralController::resetUI() {
    showCircles();
    _speaker->setVisible(!_hasClosed);
    questionContainer()->getItem("question_txt")->setVisible(!_hasClosed);
    chooseQuestion(0);
    if (_hasClosed) return;
    _phase = Phase::Directions;
    playDirection([this] { chooseQuestion(0); });
}

// The skin has a separate container for each number of questions, so the one of the last exercise
// is taken out first. The circles can be tapped only in a closed exercise.
void InterpretationOralController::showCircles() {
    if (_btnsContainer) _btnsContainer->removeFromParent();
    _btnsContainer = skinItem<SUContainer>("btnContainer" + QString::number(trackCount()));
    questionContainer()->addChild(_btnsContainer);
    questionContainer()->addChild(questionMicContainer());
    for (int i = 0; i < trackCount(); ++i) {
        shellui::setUsable(circle(i), _hasClosed);
        circle(i)->on(rt::events::TRIGGERED, _exerciseLife, [this, i] { chooseQuestion(i); });
    }
}

// The skin counts from 1: index 0 is "btn_1".
rt::DisplayObject::Ptr InterpretationOralController::circle(int index) const {
    return _btnsContainer->getItem("btn_" + QString::number(index + 1));
}

void InterpretationOralController::roundStart() {
    _hasRecord = _isExcused = false;
    hideExplainBtn();
    chooseQuestion(0);
}

void InterpretationOralController::chooseQuestion(int index) {
    stopQuestion();
    trackIndex = index;
    _phase = Phase::Waiting;
    // The clamp keeps the index into PLAY_COUNTS valid: 0 plays become 1, "only once", and 12
    // become 10, "ten times". A closed exercise plays once for each tap, whatever the hint says.
    const int plays = std::clamp(exercise().cell(index).replay_times, 1, int(PLAY_COUNTS.size()));
    _replayTiems = _hasClosed ? 1 : plays;
    questionContainer()
        ->getItem<rt::TextField>("question_txt")
        ->setText(HINT_TEXT + PLAY_COUNTS[plays - 1]);
    showState();
}

// The base class goes first, since it sets the headset and the speaker from the recording state
// alone. What follows overrides that: after the last question the speaker offers the retry, and
// before a question is heard, or once it is answered, the speaker is grey.
void InterpretationOralController::showState() {
    InterpretationBaseController::showState();
    showQuestion();
    if (_phase == Phase::Done) {
        skinItem("headset")->setVisible(false);
        return _speaker->playRetry();
    }
    const bool mayRecord = _phase == Phase::Answering && !_hasRecord;
    if (_state == STATE_IDLE && !mayRecord) setUse(_speaker, Use::Grey);
}

/// The play button stands in the place of the current question's number.
void InterpretationOralController::showQuestion() {
    const bool isHeard = _phase == Phase::Answering || _phase == Phase::Done;
    const auto player = questionMicContainer();
    // After hearing, the number returns in place of the player. A single question keeps its
    // player, which is then merely disabled.
    player->setVisible(!isHeard || trackCount() == 1);
    player->setX(circle(trackIndex)->x());
    shellui::setUsable(player, _phase == Phase::Waiting || _phase == Phase::Hearing);
    player->getItem("btnPlayStatic")->setVisible(!_isPlaying);
    player->getItem("btnPause")->setVisible(_isPlaying);
    questionContainer()
        ->getItem("btnSkipQuestion")
        ->setVisible(_phase == Phase::Hearing && !_hasClosed);
    for (int i = 0; i < trackCount(); ++i)
        circle(i)->setVisible(i != trackIndex || !player->visible());
}

/// Until the last question is done, Next and Finish lead from question to question.
void InterpretationOralController::showButtons() {
    if (_hasClosed || _phase == Phase::Done) return InterpretationBaseController::showButtons();
    hideButtons();
    if (!_hasRecord) return offerButton(btnNext(), false);
    offerUnlessBusy(trackIndex + 1 < trackCount() ? btnNext() : btnComplete());
}

void InterpretationOralController::btnNextClickHandler() {
    // The base class handles Next unless a recorded question of an open round is still to be left.
    const bool leaves = _hasClosed || _phase == Phase::Done || !_hasRecord;
    if (leaves) return InterpretationBaseController::btnNextClickHandler();
    if (trackIndex + 1 == trackCount()) {
        _phase = Phase::Done;
        return showState();
    }
    // The flag belongs to one question; left set, it would offer the next one as already answered.
    _hasRecord = false;
    chooseQuestion(trackIndex + 1);
    bounceSpeaker();
}

void InterpretationOralController::bounceSpeaker() {
    const auto look = [](QPointF place, double scale, double alpha) -> rt::Steps::Properties {
        return {{"x", place.x()},
                {"y", place.y()},
                {"scaleX", scale},
                {"scaleY", scale},
                {"alpha", alpha}};
    };
    // Centres the speaker at half its size: with a screen of 1000 and a width of 200, x is (1000 -
    // 100) / 2 = 450.
    const QPointF away((_app.screen_w - _speaker->width() / 2) / 2,
                       _speakerPlace.y() + BOUNCE_DROP);
    rt::Steps(_moduleLife)
        .tween(_speaker, BOUNCE_TIME, look(away, 0.5, 0), "easeIn")
        .wait(BOUNCE_REST)
        .tween(_speaker, BOUNCE_TIME, look(_speakerPlace, 1, 1), "easeInOutBack")
        .run();
}

// Restarting _playLife drops the old end listener and a waiting replay, so one end cannot be
// counted twice. The listener is then attached again, for a resumed sound too. A missing sound
// counts as heard, so the question can still be answered.
void InterpretationOralController::playQuestion() {
    _playLife.restart();
    if (_curtSound && _curtSound->paused())
        _curtSound->resume();
    else
        _curtSound = _app.soundManager()->playSound(exercise().cell(trackIndex).question.sound,
                                                    VantuAssetManager::GROUP_DEFAULT);
    if (!_curtSound) return questionPlayComplete();
    _curtSound->on(SoundObject::SOUND_END, _playLife, [this] { onPlayEnd(); });
    _phase = Phase::Hearing;
    _isPlaying = true;
    showState();
}

void InterpretationOralController::pauseQuestion() {
    // Also cancels a replay that is waiting out its gap.
    _playLife.restart();
    if (_curtSound) _curtSound->pause();
    _isPlaying = false;
    showState();
}

void InterpretationOralController::onPlayEnd() {
    // With two plays the first end leaves 1 and schedules a replay, and the second leaves 0 and
    // opens the answer.
    if (--_replayTiems <= 0) return questionPlayComplete();
    // On the frame clock, which stands still while the app is in the background.
    rt::Screen::current().juggler().add(
        std::make_shared<rt::DelayedCall>(_playLife.bind([this] { playQuestion(); }), REPLAY_GAP));
}

void InterpretationOralController::questionPlayComplete() {
    // Choosing the same question again resets the player, so it can be heard once more.
    if (_hasClosed) return chooseQuestion(trackIndex);
    stopQuestion();
    _phase = Phase::Answering;
    showState();
}

void InterpretationOralController::stopQuestion() {
    _playLife.restart();
    _isPlaying = false;
    if (const auto sound = std::exchange(_curtSound, nullptr)) sound->stop();
}

void InterpretationOralController::halt() {
    stopQuestion();
    InterpretationBaseController::halt();
}

}  // namespace praxo::interpretation
