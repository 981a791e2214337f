/*
 * Runs the page as a small state machine. onReady() builds letters and options, and the end of the
 * enter transition starts showLetter(), which presents them and opens the page. From then on a tap
 * stops everything, and the end of its playing leads back to awaitHintOrReward(): a hint while a
 * card lacks its colours, else the reward. The reset button returns to Presenting.
 */
#include "orvel/sceneBehaviors/sayTheSound/SayTheSoundBehavior.h"

namespace orvel::sayTheSound {
namespace {

using Page = SayTheSoundBehavior;

constexpr double SECONDS_TO_HINT = 5, SECONDS_TO_REWARD = 2;

}  // namespace

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addCards(*exercise().questions.at(0));
    addResetButton([this] { startAgain(); });
}

// The item only lends its texture to the cards, so it leaves the page.
rt::Texture::Ptr Page::takeTexture(const QString& item) {
    const auto image = mModuleView->getItem<plumo::SUSImage>(item);
    image->removeFromParent();
    return image->texture();
}

void Page::addCards(const QuestionVO& question) {
    // Without resources there are no letters, and CardPlaces::of() falls back to plain rows.
    const ResourcesVO letters = question.questionStem->resources.value_or(ResourcesVO());
    const auto places =
        CardPlaces::of(int(letters.imagePaths.size()), int(question.questionComponents.size()));
    _letters = makeView<QuestionContainer>(letters, takeTexture("bgLetter"), places);
    _options =
        makeView<OptionContainer>(question.questionComponents, takeTexture("bgMovie"), places);
    _letters->onTap = _options->onTap = _life.bind([this] { stopEverything(); });
    _letters->onPlayEnd = _options->onPlayEnd = _life.bind([this] { awaitHintOrReward(); });
    mModuleView->addChild(_letters);
    mModuleView->addChild(_options);
}

void Page::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    _state == State::Presenting ? showLetter() : awaitHintOrReward();
}

void Page::showLetter() {
    _letters->reset();
    _options->reset();
    // showNormalSize() runs steps of its own, so this sequence waits RETURN_SECONDS for them
    // before the options come.
    steps()
        .lock(mModuleView)
        .await([this](rt::Steps::Done done) { _letters->play(done); })
        .then([this] { _letters->showNormalSize(); })
        .wait(QuestionContainer::RETURN_SECONDS)
        .await([this](rt::Steps::Done done) { _options->showUp(done); })
        .then([this] { _state = State::Open; })
        .then([this] { awaitHintOrReward(); })
        .run();
}

void Page::startAgain() {
    cancelSteps();
    reward().clear(true);
    // Set before the sequence is built, since stopEverything() spares the steps of a page that is
    // presenting.
    _state = State::Presenting;
    steps()
        .lockScene()
        .hear(Effect::RESET, PageSteps::WhenCut::GoOn)
        .then([this] { showLetter(); })
        .run();
}

void Page::stopEverything() {
    // A second finger may be lifted from a card after the first has pressed the reset button.
    if (_state != State::Presenting) cancelSteps();
    _letters->stopOther();
    _options->stopOther();
}

void Page::awaitHintOrReward() {
    if (_state != State::Open) return;
    // shakeItem() ends here again, so the hint comes back until a tap cancels it.
    if (const OptionSkItem::Ptr grey = _options->unColoredItem()) return shakeItem(grey);
    steps().wait(SECONDS_TO_REWARD).then([this] { showReward(); }).run();
}

void Page::shakeItem(const OptionSkItem::Ptr& option) {
    steps()
        .wait(SECONDS_TO_HINT)
        .play(Effect::HINT)
        .wiggle(option)
        .then([this] { mSceneHelperPlugin->stopSoundEffect(Effect::HINT); })
        .then([this] { awaitHintOrReward(); })
        .run();
}

void Page::showReward() {
    _state = State::Rewarded;
    reward().show(*mModuleView, Reward::Ends::WithMovie);
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    stopEverything();
    // A page past its presentation keeps its cards as they are; one still presenting hides them
    // for the next showLetter().
    if (_state != State::Presenting) return;
    _letters->reset();
    _options->reset();
}

}  // namespace orvel::sayTheSound
