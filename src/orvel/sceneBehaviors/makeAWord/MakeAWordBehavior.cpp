/*
 * Runs a round of matching: a tap shakes the tree, a coconut falls, and the pupil drags it to a
 * card. onFallen stores it in mCurtCoconut and lets _finger follow it; a drop then ends in
 * complete or slideBack. The tree makes itself untouchable when shaken and complete allows touch
 * again, so one coconut at a time is on the ground. After the last card answerTween takes the tree
 * away and lifts the cards. A null mTree marks this end, and onReset builds a new tree to begin
 * again.
 */
#include "orvel/sceneBehaviors/makeAWord/MakeAWordBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/HitTestUtil.h"
#include "plumo/UIHelper.h"
#include "runtime/display/HandCursor.h"

namespace orvel::makeAWord {
namespace {

using Page = MakeAWordBehavior;
using plumo::UIHelper;

constexpr double ENOUGH_OVERLAP = 0.4;
constexpr double SLIDE_BACK_SECONDS = 0.5;

constexpr double RISE = 220;
constexpr double RISE_WITH_PICTURES = 100;
constexpr double RISE_SECONDS = 1;

constexpr double BASE_PICTURE_SIZE = 250;
constexpr double PICTURE_FADE_SECONDS = 1;

}  // namespace

ComponentBuilderMap Page::getComponentBuilderMap() {
    return {{"WordOptionView", CustomPlumoViewFactory<WordOptionView>(mEntity)}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mBoom = mModuleView->getItem<plumo::SUSkeletonMovie>("boom");
    mBoom->setVisible(false);
    mSkeletonCon = mModuleView->getItem<plumo::SUContainer>("skeleton_con");
    // Comes before the tree, whose handlers use the hand.
    _hand.emplace(mModuleView->getItem<rt::MovieClip>("hand"));
    addResetButton();
    // Fills _words, from which the tree is made.
    initQuestions();
    initTree();
    followFinger();
}

void Page::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    startShowHandTimer();
}

void Page::initTree() {
    mTree = makeView<CoconutTree>(_words);
    mTree->setPosition(UIHelper::half(mAppConfigPlugin->sceneContentWidth - mTree->width()),
                       mModuleView->getItem("tree")->y());
    mTree->onShaken = _life.bind([this] { _hand->hideHand(); });
    mTree->onCoconutTapped = _life.bind([this] { startShowHandTimer(); });
    mTree->onFallen =
        _life.bind([this](const CoconutContainer::Ptr& coconut) { onFallen(coconut); });
    mModuleView->addChild(mTree);
}

void Page::removeTree() {
    if (mTree) std::exchange(mTree, nullptr)->removeFromParent(true);
}

void Page::initQuestions() {
    // Words beyond the number of coconuts are left out, as each needs one of its own.
    for (const QuestionVO::Ptr& question : exercise().questions)
        for (const QuestionComponentVO::Ptr& word : question->questionComponents)
            if (_words.size() < CoconutTree::MOST_COCONUTS) _words.push_back(word);
    // Set before the cards are made, as addCard asks it for their size.
    _rows = CardRows(int(_words.size()));

    double widest = 0;
    for (const QuestionComponentVO::Ptr& word : _words) {
        addCard(word);
        widest = std::max(widest, mCards.back()->bg()->width());
    }
    // The widest is known once all cards exist; placeOf counts on equal widths for its equal gaps.
    for (const WordOptionView::Ptr& card : mCards)
        card->resetBgWidth(widest);
    placeCards();
}

void Page::addCard(const QuestionComponentVO::Ptr& word) {
    const auto card = makeComponent<WordOptionView>("WordOptionView");
    card->setOptionData(_rows.areSmall(), word);
    rt::useHandCursor(*card, _life, [card = card.get()] { return card->isCompleted(); });
    card->on(rt::events::TOUCH, _life, [this, card = card.get()](rt::TouchEvent& event) {
        onWordOptionTouchHandler(*card, event);
    });
    // Puts the cards behind everything else, so that a dragged coconut passes over them.
    mModuleView->addChildAt(card, 0);
    mCards.push_back(card);
}

void Page::placeCards() {
    const QSizeF page(mAppConfigPlugin->sceneContentWidth, mAppConfigPlugin->sceneContentHeight);
    int index = 0;
    for (const WordOptionView::Ptr& card : mCards) {
        const QPointF place = _rows.placeOf(index++, card->bg()->getBounds().size(), page);
        card->setPosition(place);
    }
}

void Page::followFinger() {
    _finger.onGrab = [this](const auto&) { onGrabbed(); };
    _finger.onDrop = [this](const auto&) { onDropped(); };
    _finger.onCancel = [this](const auto&) { slideBack(); };
}

void Page::startShowHandTimer() {
    // Without a tree all words are done, and without a stage the page isn't on show; in both cases
    // the hand stays hidden.
    mTree && mModuleView->stage() ? _hand->startShowHandTimer() : _hand->hideHand();
}

void Page::onFallen(const CoconutContainer::Ptr& coconut) {
    mCurtCoconut = coconut;
    _finger.watch(coconut);
    _hand->pointAt(*coconut);
    startShowHandTimer();
}

void Page::onGrabbed() {
    _hand->hideHand();
    // slideBack returns it here after a miss or a cancelled touch.
    _takenFrom = {mCurtCoconut->x(), mCurtCoconut->y()};
    mCurtCoconut->playQuestionSound();
}

void Page::onDropped() {
    const auto card = std::ranges::find_if(mCards, [this](const auto& one) { return takes(*one); });
    card == mCards.end() ? slideBack() : complete(**card);
}

// A completed card is passed over, so of two that want the same letters the other can still take
// the coconut.
bool Page::takes(const WordOptionView& card) const {
    return !card.isCompleted() && card.checkAnswer(mCurtCoconut->wordText()) &&
           HitTestUtil::hitTestPercent(*card.bg(), *mCurtCoconut) > ENOUGH_OVERLAP;
}

void Page::complete(WordOptionView& card) {
    // Read before removeCoconut sets the pointer to null.
    mBoom->setPosition(mCurtCoconut->x(), mCurtCoconut->y());
    removeCoconut();
    card.showAnswer();
    steps()
        .watch(mBoom)
        .then([this] {
            mBoom->setVisible(false);
            _hand->pointAtTree();
            // After the last card the tree is gone by now, so this call hides the hand instead.
            startShowHandTimer();
        })
        .run();
    if (std::ranges::all_of(mCards, &WordOptionView::isCompleted)) return answerTween();
    mTree->setTouchable(true);
}

void Page::slideBack() {
    mCurtCoconut->stopQuestionSound();
    steps()
        .lock(mCurtCoconut)
        .tween(mCurtCoconut, SLIDE_BACK_SECONDS, {{"x", _takenFrom.x()}, {"y", _takenFrom.y()}})
        .run();
    startShowHandTimer();
}

void Page::removeCoconut() {
    _finger.letGo();
    // onReset may come while no coconut is on the ground.
    if (mCurtCoconut) std::exchange(mCurtCoconut, nullptr)->removeFromParent(true);
}

void Page::answerTween() {
    removeTree();
    mSkeletonCon->setY(-RISE_WITH_PICTURES);
    const bool hasPictures =
        std::ranges::any_of(_words, [](const auto& word) { return !word->imagePath.isEmpty(); });
    // A card at 500 rises to 400 if at least one word has a picture, else to 280.
    const double rise = hasPictures ? RISE_WITH_PICTURES : RISE;
    for (const WordOptionView::Ptr& card : mCards)
        steps().tween(card, RISE_SECONDS, {{"y", card->y() - rise}}).run();
}

void Page::onWordOptionTouchHandler(WordOptionView& card, const rt::TouchEvent& event) {
    if (!card.isCompleted()) return;
    if (event.touch(card, rt::TouchPhase::Began)) _hand->hideHand();
    // mPicture stays set until the fades are over, and taps are ignored meanwhile.
    if (!event.touch(card, rt::TouchPhase::Ended) || mPicture) return;
    card.playSound();
    const plumo::SUSkeletonMovie::Ptr picture = movieOf(card.data()->imagePath);
    picture ? showPicture(picture) : startShowHandTimer();
}

void Page::showPicture(const plumo::SUSkeletonMovie::Ptr& picture) {
    mPicture = picture;
    // Scaled before it is centred, since the centring needs the new width and height; a picture
    // 500 wide gets a scale of 0.5.
    picture->setScale(BASE_PICTURE_SIZE / picture->width());
    picture->setPosition(UIHelper::half(mSkeletonCon->width() - picture->width()),
                         UIHelper::half(mSkeletonCon->height() - picture->height()));
    mSkeletonCon->addChild(picture);
    mSkeletonCon->setAlpha(0);
    mSkeletonCon->setVisible(true);
    mModuleView->addChild(mSkeletonCon);
    steps()
        .lockApp()
        .tween(mSkeletonCon, PICTURE_FADE_SECONDS, {{"alpha", 1}})
        .tween(mSkeletonCon, PICTURE_FADE_SECONDS, {{"alpha", 0}})
        .then([this] {
            hidePicture();
            startShowHandTimer();
        })
        .run();
}

void Page::hidePicture() {
    if (mPicture) std::exchange(mPicture, nullptr)->removeFromParent(true);
    mSkeletonCon->setVisible(false);
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    removeCoconut();
    removeTree();
    initTree();
    hidePicture();
    mSkeletonCon->setY(0);
    mBoom->setVisible(false);
    for (const WordOptionView::Ptr& card : mCards)
        card->reset();
    // answerTween may have lifted the cards, so they go back to their places.
    placeCards();
    _hand->pointAtTree();
    startShowHandTimer();
}

void Page::onDestroy() {
    // The hand's destructor stops the clip and takes it from the juggler, so it runs ahead of the
    // base class's own teardown.
    _hand.reset();
    PageBehavior::onDestroy();
}

}  // namespace orvel::makeAWord
