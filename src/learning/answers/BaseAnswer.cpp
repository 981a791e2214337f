/*
 * Keeps the cells of one answer by position, rates them, and turns them into the server's record
 * and back. A typed subclass receives a value, saves the old cells for isDataChange() and then
 * fills in new ones through put(). The rate is computed from the cells whenever it is asked for.
 * An exercise must be bound before questions, ids or the export are needed, because exercise()
 * throws without one.
 */
#include "learning/answers/BaseAnswer.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <algorithm>
#include <cmath>

using rt::Value;

namespace learning {

namespace {

// A missing cell becomes null, so the cells after it keep their positions in the list.
Value toValue(const IAnswerData::Cells& cells) {
    Value list = Value::list();
    for (const auto& cell : cells)
        list.append(cell ? cell->toValue() : Value(nullptr));
    return list;
}

}  // namespace

void BaseAnswer::setExerciseData(ExerciseQueueCell::Ptr exercise) {
    _exerciseData = std::move(exercise);
    // The parameter hides the method of the same name, hence the this->.
    _module = this->exercise().module();
}

void BaseAnswer::updateAnswerData(const IAnswerVo&) {
    const QString type = answerType();
    throw rt::ArgumentError("data must be type of " + (type.isEmpty() ? "null" : type));
}

Value BaseAnswer::exportAnswerData() const {
    const double correct = calculateCorrect();
    // This happens when more cells are right than sum() expects: 5 right cells with a sum of 4
    // give 125.
    if (correct > FULL_MARKS) throw rt::Error("发现正确率大于100,module:" + _module + ":" + parent);
    return Value::object({
        {"id", _index},
        {"module", _module},
        {"raw", exportCells()},
        {"spend_time", 0},
        {"eid", exercise().exerciseData.code},
        {"type", parent},
        {"sum", sum()},
        {"correct", correct},
        {"score", calculateScore()},
        {"statistics", _statistics.exportData()},
        {"extra", extra()},
    });
}

// The old cells are dropped even when the record belongs to another module or index.
void BaseAnswer::importAnswerData(const Value& record) {
    clearCells();
    const bool isOurs = record["module"].text() == _module && record["id"].toInt() == _index;
    const Value cells = isOurs ? record["raw"] : Value();
    for (int position = 0; position < cells.size(); ++position) {
        const Value cell = cells.at(position);
        if (!cell.toFlag()) continue;
        // A cell that is a bare text carries no verdict or ids, so it is taken as right, with 0
        // for both ids.
        put(position,
            cell.isText() ? AnswerCell::create(cell, 0, true, 0) : AnswerCell::fromValue(cell));
    }
    // With both copies equal, isDataChange() stays false until the next update.
    keepPreAns();
}

void BaseAnswer::create(int index, const QString& module) {
    _index = index;
    _module = module;
}

// With a sum of 1 a share would be wrong, as three right cells would give 300. Instead all stored
// positions must be right, and an empty one among them makes the result 0.
double BaseAnswer::calculateCorrect() const {
    if (sum() != 1) return share();
    const bool isAllRight = !_answer.empty() && rightCells() == std::ssize(_answer);
    return isAllRight ? FULL_MARKS : 0;
}

bool BaseAnswer::isDataChange() const {
    return toValue(_preAns).toJson() != exportCells().toJson();
}

void BaseAnswer::clean() {
    clearCells();
    clearPreAns();
}

void BaseAnswer::debug() const {
    static const rt::Logger logger("BaseAnswer");
    logger.debug("**************answer**************");
    for (const auto& cell : _answer)
        logger.debug("{0}", {cell ? cell->toString() : "null"});
}

double BaseAnswer::truncated(double percent) {
    // Cuts instead of rounding: 2 of 3 is 66.666…, which becomes 6666 and then 66.66.
    return std::floor(percent * 100) / 100;
}

const ExerciseQueueCell& BaseAnswer::exercise() const {
    if (!_exerciseData) throw rt::Error("the answer is bound to no exercise");
    return *_exerciseData;
}

const std::vector<ExerciseCell>& BaseAnswer::questions() const {
    return exercise().exerciseData.exerciseCells;
}

void BaseAnswer::put(int position, std::optional<AnswerCell> cell) {
    if (position < 0) return;
    // Positions that are skipped stay empty: putting 3 into an empty answer makes four entries, of
    // which the first three hold no cell.
    if (position >= std::ssize(_answer)) _answer.resize(size_t(position) + 1);
    _answer[position] = std::move(cell);
}

AnswerCell BaseAnswer::cellOfQuestion(Value value, bool isCorrect) const {
    return AnswerCell::create(std::move(value), exercise().qid(), isCorrect, exercise().fCid());
}

double BaseAnswer::share() const {
    const int asked = sum();
    return asked > 0 ? truncated(double(rightCells()) / asked * FULL_MARKS) : 0;
}

Value BaseAnswer::exportCells() const {
    return toValue(_answer);
}

int BaseAnswer::rightCells() const {
    return int(
        std::ranges::count_if(_answer, [](const auto& cell) { return cell && cell->isCorrect; }));
}

}  // namespace learning
