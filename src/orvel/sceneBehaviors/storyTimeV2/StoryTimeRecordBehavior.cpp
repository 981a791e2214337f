/*
 * Runs a page on which a pupil records the sentences of a story, card by card. A take goes from
 * startTake() through the recorder's events to onTakeFinish(), upload() and onUploadFinish(),
 * which enters it in the answer. _doing tells whether a take, an upload or a playback is under
 * way, and the handlers check it before they act. As the recorder answers by events, what has to
 * follow a playback or a second upload waits in _afterPlayback or _afterSecondUpload.
 */
#include "orvel/sceneBehaviors/storyTimeV2/StoryTimeRecordBehavior.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/sceneBehaviors/common/utils/BookSound.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "plumo/UIHelper.h"

namespace orvel::storyTimeV2 {
namespace {

using Page = StoryTimeRecordBehavior;
using Recorder = RecordControlPlugin;
using plumo::UIHelper;

const QString CARD = "RecordSentenceView";

constexpr QSizeF STORY_SIZE(692, 519), RECORD_SIZE(100, 100);
constexpr double STORY_Y = 48, RECORD_Y = 160;
constexpr QRectF PLAYBACK(620, 160, 60, 56);
constexpr double SECONDS_BEFORE_FIRST_CARD = 0.1;
constexpr double GAP_SECONDS = 1, WAIT_SECONDS = 5, LONGEST_TAKE_SECONDS = 60;

}  // namespace

ComponentBuilderMap Page::getComponentBuilderMap() {
    return {{CARD, plumo::Factory::builderOf<RecordSentenceView>()}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // The order counts from here: the story needs the panel's mask, the takes need the story's
    // animation names, and the cards and the answer need the takes.
    _panel = mModuleView->getItem<plumo::SUContainer>("recordCtn");
    initStory();
    _takes = {exercise().questions.at(0)->questionComponents, _story->animationNameList()};
    initButtons();
    initRecordViews();
    initCards();
    initLibraryAnswerVO();
}

void Page::initStory() {
    _story =
        makeView<StoryTimeView>(STORY_SIZE.width(), STORY_SIZE.height(), _panel->getItem("mask"));
    _story->setPosition((mSceneContentView->width() - STORY_SIZE.width()) / 2, STORY_Y);
    _story->setExerciseVO(sceneData->exercise);
    _story->on(StoryTimeView::PLAY_STATE_CHANGED, _life, [this] {
        // Only one thing sounds at a time: a story that starts silences the card and the playback,
        // and a card's sound stops the story in turn.
        if (!_story->isPlaying()) return;
        card().stopSound();
        stopPlayback();
    });
    mModuleView->addChildAt(_story, 0);
}

void Page::initButtons() {
    const auto button = [this](const QString& name, Way way) {
        const rt::DisplayObject::Ptr item = _panel->getItem(name);
        item->on(rt::events::TRIGGERED, _life, [this, way] { onMoveButton(way); });
        return item;
    };
    _preBtn = button("preSentenceBtn", Back);
    _nextBtn = button("nextSentenceBtn", On);
    // Goes on just as the next button does; onSlideComplete() decides which of the two shows.
    _finishBtn = button("finishBtn", On);
}

void Page::initRecordViews() {
    _recordView = mSceneHelperPlugin->createSceneCommonComponentRecordView<RecordView>();
    _recordView->setY(RECORD_Y);
    _recordView->setWidth(RECORD_SIZE.width());
    _recordView->setHeight(RECORD_SIZE.height());
    _recordView->on(RecordView::RECORD_CLICK, _life, [this] { onRecordButton(); });
    _panel->addChild(_recordView);

    _playbackView = mSceneHelperPlugin->createSceneCommonComponentPlaybackView<PlaybackView>();
    stretchInto(*_playbackView, PLAYBACK);
    _playbackView->setVisible(false);
    _playbackView->on(PlaybackView::PLAYBACK_CLICK, _life, [this] { onPlaybackButton(); });
    _panel->addChild(_playbackView);
}

void Page::initCards() {
    const auto makeCard = [this] {
        const auto card = makeComponent<RecordSentenceView>(CARD);
        // Lets a card be placed by its middle, as the pair stands at the middle of the page.
        card->setPivotX(UIHelper::half(card->width()));
        return card;
    };
    _cards = makeView<TwoCardsView>(std::vector{makeCard(), makeCard()}, _takes.sentences());
    _cards->setX(mSceneContentView->width() / 2);
    _cards->on(TwoCardsView::ANIMATION_START, _life, [this] { stopPlayback(); });
    _cards->on(TwoCardsView::ANIMATION_COMPLETE, _life, [this] { onSlideComplete(); });
    // A full progress bar ends the take just as the record button does.
    _cards->on(RecordSentenceView::PROGRESS_COMPLETE, _life, [this] { stopTake(); });
    _cards->on(RecordSentenceView::SOUND_STARTED, _life, [this] {
        _story->stop();
        stopPlayback();
    });
    _panel->addChild(_cards);
}

void Page::initLibraryAnswerVO() {
    // What she has read on an earlier day stays with the school until she reads the page anew.
    LibraryAnswerVO* answer = sceneData->libraryAnswer();
    // Called for its effect alone, which is to fill ugcResult.
    if (answer && !answer->isFinished) soundList(*answer);
}

std::vector<LibraryMP3VO>& Page::soundList(LibraryAnswerVO& answer) const {
    // The list is built once; later calls give the same one, with the uploads entered so far.
    if (answer.ugcResult) return answer.ugcResult->mp3Urls;
    std::vector<LibraryMP3VO>& sounds = answer.ugcResult.emplace().mp3Urls;
    sounds = _takes.soundList(
        [this](const QString& path) { return bookSoundEntry(path, soundOf(path)); });
    const rt::Value earlier = exercise().rawData["user_answer"]["ugc_urls"]["mp3_urls"];
    // Earlier recordings replace the book's sounds place by place. If only entry 1 holds a
    // recording, places 0 and 2 keep the book's sound; entries beyond the list are ignored.
    for (size_t place = 0; place < sounds.size(); ++place) {
        const rt::Value sound = earlier.at(int(place));
        const QString url = sound["url"].text();
        if (!url.isEmpty() && !isBookSound(url)) sounds[place] = {url, sound["time"].toInt()};
    }
    return sounds;
}

void Page::onEnter() {
    PageBehavior::onEnter();
    if (sceneData->isTheFirstOfGroup()) shellui::setUsable(_preBtn, false);
    _recordView->playIdle();
    _nextBtn->setVisible(true);
    _finishBtn->setVisible(false);
    if (sceneData->answer) sceneData->answer->isFinished = true;
}

void Page::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    prepareRecorder();
    steps()
        .lockApp()
        .wait(SECONDS_BEFORE_FIRST_CARD)
        .then([this] { _cards->plusCenterIndex(); })
        .run();
}

void Page::prepareRecorder() {
    // Each visit starts without takes, so playback is offered only for what was recorded in it.
    _takes.forgetTakes();
    Recorder& recorder = *mRecordControlPlugin;
    recorder.initRecord(SceneModuleNamesConst::STORY_TIME_RECORD, true, GAP_SECONDS, WAIT_SECONDS,
                        LONGEST_TAKE_SECONDS, int(_takes.sentences().size()), false);
    // The card's progress starts when the recorder does, not when the button is pressed.
    recorder.on(Recorder::START_RECORD, untilReset(), [this] {
        _recorderLock.release();
        card().startRecord();
        card().disable();
    });
    recorder.on(Recorder::RECORD_VOLUME, untilReset(),
                [this](rt::Event& event) { _recordView->setVol(event.data.toNumber()); });
    recorder.on(Recorder::RECORD_FINISH, untilReset(),
                [this](rt::Event& event) { onTakeFinish(event.data["success"].toFlag()); });
    recorder.on(Recorder::ASSESS_AND_UPLOAD_FINISH, untilReset(),
                [this](rt::Event& event) { onUploadFinish(event.data); });
    recorder.on(Recorder::START_PLAYBACK, untilReset(), [this] {
        _recorderLock.release();
        _playbackView->playMic();
        // Counts as playing back from this event on, not from the tap.
        _doing = Doing::PlayingBack;
    });
    recorder.on(Recorder::PLAYBACK_FINISH, untilReset(), [this] { onPlaybackFinish(); });
}

void Page::onExit() {
    // The base releases the recorder, which nothing may ask for afterwards.
    cancelSteps();
    // An upload that finishes after this still reaches the answer, but no longer touches the
    // views.
    _doing = Doing::Nothing;
    _story->stop();
    card().stopSound();
    card().stopRecord();
    PageBehavior::onExit();
}

void Page::onDeactive() {
    // The page can be deactivated before onReady() has made the cards.
    if (_cards) card().stopSound();
    PageBehavior::onDeactive();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _doing = Doing::Nothing;
    _leaving = Nowhere;
    _isUnsent = false;
    // An action left waiting would otherwise run in the next visit.
    _afterPlayback = _afterSecondUpload = nullptr;
    _recorderLock.release();
    _story->stop();
    _story->setTouchable(true);
    _cards->reset();
    _playbackView->stopMic();
    _playbackView->setVisible(false);
}

// Moving among the sentences.

void Page::enableButtons(bool areEnabled) {
    // Back works if there is an earlier sentence here or an earlier page in the group.
    shellui::setUsable(_preBtn,
                       areEnabled && (_cards->hasPre() || !sceneData->isTheFirstOfGroup()));
    shellui::setUsable(_nextBtn, areEnabled);
    shellui::setUsable(_finishBtn, areEnabled);
}

void Page::onMoveButton(Way way) {
    if (_doing == Doing::Recording || _doing == Doing::Uploading) return;
    _story->stop();
    card().stopSound();
    // Three steps in a row: a playback ends, a take that failed to upload is sent once more, and
    // then the page moves.
    afterPlayback([this, way] {
        if (!_isUnsent) return move(way);
        _afterSecondUpload = [this, way] { move(way); };
        upload();
    });
}

void Page::move(Way way) {
    if (!(way == On ? _cards->hasNext() : _cards->hasPre())) {
        // At either end of the group nothing slides, and leave() is called at once.
        const bool endsGroup =
            way == On ? sceneData->isTheLastOfGroup() : sceneData->isTheFirstOfGroup();
        // An empty card stays in the centre when the commit on leaving has failed.
        if (endsGroup || !card().isExist()) return leave(way);
        // The last card slides out first; onSlideComplete() then finds _leaving and changes the
        // page.
        _leaving = way;
    }
    way == On ? _cards->plusCenterIndex() : _cards->minusCenterIndex();
}

void Page::onSlideComplete() {
    const bool isAtTheEnd = !_cards->hasNext() && sceneData->isTheLastOfGroup();
    _finishBtn->setVisible(isAtTheEnd);
    _nextBtn->setVisible(!isAtTheEnd);
    enableButtons(true);
    // The card is checked first, as an empty one has no take to look up.
    _playbackView->setVisible(card().isExist() && _takes[sentence()].isProcessed);
    // Cleared as it is read, so that a later slide does not leave again. The card that has gone
    // out is not sounded.
    if (_leaving != Nowhere) return leave(std::exchange(_leaving, Nowhere));
    card().playSound();
}

// Going on past the last page of the group asks for the next scene; going back past the first does
// nothing.
void Page::leave(Way way) {
    const SceneData* page =
        way == On ? sceneData->nextSceneDataOfGroup() : sceneData->preSceneDataOfGroup();
    if (page)
        mSceneHelperPlugin->requestGotoTargetScene(page->index);
    else if (way == On)
        mSceneHelperPlugin->requestGotoNextScene();
}

// A take.

void Page::onRecordButton() {
    if (_doing == Doing::Uploading || !card().isExist()) return;
    card().stopSound();
    // The choice is made when the action runs: during a take it runs at once and stops it, and
    // after a playback it starts a new one.
    afterPlayback([this] { _doing == Doing::Recording ? stopTake() : startTake(); });
}

void Page::startTake() {
    // Set before the recorder has started, so that a second tap counts as a stop.
    _doing = Doing::Recording;
    waitForRecorder();
    enableButtons(false);
    _story->stop();
    _story->setTouchable(false);
    card().stopRecord();
    _playbackView->stopMic();
    _playbackView->setVisible(false);
    _recordView->playRecording();
    mRecordControlPlugin->startRecord(sentence());
}

void Page::stopTake() {
    // The button and the full progress bar can both end a take; the second to come does nothing.
    if (_doing != Doing::Recording) return;
    _doing = Doing::Nothing;
    waitForRecorder();
    mRecordControlPlugin->stopRecord(sentence());
}

void Page::onTakeFinish(bool isSuccess) {
    _recorderLock.release();
    card().stopRecord();
    // A failed take is not uploaded, and an earlier duration stays.
    if (!isSuccess) return restAfterTake();
    // Has to be set before the upload ends, as StoryTakes::enter() passes over sentences without a
    // duration.
    _takes[sentence()].duration = int(mRecordControlPlugin->getTrackDuration(sentence()));
    upload();
}

void Page::upload() {
    _doing = Doing::Uploading;
    enableButtons(false);
    _playbackView->setVisible(false);
    _recordView->playAssessing();
    mRecordControlPlugin->startAssessAndUpload(card().text(), card().displayText(), exercise().id,
                                               exercise().questions[0]->id, sentence());
}

void Page::onUploadFinish(const rt::Value& result) {
    // Comes before the check of _doing, so that a result is entered even if she has left the page
    // meanwhile.
    const bool isKept = updateAnswerVO(result);
    const int track = result["trackIndex"].isNone() ? sentence() : result["trackIndex"].toInt();
    if (_takes.has(track)) _takes[track].isProcessed = true;
    if (_doing != Doing::Uploading) return;
    restAfterTake();
    // Shown after a failed upload too, as the take can still be heard.
    _playbackView->setVisible(true);

    // After a second failure she stays, but may go on without the take.
    const Call goOn = std::exchange(_afterSecondUpload, nullptr);
    // A first failure has no goOn and sets this, so her next move uploads again. That time goOn is
    // set, so another failure clears it, and the move after that goes through.
    _isUnsent = !isKept && !goOn;
    if (isKept && goOn) goOn();
}

bool Page::updateAnswerVO(const rt::Value& result) {
    const QString url = result["upload_result"].text();
    // A success without an address counts as a failure.
    if (!result["success"].toFlag() || url.isEmpty()) return false;
    if (LibraryAnswerVO* answer = sceneData->libraryAnswer())
        _takes.enter(soundList(*answer), result["trackIndex"].toInt(), result["sentence"].text(),
                     url);
    return true;
}

// Undoes what startTake() and upload() have locked, whether the take was good or not.
void Page::restAfterTake() {
    _doing = Doing::Nothing;
    _story->setTouchable(true);
    _recordView->playIdle();
    card().enable();
    enableButtons(true);
}

// A playback.

void Page::onPlaybackButton() {
    if (!card().isExist()) return;
    card().stopSound();
    _story->stop();
    // A second tap stops the playback.
    if (_doing == Doing::PlayingBack) return stopPlayback();
    waitForRecorder();
    mRecordControlPlugin->startPlayback(sentence());
}

void Page::stopPlayback() {
    if (_doing != Doing::PlayingBack) return;
    // Cleared before the recorder answers, so onPlaybackFinish() has to reset it only when a
    // playback runs out by itself.
    _doing = Doing::Nothing;
    waitForRecorder();
    _playbackView->stopMic();
    mRecordControlPlugin->stopPlayback(sentence());
}

void Page::onPlaybackFinish() {
    _recorderLock.release();
    _playbackView->stopMic();
    if (_doing == Doing::PlayingBack) _doing = Doing::Nothing;
    // Taken out before it runs, so that it runs once.
    if (const Call action = std::exchange(_afterPlayback, nullptr)) action();
}

void Page::afterPlayback(Call action) {
    // With nothing playing, the action runs at once; otherwise it waits for the recorder's
    // PLAYBACK_FINISH.
    if (_doing != Doing::PlayingBack) return action();
    _afterPlayback = std::move(action);
    stopPlayback();
}

}  // namespace orvel::storyTimeV2
