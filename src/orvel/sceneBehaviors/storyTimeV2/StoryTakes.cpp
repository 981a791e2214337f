/*
 * Matches the components of a story page with places in one list of sounds. The constructor sorts
 * the animation names into places for effects and for dialogs; soundList() deals the components
 * out to them in order, and enter() later puts an upload over a sentence's sound.
 */
#include "orvel/sceneBehaviors/storyTimeV2/StoryTakes.h"

#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"

namespace orvel::storyTimeV2 {
namespace {

void put(std::vector<LibraryMP3VO>& list, size_t place, LibraryMP3VO entry) {
    // Places may be filled in any order: place 3 in a list of two makes it four long, with place 2
    // left empty.
    if (list.size() <= place) list.resize(place + 1);
    list[place] = std::move(entry);
}

}  // namespace

StoryTakes::StoryTakes(Components components, const QStringList& animationNames)
    : _components(std::move(components)) {
    for (const QuestionComponentVO::Ptr& component : _components)
        if (!component->isKey) _sentences.push_back(component);
    // An empty name followed by two dialog names gives the effect place 0 and the dialog places 1
    // and 2.
    for (size_t place = 0; const QString& name : animationNames) {
        const bool isEffect = name.isEmpty() || name.startsWith(StoryTimeView::SOUND_FRAME_HEAD);
        (isEffect ? _effectPlaces : _dialogPlaces).push_back(place++);
    }
    forgetTakes();
}

std::vector<LibraryMP3VO> StoryTakes::soundList(
    const std::function<LibraryMP3VO(const QString&)>& entryOf) const {
    std::vector<LibraryMP3VO> list;
    size_t effects = 0, dialogs = 0;
    for (const QuestionComponentVO::Ptr& component : _components) {
        const std::vector<size_t>& places = component->isKey ? _effectPlaces : _dialogPlaces;
        size_t& used = component->isKey ? effects : dialogs;
        // Components beyond the last place of their kind are left out.
        if (used < places.size()) put(list, places[used++], entryOf(component->soundPath));
    }
    return list;
}

void StoryTakes::enter(std::vector<LibraryMP3VO>& list, int track, const QString& text,
                       const QString& url) const {
    const auto fits = [&](size_t sentence) {
        return _sentences[sentence]->text == text && _takes[sentence].duration;
    };
    // With the same text in sentences 0 and 1, track 1 stays at 1 if it has a take. A track that
    // is out of range or does not fit starts a search from 0, and if that finds nothing, the list
    // stays as it was.
    size_t sentence = size_t(track);
    if (!has(track) || !fits(sentence))
        for (sentence = 0; sentence < _sentences.size() && !fits(sentence);)
            ++sentence;
    if (sentence < _sentences.size() && sentence < _dialogPlaces.size())
        put(list, _dialogPlaces[sentence], {url, *_takes[sentence].duration});
}

}  // namespace orvel::storyTimeV2
