/*
 * Stores pairs by their order in the value and judges each by the component that the exercise
 * gives for its question; without one it is right. Old cells go first, so pairs that were undone
 * do not linger.
 */
#include "learning/answers/PairAnswers.h"

#include <algorithm>

namespace learning {

namespace {

AnswerCell pairCell(const ExerciseQueueCell& exercise, int qid, int cid) {
    const Component* key = exercise.getComponent(qid);
    return AnswerCell::create(cid, qid, !key || key->cid() == cid, cid);
}

}  // namespace

void MatchingAnswer::take(const Match& match) {
    clearCells();
    int position = 0;
    for (const auto& [question, target] : match.data) {
        // The target is a cell's id, so it is first translated into the cid of that cell's first
        // component.
        const auto cell = std::ranges::find(questions(), target, &ExerciseCell::id);
        const int cid = cell == questions().end() ? -1 : cell->component(0).cid();
        put(position++, pairCell(exercise(), question, cid));
    }
}

void PicMatchingAnswer::take(const PicMatch& match) {
    clearCells();
    int position = 0;
    for (const auto& [qid, cid] : match.value)
        put(position++, pairCell(exercise(), qid, cid));
}

}  // namespace learning
