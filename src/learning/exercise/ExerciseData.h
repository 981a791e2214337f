#pragma once

#include "learning/exercise/ExerciseCell.h"

#include <optional>
#include <vector>

namespace learning {

/// The settings of an exercise.
struct Param : VoBase {
    explicit Param(const rt::Value& source = {});

    QString module;
    bool OptionShuffle = false;
    int DisplayQuestionCnt = 0;
    bool Shuffle = false;
    bool skipDSR = false;
    QString instruction_cn;
    QString instruction_en;
};

struct Explain : VoBase {
    explicit Explain(const rt::Value& source = {});

    QString toString() const { return text; }

    QString text;  // each "|" is a line break
    QString sound;
};

/// How far an answer that a teacher marks has come. The server may send other numbers.
enum class SubjectiveStatus {
    INVALID = 1,   // done like any other exercise
    VALID = 2,     // nothing sent yet
    UPLOADED = 3,  // sent, and may be sent again
    CLOSED = 4,    // marked
};

/// One exercise, as the server describes it.
struct ExerciseData : VoBase {
    /// Throws rt::Error when the source has no "params" or no "data", or a cell no question.
    explicit ExerciseData(const rt::Value& source);

    /// An empty one when there is no cell at that position.
    const ExerciseCell& cell(int position) const;

    QString appurl;
    QString bugurl;
    QString code;  // the exercise's id
    int type = 0;
    QString name;
    QString show_form;
    Param params;
    std::vector<ExerciseCell> exerciseCells;
    rt::Value subject_answer;
    std::optional<Explain> explain;
    /// What was last sent to the teacher: a text, or a list of texts.
    rt::Value student_answer;
    rt::Value raw;
    SubjectiveStatus subjective_status{};
    bool is_subjective = false;
    int template_id = 0;
    rt::Value subjective_mark_teachers;
    int finished_times = 0;
    /// The files of its package that it needs; there may be empty entries.
    QStringList preload;
    /// In the error bank, for each blank {value, isCorrect} or {id, choice, correct}.
    std::vector<rt::Value> last_answer;

private:
    void initProperties(const rt::Value& source);
};

}  // namespace learning
