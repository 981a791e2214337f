/*
 * Turns choices into cells at the position that the value names. Single choices and statements are
 * judged by the is_key of the component they name, multiple choices by comparing the whole set
 * with the keys, and passage words by comparing texts. A take() here touches only the positions it
 * is given, so earlier answers to other questions stay.
 */
#include "learning/answers/ChoiceAnswers.h"

#include "runtime/base/Texts.h"

#include <algorithm>

namespace learning {

namespace {

AnswerCell choiceCell(const ExerciseQueueCell& exercise, int qid, int cid, rt::Value value) {
    const Component* chosen = exercise.getComponent(qid, cid);
    return AnswerCell::create(std::move(value), qid, !chosen || chosen->is_key, cid);
}

}  // namespace

void MultipleChoiceAnswer::take(const IntCidValue& choice) {
    put(choice.idx, choiceCell(exercise(), choice.qid, choice.value, choice.value));
}

void ClozeAnswer::take(const Cloze& choice) {
    // The id counts gaps and not questions: if only questions 0 and 2 have a text, id 1 means
    // question 2.
    const auto all = gaps();
    if (choice.id < 0 || choice.id >= std::ssize(all)) return;
    const ExerciseCell& gap = *all[choice.id];
    // A choice outside the gaps or their options is dropped, and the gap keeps the cell it had.
    if (choice.ans < 0 || choice.ans >= std::ssize(gap.components)) return;
    const Component& chosen = gap.components[choice.ans];
    put(choice.id, choiceCell(exercise(), gap.id, chosen.cid(), chosen.id));
}

// The pointers lead into the bound exercise's own cells, so they must not outlive it.
std::vector<const ExerciseCell*> ClozeAnswer::gaps() const {
    std::vector<const ExerciseCell*> gaps;
    for (const ExerciseCell& cell : questions())
        if (!cell.component(0).text.isEmpty()) gaps.push_back(&cell);
    return gaps;
}

int MSA_IAQ_PLCAnswer::ansLength() const {
    return int(exercise().exerciseData.cell(0).components.size());
}

void MSA_IAQ_PLCAnswer::take(const IntCidValue& choice) {
    QStringList chosen = chosenAt(choice.idx);
    const QString id = QString::number(choice.value);
    // Nothing is removed when the option was not chosen yet, and then it is added. Choosing 7, 9
    // and 7 again leaves 9.
    if (!chosen.removeOne(id)) chosen += id;
    // Both lists are sorted as text, so the order of the clicks does not matter to the comparison
    // with keys().
    chosen.sort();
    put(choice.idx, AnswerCell::create(chosen, choice.qid, chosen == keys()));
}

QStringList MSA_IAQ_PLCAnswer::keys() const {
    QStringList ids;
    for (const Component& option : exercise().exerciseData.cell(0).components)
        if (option.is_key) ids += option.id;
    ids.sort();
    return ids;
}

QStringList MSA_IAQ_PLCAnswer::chosenAt(int position) const {
    // A position without a cell counts as nothing chosen yet, so the first choice there starts a
    // new list.
    if (position < 0 || position >= std::ssize(answer()) || !answer()[position]) return {};
    return rt::textsOf(answer()[position]->value);
}

int ListeningAnswer::ansLength() const {
    return int(std::ranges::count_if(exercise().currentCell().components, [&](const auto& line) {
        return !skipsEmptyStatements() || !line.text.isEmpty();
    }));
}

double ListeningAnswer::calculateCorrect() const {
    // The position of an empty statement has no cell, which all-or-nothing would hold against her.
    return skipsEmptyStatements() ? share() : BaseAnswer::calculateCorrect();
}

void ListeningAnswer::take(const ListenTF& judgement) {
    const int qid = exercise().qid();
    const Component* statement = exercise().getComponent(qid, judgement.cid);
    // A judgement that is taken back, or that names no component, empties the position and so
    // removes an earlier verdict.
    if (judgement.value == 0 || !statement) return put(judgement.id, std::nullopt);
    // A key is a true statement: 1 is right for it, and -1 is right for the others.
    const bool isCorrect = judgement.value == (statement->is_key ? 1 : -1);
    put(judgement.id, AnswerCell::create(judgement.value, qid, isCorrect, judgement.cid));
}

bool ListeningAnswer::skipsEmptyStatements() const {
    return module() == "CLZ_IQ_PRTF";
}

void ReadAndMatchAnswer::take(const ReadAndMatch& words) {
    for (int i = 0; i < words.value.size(); ++i) {
        // A blank for which no correct word was passed is wrong, whatever was chosen.
        const bool isCorrect = i < words.correct.size() && words.value[i] == words.correct[i];
        put(i, cellOfQuestion(words.value[i], isCorrect));
    }
}

}  // namespace learning
