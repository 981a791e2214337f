#pragma once

#include "learning/answers/BaseAnswer.h"
#include "learning/exercise/ExerciseQueueCell.h"

#include <map>

namespace praxo {

using learning::BaseAnswer;
using learning::ExerciseQueueCell;

/// The queue of one run: its exercises, where it stands, and the pupil's answers.
class ExercisesManager {
public:
    /// An exercise that cannot be read is logged and left out.
    explicit ExercisesManager(const rt::Value& packageRecord);
    ExercisesManager(const ExercisesManager&) = delete;
    ~ExercisesManager();

    /// The queue that was made last; null when it has gone.
    static ExercisesManager* instance();

    learning::ExercisePackage& currentPackage() const { return *_package; }
    bool isSubjectivePackage() const { return _package->type == 5 || _package->type == 10; }
    bool isNewReadAloud() const { return _package->segamentation_ready; }

    int totalExeNum() const { return int(_exercises.size()); }
    int startExeIndex() const { return _startIndex; }
    int curtExeIndex() const { return _currentIndex; }
    void setCurtExeIndex(int index) { _currentIndex = index; }
    bool hasNext() const { return _currentIndex + 1 < totalExeNum(); }
    /// Null outside the queue.
    ExerciseQueueCell::Ptr getExeByIndex(int index) const;
    ExerciseQueueCell::Ptr getCurtExe() const { return getExeByIndex(_currentIndex); }
    /// Goes to the first later exercise of another module; false, and stays, when there is none.
    bool skipToNextModule();

    /// By their index in the queue.
    const std::map<int, BaseAnswer::Ptr>& results() const { return _results; }
    /// Null when that exercise has none.
    BaseAnswer::Ptr getAnswerAt(int index) const;
    /// Null takes the answer back.
    void setAnswerAt(int index, BaseAnswer::Ptr answer);
    bool hasExeResult(const BaseAnswer::Ptr& answer) const;
    /// What is committed. A record that cannot be exported is logged and left out.
    rt::Value exportResults() const;

    static void shuffle(std::vector<learning::Component>& components);

private:
    std::shared_ptr<learning::ExercisePackage> _package;
    std::vector<ExerciseQueueCell::Ptr> _exercises;
    int _startIndex = 0;
    int _currentIndex = 0;
    std::map<int, BaseAnswer::Ptr> _results;
};

}  // namespace praxo
