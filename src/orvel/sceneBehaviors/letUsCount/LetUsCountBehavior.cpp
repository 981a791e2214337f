/*
 * Connects the picture, the counter and the row of numbers, which know nothing of each other. A
 * tap on the picture raises its count, and updateCount passes that on to the other two. When the
 * last thing is counted, the finishing sound plays, the picture replays the count while the row
 * lights up the numbers, and the reward follows. Beside this runs a tip timer that is set back by
 * whatever the pupil does. Sounds of the three are kept apart by stopping the others whenever one
 * starts.
 */
#include "orvel/sceneBehaviors/letUsCount/LetUsCountBehavior.h"

#include "runtime/base/Clock.h"

namespace orvel::letUsCount {
namespace {

constexpr int TIP_DELAY_MS = 5000;

}  // namespace

ComponentBuilderMap LetUsCountBehavior::getComponentBuilderMap() {
    using plumo::Factory;
    // ProgressContainerView builds its numbers by the names BigProgressUI and SmallProgressUI, so
    // these must agree with its modes. One class serves both sizes.
    return {{"CountMainUI", Factory::builderOf<CountMainView>()},
            {"CounterUI", Factory::builderOf<CounterView>()},
            {"BigProgressUI", Factory::builderOf<ProgressView>()},
            {"SmallProgressUI", Factory::builderOf<ProgressView>()},
            {"ProgressContainerUI", Factory::builderOf<ProgressContainerView>()}};
}

void LetUsCountBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addResetButton([this] {
        reset();
        // onReset stops the tip, so the wait has to be started anew here.
        startTipTimer();
        playEffect(Effect::RESET);
    });
    _picture = adopted(mModuleView->getItem<CountMainView>("countMainUI"));
    _counter = adopted(mModuleView->getItem<CounterView>("counterUI"));
    _row = adopted(mModuleView->getItem<ProgressContainerView>("progressContainerUI"));

    const auto& questions = exercise().questions;
    if (!questions.empty() && !questions.front()->questionComponents.empty()) {
        setUpPicture(*questions.front());
        setUpCounter(*questions.front());
    }
    // Comes after setUpPicture, which sets mTotalNum. Without a question the total stays 0 and the
    // row still gets its shorter length.
    setUpRow();
    updateCount();
}

void LetUsCountBehavior::setUpPicture(const QuestionVO& question) {
    QStringList numbers;
    for (const QuestionComponentVO::Ptr& component : question.questionComponents)
        numbers << component->soundPath;
    // There is one component for each number to be said, so their count is also the number of
    // things.
    mTotalNum = int(numbers.size());
    _picture->setTotalCount(mTotalNum);
    _picture->setImagePath(question.questionStem->imagePath);
    _picture->setSoundPaths(numbers);

    _picture->on(CountMainView::COUNT_NUM_CHANGE_START, _life, [this] { onCountStart(); });
    // On the last count this event comes just before COUNT_COMPLETE, whose handler then locks the
    // sides again and drops the timer started here.
    _picture->on(CountMainView::COUNT_NUM_CHANGE_COMPLETE, _life, [this] {
        startTipTimer();
        setSidesTouchable(true);
    });
    _picture->on(CountMainView::COUNT_COMPLETE, _life, [this] { onCountComplete(); });
    // The index has already moved on when this is sent, so after the first replayed thing it is 1
    // and lights the first number.
    _picture->on(CountMainView::PLAYBACK_NUM_CHANGE_START, _life,
                 [this] { _row->setHighLightNum(_picture->playbackIndex()); });
    _picture->on(CountMainView::PLAYBACK_COMPLETE, _life, [this] { onPlaybackComplete(); });
}

void LetUsCountBehavior::setUpCounter(const QuestionVO& question) {
    _counter->setQuestion(question.questionComponents.front()->imagePath,
                          question.questionStem->soundPath);
    _counter->on(CounterView::SOUND_START, _life, [this] {
        _row->stopSound();
        _picture->stopSound();
        startTipTimer();
    });
}

void LetUsCountBehavior::setUpRow() {
    std::vector<SoundObject::Ptr> names;
    // Names are fetched for the whole row, not just for the total: 7 things need the sounds 1 to
    // 10.
    for (int number = 1; number <= ProgressContainerView::lengthFor(mTotalNum); ++number)
        names.push_back(effectNamed(QString::number(number)));
    // Must precede setLength, which hands the sounds to the numbers as it builds them.
    _row->setSoundObjects(names);
    _row->setLength(mTotalNum);
    _row->on(ProgressContainerView::SOUND_START, _life, [this] {
        _counter->stopAll();
        _picture->stopSound();
        startTipTimer();
    });
    mModuleView->addChild(_row);
}

void LetUsCountBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    mHasTotalCompleted = false;
    startTipTimer();
}

void LetUsCountBehavior::onCountStart() {
    _counter->stopAll();
    _row->stopSound();
    // Row and counter stay locked until thing and number have ended, so a tap there cannot cut the
    // count short.
    setSidesTouchable(false);
    updateCount();
    stopTip();
}

void LetUsCountBehavior::onCountComplete() {
    // From now on startTipTimer just clears the timer, until a reset or a new entry.
    mHasTotalCompleted = true;
    _row->setHighLightNum(0);
    setSidesTouchable(false);
    stopTip();
    // Bound to the current round, so a reset during the sound keeps the replay from starting.
    mSceneHelperPlugin->playSoundEffect_finished(untilReset().bind([this] {
        _counter->hideMagnifier();
        _picture->playback();
    }));
}

void LetUsCountBehavior::onPlaybackComplete() {
    reward().show(*mModuleView, Reward::Ends::WithSound);
    setSidesTouchable(true);
    _row->setHighLightNum(0);
}

void LetUsCountBehavior::updateCount() {
    // With 5 things and 2 counted, the counter shows 3, and the row goes to 2 and lights it.
    _counter->setCount(mTotalNum - _picture->count());
    _row->setCount(_picture->count());
    _row->setHighLightNum(_picture->count());
}

void LetUsCountBehavior::setSidesTouchable(bool isTouchable) {
    _row->setTouchable(isTouchable);
    _counter->setTouchable(isTouchable);
}

void LetUsCountBehavior::startTipTimer() {
    // Drops the tip that was waiting, so the five seconds run from the latest call.
    _tipTimer.restart();
    if (mHasTotalCompleted) return;
    // The call hangs on both lifetimes: the timer's, which a restart ends, and that of the page.
    rt::clock().after(TIP_DELAY_MS, _tipTimer, _life.bind([this] { _counter->playAnimation(); }));
}

void LetUsCountBehavior::stopTip() {
    _tipTimer.restart();
    _counter->stopAnimation();
}

void LetUsCountBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _picture->reset();
    _counter->reset();
    _row->reset();
    setSidesTouchable(true);
    mHasTotalCompleted = false;
    // Needs the picture to be reset already, as it reads the count from there.
    updateCount();
    stopTip();
}

}  // namespace orvel::letUsCount
