/*
 * Counts drum beats against the syllables of a word. Each touch that ends on the touch area adds a
 * beat, sounds it, shows the other drum and restarts a pause. When the pause runs out, the count
 * is judged and further beats are ignored. getReady() sets the state both for the first try and
 * after a reset.
 */
#include "orvel/sceneBehaviors/listenAndDrum/ListenAndDrumBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "runtime/base/Random.h"
#include "runtime/display/HandCursor.h"

namespace orvel::listenAndDrum {
namespace {

using Page = ListenAndDrumBehavior;

constexpr double LONGEST_PAUSE = 2.2;

}  // namespace

void Page::initCounting(const QuestionVO& question) {
    _syllables = int(question.questionComponents.size());
    mLeftDrum = mModuleView->getItem<plumo::SUSkeletonMovie>("leftDrum");
    mRightDrum = mModuleView->getItem<plumo::SUSkeletonMovie>("rightDrum");
    mTouchArea = mModuleView->getItem("touchArea");
    rt::useHandCursor(*mTouchArea, _life);
    // Not onRelease(): quick beats are no double taps.
    shellui::onTouch(*mTouchArea, rt::TouchPhase::Ended, _life,
                     [this] { onTouchAreaTouchedHandler(); });
    getReady();
}

QStringList Page::syllableSoundsOf(const QuestionVO& question) const {
    QStringList paths;
    for (const auto& syllable : question.questionComponents)
        paths << syllable->soundPath;
    return paths;
}

void Page::getReady() {
    _beats = 0;
    _isJudged = false;
    showDrum(mLeftDrum);
    mTouchArea->setVisible(true);
}

void Page::onTouchAreaTouchedHandler() {
    if (_isJudged) return;
    ++_beats;
    // Drops the pause begun by the beat before; otherwise the try would be judged 2.2 seconds
    // after the first beat, however long she goes on.
    cancelSteps();
    steps().wait(LONGEST_PAUSE).then([this] { showCorrect(); }).run();
    soundBeat();
    // Beat 1 plays the left drum, beat 2 the right, beat 3 the left again.
    const plumo::SUSkeletonMovie::Ptr drum = _beats % 2 ? mLeftDrum : mRightDrum;
    showDrum(drum);
    drum->play(1);
}

void Page::soundBeat() {
    // With three syllables, beat 3 sounds index 2 and colours parts 0 to 2; beat 4 is a mere hit.
    if (_beats > _syllables) return playHit();
    mWordContainer->playSoundAtIndex(_beats - 1);
    mWordContainer->showPartColorfulText(0, _beats - 1);
}

void Page::playHit() {
    // Picked at the first surplus beat and then kept, so later ones sound alike.
    if (!mHitSound) mHitSound = effectNamed(rt::random() > 0.5 ? "hit1" : "hit2");
    mWordContainer->stopAllSounds();
    steps().play(mHitSound).run();
}

void Page::showDrum(const plumo::SUSkeletonMovie::Ptr& shown) {
    for (const plumo::SUSkeletonMovie::Ptr& drum : {mLeftDrum, mRightDrum}) {
        drum->stop();
        drum->setVisible(drum == shown);
    }
}

void Page::showCorrect() {
    _isJudged = true;
    mWordContainer->stopAllSounds();
    // Too many beats are as wrong as too few: for three syllables both 2 and 4 fail.
    const bool isRight = _beats == _syllables;
    steps()
        .lockApp()
        .play(isRight ? Effect::CORRECT : Effect::WRONG)
        .wait(ANSWER_DELAY)
        .play(isRight ? Effect::FINISHED : Effect::SHOW_CORRECT)
        .then([this] { showAnswer(); })
        .run();
}

void Page::showAnswer() {
    showDrum(nullptr);
    mTouchArea->setVisible(false);
    mWordContainer->bigMode();
}

void Page::onReset(const rt::Value& restoreData) {
    SyllablePage::onReset(restoreData);
    getReady();
}

}  // namespace orvel::listenAndDrum
