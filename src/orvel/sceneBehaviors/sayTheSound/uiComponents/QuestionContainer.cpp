/*
 * Shows the letters in the middle of the page and then brings them to their places. reset() shifts
 * the whole container for that, play() grows and sounds the letters in turn, and showNormalSize()
 * moves letters and container back.
 */
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/QuestionContainer.h"

#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel::sayTheSound {
namespace {

constexpr double SHOWN_SIZE = 250;
constexpr double POP_UP_SECONDS = 0.6;

}  // namespace

QuestionContainer::QuestionContainer(ResourcesVO letters, rt::Texture::Ptr background,
                                     CardPlaces places)
    : _resources(std::move(letters)),
      _background(std::move(background)),
      _places(std::move(places)) {}

void QuestionContainer::onInit() {
    PageView::onInit();
    for (int index = 0; index < _resources.imagePaths.size(); ++index)
        addLetter(index);
    reset();
}

void QuestionContainer::addLetter(int index) {
    const auto letter = makeView<QuestionSkItem>(
        SkBaseItem::Content{_resources.imagePaths[index], _resources.soundPaths.value(index),
                            _background, _places.size});
    // The page's answer to onTap() silences the tapped letter too, so its own playing has to start
    // afterwards.
    letter->onTap = [this, tapped = letter.get()] {
        onTap();
        tapped->playSoundAndMovie(onPlayEnd);
    };
    addChild(_letters.emplace_back(letter));
}

void QuestionContainer::reset() {
    cancelSteps();
    for (size_t index = 0; index < _letters.size(); ++index) {
        _letters[index]->reset();
        // Sets x afresh, so that the growth added in centreOnPage() does not pile up.
        _letters[index]->setPlace(_places.letters[index]);
    }
    // Centring reads the first and the last letter, so there must be one.
    if (!_letters.empty()) centreOnPage();
}

void QuestionContainer::centreOnPage() {
    const QuestionSkItem::Ptr first = _letters.front(), last = _letters.back();
    if (_letters.size() == 2) {
        // At size 180 growth is 70: middles at 403 and 621 move to 333 and 691, so two cards 250
        // wide stand 108 apart.
        const double growth = SHOWN_SIZE - _places.size;
        first->setX(first->x() - growth);
        last->setX(last->x() + growth);
    }
    const QPointF middle = (first->home() + last->home()) / 2;
    setPosition(mAppConfigPlugin->sceneContentWidth / 2.0 - middle.x(),
                mAppConfigPlugin->sceneContentHeight / 2.0 - middle.y());
}

// One or two letters are scaled to 250 whatever their size: a card of 180 grows by about 1.39,
// while one of 300 shrinks to about 0.83.
void QuestionContainer::play(std::function<void()> onComplete) {
    // Only a pair makes room for growing.
    const double scale = _letters.size() > 2 ? 1 : SHOWN_SIZE / _places.size;
    PageSteps sequence = steps();
    for (const QuestionSkItem::Ptr& letter : _letters)
        sequence.play(Effect::FLY_UP)
            .tween(letter, POP_UP_SECONDS, {{"scaleX", scale}, {"scaleY", scale}})
            .await([this, shown = letter.get()](rt::Steps::Done done) {
                mSceneHelperPlugin->stopSoundEffect(Effect::FLY_UP);
                shown->playSoundAndMovie(done);
            });
    sequence.then(std::move(onComplete)).run();
}

void QuestionContainer::showNormalSize() {
    // Each letter has steps of its own, unlike the single chain in play(), so none waits for the
    // one before.
    for (const QuestionSkItem::Ptr& letter : _letters)
        steps()
            .tween(letter, RETURN_SECONDS,
                   {{"x", letter->home().x()},
                    {"y", letter->home().y()},
                    {"scaleX", 1},
                    {"scaleY", 1}})
            .run();
    // With the container at 0, 0 the homes are again the positions that CardPlaces gave.
    steps().tween(shared(this), RETURN_SECONDS, {{"x", 0}, {"y", 0}}).run();
}

void QuestionContainer::stopOther() {
    for (const QuestionSkItem::Ptr& letter : _letters)
        letter->stopSoundAndMovie2();
}

}  // namespace orvel::sayTheSound
