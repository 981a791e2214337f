#pragma once

#include "orvel/data/LibraryMP3VO.h"
#include "orvel/data/exercise/QuestionVO.h"

#include <QImage>

#include <map>
#include <variant>

namespace orvel::rebus {

/// What fills a gap: nothing, an option, typed text or a drawing.
using Answer = std::variant<std::monostate, QuestionComponentVO::Ptr, QString, QImage>;
/// Both by the index of the gap.
using Answers = std::map<int, Answer>;
using Records = std::vector<std::optional<LibraryMP3VO>>;

/// The pupil's story: the sentences of the page's last question, with her answers in place of
/// "[1]", "[2]" …
struct Story {
    /// The track of a recording, or a sound of the courseware; an empty name is the default sound.
    using Sound = std::variant<int, QString>;
    struct Picture {
        Answer answer;
        int soundIndex;
    };

    /// Stands in the markup for each picture.
    static inline const QString TAG = "$@0$@";

    /// There is one record, or an empty one, for each gap of the page.
    Story(const QuestionVO& question, const Answers& answers, const Records& records);

    QString markup;
    std::vector<Sound> sounds;
    std::vector<Picture> pictures;

private:
    void addSentence(const QuestionComponentVO& sentence, const Answers& answers,
                     const Records& records);
    void addOwnSound(const QuestionComponentVO& sentence);
};

/// A value as the data of an event.
template <class T>
struct Parcel : rt::SharedObject {
    explicit Parcel(T content) : content(std::move(content)) {}
    static rt::Value of(T content) { return std::make_shared<Parcel>(std::move(content)); }
    static std::optional<T> in(const rt::Value& data) {
        const auto parcel = data.as<Parcel>();
        return parcel ? std::optional(parcel->content) : std::nullopt;
    }

    T content;
};

}  // namespace orvel::rebus
