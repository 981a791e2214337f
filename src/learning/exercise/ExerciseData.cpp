/*
 * Reads one exercise from the server's object. The settings and the plain fields come first, then
 * the cells, then the optional explanation, while raw keeps the source itself for those who need
 * it unconverted. An exception from any cell leaves the constructor, so no exercise exists with
 * only part of its cells.
 */
#include "learning/exercise/ExerciseData.h"

#include "runtime/base/Error.h"

namespace learning {

Param::Param(const rt::Value& source)
    : module(textOf(source["module"])),
      OptionShuffle(source["OptionShuffle"].toFlag()),
      DisplayQuestionCnt(source["DisplayQuestionCnt"].toInt()),
      Shuffle(source["Shuffle"].toFlag()),
      skipDSR(source["skipDSR"].toFlag()),
      instruction_cn(textOf(source["instruction_cn"])),
      instruction_en(textOf(source["instruction_en"])) {}

Explain::Explain(const rt::Value& source)
    : text(textOf(source["text"])), sound(textOf(source["sound"])) {}

ExerciseData::ExerciseData(const rt::Value& source) : params(source["params"]), raw(source) {
    // Must run before the check below, whose message names the exercise by the code that is read
    // here.
    initProperties(source);
    const rt::Value cells = source["data"];
    if (!source["params"].isObject() || !cells.isList())
        throw rt::Error("exercise " + code + " has no params or no data");
    for (const rt::Value& item : cells.items())
        exerciseCells.emplace_back(item);
    // Without an explanation the optional stays empty, so users have to test it before they read
    // it.
    if (!source["explain"].isNone()) explain.emplace(source["explain"]);
}

const ExerciseCell& ExerciseData::cell(int position) const {
    static const ExerciseCell none;
    // The empty cell is shared and constant; its id is 0 and it has no components.
    return position >= 0 && position < std::ssize(exerciseCells) ? exerciseCells[position] : none;
}

void ExerciseData::initProperties(const rt::Value& source) {
    appurl = textOf(source["appurl"]);
    bugurl = textOf(source["bugurl"]);
    code = textOf(source["code"]);
    type = source["type"].toInt();
    name = textOf(source["name"]);
    show_form = textOf(source["show_form"]);
    subject_answer = source["subject_answer"];
    student_answer = source["student_answer"];
    // The cast checks nothing: a number such as 7 is kept as it is and equals none of the named
    // states, so a switch over them needs to cope with that.
    subjective_status = SubjectiveStatus(source["subjective_status"].toInt());
    is_subjective = source["is_subjective"].toFlag();
    template_id = source["template_id"].toInt();
    subjective_mark_teachers = source["subjective_mark_teachers"];
    finished_times = source["finished_times"].toInt();
    preload = textsOf(source["preload"]);
    last_answer = source["last_answer"].items();
}

}  // namespace learning
