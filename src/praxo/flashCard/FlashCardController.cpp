/*
 * Leads the pupil through a queue of cards on a sliding carousel of three views. A card is loaded,
 * shown and sounded; the end of its sound allows taps and, after a first automatic turn where the
 * skin asks for one, dragging. Drags and the Next button both end in onSlideComplete, which
 * compares the carousel's index with the queue's to go back, go on or stay. Held move locks mean
 * that a slide is under way, and the turn lock keeps a drag from starting during a turn.
 */
#include "praxo/flashCard/FlashCardController.h"

#include "learning/answers/SpeakingAnswers.h"

namespace praxo::flashCard {

namespace {

constexpr double MOVE_TIME = 1;  // seconds for a slot
constexpr double TURNING_DRAG = 100;
constexpr double LONGEST_DRAG = 700;

constexpr QPointF REST(162, 153);
constexpr QPointF LIFTED = REST + QPointF(35, 22);
constexpr double LIFTED_SCALE = 0.9;
constexpr double LIFT_TIME = 0.05;  // seconds
constexpr double HALF_TURN_TIME = 0.5;
constexpr qint64 FIRST_TURN_DELAY = 500;  // ms

rt::Steps::Properties placed(QPointF place, double scale) {
    return {{"x", place.x()}, {"y", place.y()}, {"scaleX", scale}, {"scaleY", scale}};
}

}  // namespace

void FlashCardController::registerUiBuilder() {
    registerItem<CardView>("CardView");
    registerItem<CardView2>("CardView2");
    registerItem<CardView3>("CardView3");
}

void FlashCardController::initModuleUI() {
    createModuleSkin("flashCard_skin");
    // The payload is compared as text, so a skin that says anything but "true" gets effects
    // instead of turns.
    _needOverturn = moduleSkin()->getPayload("overturn") == "true";
    if (!_needOverturn)
        _effects.emplace(_app.popUpDelegate(),
                         getMoudleAsset("effect").as<rt::SkeletonFactory>().get());

    const auto slideView = skinItem<rt::Sprite>("slideView");
    slideView->addChild(skinItem("bgArea"));
    bindDrag(slideView);
    for (int i = 0; i < card_count; ++i) {
        _cardList.push_back(skinItem<CardView>("cardView_" + QString::number(i)));
        slideView->addChild(_cardList.back());
        bindCard(_cardList.back());
    }
    _cardSlideMgr.emplace(shellui::SlidePageManager::Items(_cardList.begin(), _cardList.end()),
                          MOVE_TIME);
    _cardSlideMgr->onOrderChanged = [this] { refreshView(); };
    // Later, since the next exercise may end this module, and the carousel with it.
    _cardSlideMgr->onComplete = [this] {
        rt::later(_exerciseLife.bind([this] { onSlideComplete(); }));
    };
}

void FlashCardController::bindDrag(const rt::DisplayObject::Ptr& area) {
    _panGesture = std::make_shared<rt::PanGesture>(area);
    _panGesture->on(rt::Gesture::BEGAN, _moduleLife, [this] { onPanBegan(); });
    _panGesture->on(rt::Gesture::CHANGED, _moduleLife,
                    [this] { onPanUpdate(_panGesture->offsetX()); });
    _panGesture->on(rt::Gesture::ENDED, _moduleLife, [this] { onPanEnded(false); });
    _panGesture->on(rt::Gesture::CANCELLED, _moduleLife, [this] { onPanEnded(true); });
}

void FlashCardController::bindCard(const CardView::Ptr& card) {
    card->setVisible(false);
    _playButtons.emplace_back(
        card->btnPlay(), TapOrHold::Handlers{.onTap = [this] { btnPlayClickHandler(); },
                                             .onHold = [this] { _longPress = true; },
                                             .onRelease = [this](bool) { _longPress = false; }});
    const auto tap = std::make_shared<rt::TapGesture>(card);
    // A touch on the play button belongs to that button and must not also count as a tap on the
    // card.
    tap->shouldReceiveTouch = [button = card->btnPlay()](const auto&, const rt::Touch& touch) {
        return !touch.isOn(*button);
    };
    tap->on(rt::Gesture::RECOGNIZED, _moduleLife,
            [this, gesture = tap.get()] { cardClickHandler(gesture->location()); });
    _cardTapGestures.push_back(tap);
}

void FlashCardController::releaseModuleUI() {
    // Comes first because it still needs the current card, which is dropped at the end.
    clearCurtSound();
    _dragLife.restart();
    _turnLock.release();
    _moveLocks.clear();
    _playButtons.clear();
    for (const auto& tap : std::exchange(_cardTapGestures, {}))
        tap->dispose();
    if (_panGesture) _panGesture->dispose();
    _cardSlideMgr.reset();
    _effects.reset();
    _cardList.clear();
    _curtCard.reset();
}

void FlashCardController::startExercise() {
    // The carousel has to stand at the queue's index, as refreshView numbers the views from it.
    _cardSlideMgr->setCurIndex(_status.curtExeIndex());
    AllInOneBaseController::startExercise();
}

void FlashCardController::doExercise(const ExerciseQueueCell::Ptr& cell) {
    AllInOneBaseController::doExercise(cell);
    clearCurtSound();
    _turnLock.release();
    _cardEnable = false;
    // A card heard before doesn't turn by itself again and may be dragged at once. With a count of
    // 3 this holds for index 2 but not for index 3.
    _hasTurnOverOnce = _finishedCount > _status.curtExeIndex();
    allowDrag(false);
    hideButtons();
    loadAndCleanExeRes([this] { loadResComplete(); });
}

void FlashCardController::loadResComplete() {
    refreshView();
    // A view that still holds its exercise is not filled again by updateCard, so its side has to
    // be reset here.
    for (const auto& card : _cardList)
        card->recoverTurn();
    // Ends the move that beginMove started; the cards and buttons can be used again.
    _moveLocks.clear();
    allowDrag(_hasTurnOverOnce);
    // Needs the current card that refreshView has just set.
    playSound();
    onCardArrived();
    backgroundLoad(_status.curtExeIndex());
}

void FlashCardController::refreshView() {
    showProgress();
    // The first view in the list shows the card before the current one: at index 4 the views get
    // 3, 4 and 5.
    int index = _cardSlideMgr->curIndex() - 1;
    for (const auto& card : _cardSlideMgr->showList())
        updateCard(std::static_pointer_cast<CardView>(card), index++);
}

void FlashCardController::updateCard(const CardView::Ptr& card, int index) {
    const bool isCurrent = index == _status.curtExeIndex();
    if (isCurrent) _curtCard = card;
    card->setCurrent(isCurrent);
    const auto cell = _status.getExeByIndex(index);
    // Beside the ends of the queue there may be no exercise; that view is hidden and emptied.
    card->setVisible(bool(cell));
    if (!cell) return card->clean();

    const QString& image = cell->exerciseData.cell(0).question.image;
    if (card->curtExe() != cell) card->updateData(cell);
    // While a view lacks its picture, each refresh asks for it again.
    if (!card->curtImg() && !image.isEmpty()) card->updateImg(getSUSkeletonMovie(image));
}

void FlashCardController::allowDrag(bool isAllowed) {
    // No finger moves as far as NO_DRAG, so the gesture can't begin. mayDrag() tests for the same
    // value.
    _panGesture->slop = isAllowed ? rt::fingerSlop() : NO_DRAG;
}

void FlashCardController::playSound() {
    clearCurtSound();
    _curtSoundObj = _app.soundManager()->playSound(_curtCard->getCuctSoundUrl(),
                                                   VantuAssetManager::GROUP_DEFAULT);
    if (!_curtSoundObj) return;
    _curtSoundObj->on(SoundObject::SOUND_END, _soundLife, [this] { onSoundEnd(); });
    _curtCard->mcMic().play(McMicMdt::SPEAKER_DELAY);
    _curtCard->imgPlay(true);
}

void FlashCardController::clearCurtSound() {
    // The listener goes before the sound is stopped, so stopping can't count as having heard the
    // card to its end.
    _soundLife.restart();
    if (const auto sound = std::exchange(_curtSoundObj, nullptr)) sound->stop();
    if (!_curtCard) return;
    _curtCard->mcMic().stop();
    _curtCard->loop = false;
}

void FlashCardController::btnPlayClickHandler() {
    if (!isSoundPlaying()) playSound();
}

void FlashCardController::onSoundEnd() {
    // Hearing index 2 gives 3. The larger value is kept, so hearing an earlier card again doesn't
    // lower it.
    _finishedCount = std::max(_finishedCount, _status.curtExeIndex() + 1);
    _cardEnable = true;
    const bool isRepeated = _longPress;
    isRepeated ? playSound() : clearCurtSound();
    soundComplete(isRepeated);
}

void FlashCardController::soundComplete(bool isRepeated) {
    if (!_status.hasNext()) offerNext(true);
    // She may be dragging the card away when a repeated sound ends.
    const bool turnsOver = _needOverturn && !_hasTurnOverOnce && !isRepeated && !isMoving();
    if (!turnsOver) return allowDrag(true);
    // Held through the delay as well: dragging is allowed before the turn starts, but onPanBegan
    // refuses while this lock is held.
    _turnLock = rt::TouchLock(_app.baseLayer());
    rt::clock().after(FIRST_TURN_DELAY, _exerciseLife, [this] {
        // Set before the turn, because overTurn plays the sound again and its end comes back to
        // soundComplete, which would otherwise turn the card a second time.
        _hasTurnOverOnce = true;
        allowDrag(true);
        overTurn();
    });
}

void FlashCardController::cardClickHandler(QPointF point) {
    if (!_cardEnable) return;
    if (!_needOverturn) _effects->play(point);
    // A tap during the sound neither turns the card nor starts the sound again, though an effect
    // is shown all the same.
    if (!isSoundPlaying()) _needOverturn ? overTurn() : playSound();
}

void FlashCardController::overTurn() {
    // The steps keep this card, whatever _curtCard becomes meanwhile.
    const CardView::Ptr card = _curtCard;
    // While the width shrinks to nothing, x moves to the card's centre line, so it seems to turn
    // about its middle. A ground 700 wide gives 162 + 350 = 512. The sides are swapped at zero
    // width, where the change can't be seen, and the whole turn takes 1.1 seconds.
    const double middle = REST.x() + int(card->getItem("card_bg")->width()) / 2;
    _turnLock = lockPlayer();
    card->startOverTurn();
    rt::Steps(_exerciseLife)
        .tween(card, LIFT_TIME, placed(LIFTED, LIFTED_SCALE))
        .tween(card, HALF_TURN_TIME, {{"x", middle}, {"scaleX", 0}}, "easeIn")
        .then([card] { card->middleOverTurn(); })
        .tween(card, HALF_TURN_TIME, placed(LIFTED, LIFTED_SCALE), "easeOut")
        .tween(card, LIFT_TIME, placed(REST, 1))
        .then([this, card] {
            card->endOverTurn();
            _turnLock.release();
            playSound();
        })
        .run();
}

/// Nothing is done with a card until the next one has come up, or this one has sprung back.
void FlashCardController::beginMove() {
    for (const auto& card : _cardList) {
        card->fadesOnlyGround = true;
        // The list of locks is also the mark of a move: isMoving() asks whether it is empty.
        _moveLocks.emplace_back(card);
    }
    for (const auto& button : {btnBack(), btnNext(), btnComplete()})
        _moveLocks.emplace_back(button);
}

void FlashCardController::onPanBegan() {
    if (isMoving() || _turnLock.isHeld()) return;
    beginMove();
    _oldOffset = 0;
    onPanUpdate(_panGesture->offsetX());
    _cardSlideMgr->startDragMove();
    // Offsets are collected between frames and applied once in each frame.
    moduleSkin()->stage()->on(rt::events::ENTER_FRAME, _dragLife, [this] { applyDrag(); });
}

void FlashCardController::applyDrag() {
    const double offset = std::exchange(_oldOffset, 0);
    // Once the sum has passed 700 to either side, further offsets are dropped.
    if (std::abs(_cardSlideMgr->offsetSum()) <= LONGEST_DRAG) _cardSlideMgr->dragMove(offset);
}

void FlashCardController::onPanEnded(bool isCancelled) {
    // The gesture also ends when onPanBegan refused it; then there is nothing to finish.
    if (!_cardSlideMgr->isDragging()) return;
    _dragLife.restart();
    // Takes in what came since the last frame, so that the sum below is complete.
    applyDrag();
    const double offset = isCancelled ? 0 : _cardSlideMgr->offsetSum();
    // With a next card, -120 goes on and -80 springs back. On the last card -120 springs back too,
    // but sets _finishExe, and the run is finished once the card is at rest. A cancelled drag
    // counts as 0 and always springs back.
    const bool goesOn = offset <= -TURNING_DRAG && _status.hasNext();
    const bool goesBack = offset >= TURNING_DRAG && _status.curtExeIndex() > 0;
    _finishExe = offset < -TURNING_DRAG && !_status.hasNext();
    _cardSlideMgr->stopDragMove(goesOn || goesBack);
}

void FlashCardController::onSlideComplete() {
    const int step = _cardSlideMgr->curIndex() - _status.curtExeIndex();
    if (step < 0) return preExercise();
    if (step > 0) {
        // Records the card being left, while the queue still points to it.
        processResult();
        return nextExercise();
    }
    // The card has sprung back. No exercise is loaded in this case, so the locks are released here
    // and not in loadResComplete.
    _moveLocks.clear();
    if (std::exchange(_finishExe, false)) btnCompleteHandler();
}

void FlashCardController::btnNextClickHandler() {
    if (isMoving()) return;
    if (!_status.hasNext()) return btnCompleteHandler();
    // The coming card then counts as not yet heard, even if it was heard earlier.
    _finishedCount = 0;
    if (_effects) _effects->stop();
    clearCurtSound();
    // Drops a first turn that is still waiting and the steps of one that is running, so neither
    // acts on a card that slides away.
    _exerciseLife.restart();
    beginMove();
    _cardSlideMgr->tweenToNext();
}

/// Finish is also offered by a commit that failed, whatever became of the card.
void FlashCardController::btnCompleteHandler() {
    _isHandedIn = true;
    recordOpenAnswer();
    commitResult();
}

void FlashCardController::recordOpenAnswer() {
    if (owesRecord()) processResult();
}

bool FlashCardController::owesRecord() const {
    const int index = _status.curtExeIndex();
    // Heard to the end, with no answer stored yet.
    return _finishedCount > index && !_status.getAnswerAt(index);
}

BaseAnswer::Ptr FlashCardController::createNewRecord() {
    return std::make_shared<learning::FlashCardAnswer>();
}

void FlashCardController::onExitConfirmed() {
    // Not only stopped: when the commit fails, the card would wait for that end in vain.
    if (isSoundPlaying()) onSoundEnd();
    // That commit has failed, and its cards are due all the same.
    if (_isHandedIn) return;
    // Clears the current card and those after it: at index 2 of 5, answers 2, 3 and 4 go, and 0
    // and 1 stay.
    for (int index = _status.curtExeIndex(); index < _status.totalExeNum(); ++index)
        _status.setAnswerAt(index, nullptr);
}

void FlashCardController::showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) {
    _turnLock.release();
    // There is no carousel once the module's UI has been released.
    if (_cardSlideMgr) _cardSlideMgr->halt();
    AllInOneBaseController::showReportPanel(report, std::move(callback));
}

}  // namespace praxo::flashCard
