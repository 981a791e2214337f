#pragma once

#include "orvel/data/answer/AnswerVO.h"
#include "orvel/data/exercise/QuestionVO.h"

#include <functional>

namespace orvel::storyTimeV2 {

/// The sentences of a story page, what the pupil has made of each in this visit, and where their
/// sounds stand in the list that the school gets.
class StoryTakes {
public:
    using Components = std::vector<QuestionComponentVO::Ptr>;

    struct Take {
        /// Of her last good take, in ms.
        std::optional<int> duration;
        /// It has been sent, with or without success, and can be played back.
        bool isProcessed = false;
    };

    StoryTakes() = default;
    /// The list has one place for each of the story's sentences and sound labels.
    StoryTakes(Components components, const QStringList& animationNames);

    /// The components that are no keys.
    const Components& sentences() const { return _sentences; }
    bool has(int sentence) const { return sentence >= 0 && sentence < std::ssize(_sentences); }
    Take& operator[](int sentence) { return _takes.at(size_t(sentence)); }
    void forgetTakes() { _takes.assign(_sentences.size(), {}); }

    /// The book's own sounds. A place that no component fills has no address.
    std::vector<LibraryMP3VO> soundList(
        const std::function<LibraryMP3VO(const QString& path)>& entryOf) const;
    /// Puts an upload in the place of the sentence with that text: the track's, or else the first
    /// one of which there is a take.
    void enter(std::vector<LibraryMP3VO>& list, int track, const QString& text,
               const QString& url) const;

private:
    Components _components, _sentences;
    std::vector<Take> _takes;
    std::vector<size_t> _dialogPlaces, _effectPlaces;
};

}  // namespace orvel::storyTimeV2
