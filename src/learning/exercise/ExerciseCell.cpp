/*
 * Builds the parts of an exercise from the server's objects. A cell hands its "question" to
 * Question and each entry of "components" to Component, keeping their order until
 * randomComponent() changes it.
 */
#include "learning/exercise/ExerciseCell.h"

#include "runtime/base/Error.h"
#include "runtime/base/Random.h"

namespace learning {

Question::Question(const rt::Value& source)
    : text(textOf(source["text"])),
      sound(textOf(source["sound"])),
      image(textOf(source["image"])),
      grammar(textOf(source["grammar"])),
      video(textOf(source["video"])),
      audio_gap(source["audio_gap"].toNumber()),
      display_text(textOf(source["display_text"])) {
    const rt::Value timings = source["time"];
    for (const rt::Value& word : timings.items())
        time.push_back({textOf(word["word"]), word["start"].toNumber(), word["end"].toNumber()});
}

Component::Component(const rt::Value& source)
    : id(textOf(source["id"])),
      is_key(source["is_key"].toFlag()),
      text(textOf(source["text"])),
      grammar(textOf(source["grammar"])),
      sound(textOf(source["sound"])),
      image(textOf(source["image"])),
      display_text(textOf(source["display_text"])) {}

ExerciseCell::ExerciseCell(const rt::Value& source)
    : id(source["id"].toInt()),
      name(textOf(source["name"])),
      question(source["question"]),
      Hint(textOf(source["Hint"])),
      hint(textOf(source["hint"])),
      replay_times(source["replay_times"].toInt()) {
    // The question member has already been built by now, from whatever was there, so this check is
    // what keeps a cell without a question from passing as one with empty texts.
    if (!source["question"].isObject()) throw rt::Error(QString("cell %1 has no question").arg(id));
    const rt::Value list = source["components"];
    for (const rt::Value& item : list.items())
        components.emplace_back(item);
}

const Component& ExerciseCell::component(int position) const {
    static const Component none;
    // The shared empty component lets callers read fields without checking the position. A
    // reference to a real one leads into the vector and must not be kept when the list is
    // replaced.
    return position >= 0 && position < std::ssize(components) ? components[position] : none;
}

void ExerciseCell::randomComponent() {
    // Shuffles in place, so a position or pointer taken earlier may mean another component
    // afterwards; the ids move along with their components.
    rt::shuffle(components);
}

}  // namespace learning
