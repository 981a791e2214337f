/*
 * Builds the queue of a run from its package record and keeps the position and the answers by
 * queue index. Unreadable exercises are dropped, so queue indexes can differ from positions in the
 * record. The newest queue is also reachable through instance().
 */
#include "praxo/common/ExercisesManager.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Random.h"

namespace praxo {

namespace {

const rt::Logger logger("ExercisesManager");
ExercisesManager* newest = nullptr;

}  // namespace

ExercisesManager::ExercisesManager(const rt::Value& packageRecord)
    : _package(std::make_shared<learning::ExercisePackage>(packageRecord)) {
    const rt::Value exercises = packageRecord["data"];
    for (int i = 0; i < exercises.size(); ++i) {
        // Turns the position in the record into one in the queue. If exercise 1 was left out and
        // unfinished is 3, two are queued by then and the run starts at 2. An unfinished of -1
        // matches nothing and leaves 0.
        if (i == _package->unfinished) _startIndex = totalExeNum();
        try {
            _exercises.push_back(std::make_shared<ExerciseQueueCell>(
                learning::ExerciseData(exercises.at(i)), _package));
        } catch (const rt::Error& error) {
            logger.error("exercise {0} is left out: {1}", {i, error.message()});
        }
    }
    if (_startIndex == totalExeNum()) _startIndex = 0;
    _currentIndex = _startIndex;
    newest = this;
}

ExercisesManager::~ExercisesManager() {
    // A queue that replaces another is made before the old one goes, and must stay registered.
    if (newest == this) newest = nullptr;
}

ExercisesManager* ExercisesManager::instance() {
    return newest;
}

ExerciseQueueCell::Ptr ExercisesManager::getExeByIndex(int index) const {
    return index >= 0 && index < totalExeNum() ? _exercises[size_t(index)] : nullptr;
}

bool ExercisesManager::skipToNextModule() {
    for (int index = _currentIndex + 1; index < totalExeNum(); ++index) {
        if (getExeByIndex(index)->module() == getCurtExe()->module()) continue;
        _currentIndex = index;
        return true;
    }
    return false;
}

BaseAnswer::Ptr ExercisesManager::getAnswerAt(int index) const {
    const auto found = _results.find(index);
    return found == _results.end() ? nullptr : found->second;
}

// Erasing on null keeps null out of _results, so its size counts real answers and exportResults()
// may dereference each.
void ExercisesManager::setAnswerAt(int index, BaseAnswer::Ptr answer) {
    if (answer)
        _results[index] = std::move(answer);
    else
        _results.erase(index);
}

bool ExercisesManager::hasExeResult(const BaseAnswer::Ptr& answer) const {
    return std::ranges::any_of(_results, [&](const auto& entry) { return entry.second == answer; });
}

rt::Value ExercisesManager::exportResults() const {
    rt::Value records = rt::Value::list();
    for (const auto& [index, answer] : _results) {
        try {
            records.append(answer->exportAnswerData());
        } catch (const std::exception& error) {
            logger.error("the answer to exercise {0} is left out: {1}", {index, error.what()});
        }
    }
    return records;
}

void ExercisesManager::shuffle(std::vector<learning::Component>& components) {
    rt::shuffle(components);
}

}  // namespace praxo
