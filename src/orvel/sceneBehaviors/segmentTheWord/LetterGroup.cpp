/*
 * Splits a word's components into groups of letters and gives each letter its place within the
 * group, in the word and on the question row. Correct places are set once on creation, while
 * scattering changes only the starting places. Groups own their letters' lifetime on screen and
 * pass state changes on to their letters or boxes.
 */
#include "orvel/sceneBehaviors/segmentTheWord/LetterGroup.h"

#include <numeric>

namespace orvel::segmentTheWord {

LetterGroup::List LetterGroup::of(const QuestionVO& question, const MakeLetter& makeLetter) {
    std::vector<QuestionComponentVO::Ptr> components = question.questionComponents;
    // Later code reads the first letter and the last offset of a group, so none may be empty.
    std::erase_if(components, [](const auto& one) { return offsetsOf(one->text).empty(); });
    std::vector<Offsets> offsets;
    for (const auto& component : components)
        offsets.push_back(offsetsOf(component->text));
    // With _ as the gap sign, "a_e" and "k" interlock to "ake". "a_e" alone has two slots but
    // needs offset 2, so the groups are closed up to 0, 1, which fits in any case and keeps the
    // dereference below valid.
    if (!correctStarts(offsets))
        for (Offsets& group : offsets)
            std::iota(group.begin(), group.end(), 0);

    const Starts starts = *correctStarts(offsets);
    List groups;
    for (size_t i = 0; i < components.size(); ++i) {
        groups.push_back(std::make_unique<LetterGroup>(components[i], offsets[i], makeLetter));
        for (const Letter::Ptr& letter : groups[i]->letters)
            letter->correctIndex = letter->globalIndex = starts[i] + letter->localIndex;
    }
    // A group is like itself, so its own start is included. In p, a, p, a both p groups accept 0
    // and 2.
    for (const auto& group : groups)
        for (size_t i = 0; i < groups.size(); ++i)
            if (group->isLike(*groups[i])) group->_rightStarts.push_back(starts[i]);
    return groups;
}

void LetterGroup::scatter(const List& groups) {
    std::vector<Offsets> offsets;
    for (const auto& group : groups)
        offsets.push_back(group->_offsets);
    const Starts starts = scatteredStarts(offsets);
    for (size_t i = 0; i < groups.size(); ++i)
        for (const Letter::Ptr& letter : groups[i]->letters)
            letter->globalIndex = starts[i] + letter->localIndex;
}

LetterGroup::LetterGroup(QuestionComponentVO::Ptr source, const Offsets& offsets,
                         const MakeLetter& makeLetter)
    : component(std::move(source)), _offsets(offsets) {
    for (const QChar character : std::as_const(component->text)) {
        // Skips the same sign as offsetsOf(), which keeps the letter count in step with the
        // offsets.
        if (character == GAP_SIGN) continue;
        const Letter::Ptr letter = makeLetter(character);
        // A plain pointer back, so the group must stay at its address; the lists hold groups by
        // unique_ptr.
        letter->group = this;
        letter->localIndex = offsets[letters.size()];
        letters.push_back(letter);
    }
}

LetterGroup::~LetterGroup() {
    // The row has the letters as children and would go on showing them.
    for (const Letter::Ptr& letter : letters)
        letter->removeFromParent(true);
}

bool LetterGroup::isLike(const LetterGroup& other) const {
    return component->text == other.component->text &&
           component->soundPath == other.component->soundPath;
}

bool LetterGroup::isContinue() const {
    // "sh" has 2 letters over 2 places and is continuous; "a_e" has 2 over 3 and is not.
    return letters.size() > 1 && std::ssize(letters) == visualLetterCount();
}

bool LetterGroup::isRight() const {
    // The first letter is enough, because the others keep their distance from it. An unplaced
    // letter has -1, which is no start.
    return std::ranges::count(_rightStarts, letters.front()->answerGlobalIndex) > 0;
}

void LetterGroup::eachLetter(void (Letter::*call)()) {
    for (const Letter::Ptr& letter : letters)
        std::invoke(call, *letter);
}

void LetterGroup::wrong() {
    std::ranges::for_each(boxList, &IBox::wrong);
}

void LetterGroup::empty() {
    std::ranges::for_each(boxList, &IBox::empty);
}

void LetterGroup::full() {
    for (const auto& box : boxList)
        box->full(component->soundPath.isEmpty());
}

}  // namespace orvel::segmentTheWord
