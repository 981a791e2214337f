/*
 * Keeps one card for each word, in the order in which they stand on the page. reset() shuffles
 * them onto the places, showUp() grows them one after another, and a tap is first told to the page
 * and then answered by the card.
 */
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/OptionContainer.h"

#include "runtime/base/Random.h"

namespace orvel::sayTheSound {
namespace {

constexpr double POP_UP_SECONDS = 0.6;

}  // namespace

OptionContainer::OptionContainer(std::vector<QuestionComponentVO::Ptr> words,
                                 rt::Texture::Ptr background, CardPlaces places)
    : _words(std::move(words)), _background(std::move(background)), _places(std::move(places)) {}

void OptionContainer::onInit() {
    PageView::onInit();
    for (const QuestionComponentVO::Ptr& word : _words)
        addOption(*word);
    reset();
}

void OptionContainer::addOption(const QuestionComponentVO& word) {
    const auto option = makeView<OptionSkItem>(
        SkBaseItem::Content{word.imagePath, word.soundPath, _background, _places.size});
    option->onPlayEnd = [this] { onPlayEnd(); };
    option->onTap = [this, tapped = option.get()] {
        // stopOther() reads this while onTap() runs. It is cleared before the answer, so that a
        // later stop from elsewhere reaches this card too.
        _tapped = tapped;
        onTap();
        _tapped = nullptr;
        tapped->answerTap();
    };
    _options.push_back(option);
}

void OptionContainer::reset() {
    cancelSteps();
    rt::shuffle(_options);
    // CardPlaces holds a place for each option, so the index stays in range.
    for (size_t index = 0; index < _options.size(); ++index) {
        _options[index]->setPlace(_places.options[index]);
        _options[index]->reset();
        addChild(_options[index]);
    }
}

void OptionContainer::showUp(std::function<void()> onComplete) {
    PageSteps sequence = steps();
    for (const OptionSkItem::Ptr& option : _options)
        sequence.play(Effect::FLY_UP).tween(option, POP_UP_SECONDS, {{"scaleX", 1}, {"scaleY", 1}});
    sequence.then([this] { mSceneHelperPlugin->stopSoundEffect(Effect::FLY_UP); })
        .then(std::move(onComplete))
        .run();
}

void OptionContainer::stopOther() {
    for (const OptionSkItem::Ptr& option : _options)
        if (option.get() != _tapped) option->giveWay();
}

OptionSkItem::Ptr OptionContainer::unColoredItem() const {
    // A card still taking its colours counts as uncoloured. _options has been in page order since
    // reset().
    const auto found = std::ranges::find(_options, false, &OptionSkItem::isOnColor);
    return found == _options.end() ? nullptr : *found;
}

}  // namespace orvel::sayTheSound
