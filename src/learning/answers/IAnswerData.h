#pragma once

#include "learning/answers/IAnswerVo.h"
#include "learning/answers/Statistics.h"
#include "learning/exercise/ExerciseQueueCell.h"

#include <optional>
#include <vector>

namespace learning {

/// The pupil's work on one exercise. It is bound to the exercise once, takes what she did, and is
/// exported for the server.
class IAnswerData {
public:
    /// By position; there is none where she gave no answer.
    using Cells = std::vector<std::optional<AnswerCell>>;

    virtual ~IAnswerData() = default;

    virtual void setExerciseData(ExerciseQueueCell::Ptr exercise) = 0;
    /// Throws rt::ArgumentError for a value that is not of answerType(), and stays as it was.
    virtual void updateAnswerData(const IAnswerVo& value) = 0;
    /// The name of the value that it takes; empty when it takes none.
    virtual QString answerType() const = 0;
    virtual const Cells& answer() const = 0;
    virtual Statistics& statistics() = 0;

    /// Throws rt::Error when more is right than was asked.
    virtual rt::Value exportAnswerData() const = 0;
    /// Takes the cells of an exported record back, if it is of this module and index.
    virtual void importAnswerData(const rt::Value& record) = 0;
};

}  // namespace learning
