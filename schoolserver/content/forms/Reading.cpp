// Passages, read or heard: blanks to choose for, statements to judge, and words to put in.

#include "runtime/base/Error.h"
#include "runtime/base/Texts.h"
#include "schoolserver/content/Form.h"

namespace school {

namespace {

using rt::Value;

Value cell(const Value& question, const Value& components = Value::list()) {
    return Value::object({{"question", question}, {"components", components}});
}

Value textOf(const Value& text) {
    return Value::object({{"text", text}});
}

// question is taken by value, yet the callers go on to use their own: this relies on a copied
// Value sharing its contents. Members the entry lacks are left unset.
void copy(const Value& entry, std::initializer_list<const char*> keys, Value question) {
    for (const char* key : keys)
        if (entry.has(key)) question.set(key, entry[key]);
}

/// A list: the sentence, its right answer, and the wrong ones.
Value answerLine(const Value& line) {
    // A sentence with one ___ splits into exactly two parts. The size is tested first, so at(0) is
    // read from a line that has it. The shortest line is a sentence and two answers, hence 3.
    if (line.size() < 3 || line.at(0).text().split("___").size() != 2)
        throw rt::Error("a line has a sentence with one ___ and at least two answers");
    Value options = Value::list();
    for (int i = 1; i < line.size(); ++i)
        options.append(Value::object({{"text", line.at(i)}, {"key", i == 1}}));
    Value result = cell(textOf(line.at(0)), options);
    result.set("mix", true);
    return result;
}

Form::Entries chooseForBlanks(const Value& entry, const Studio&) {
    Value cells = Value::list();
    // A passage becomes a first cell without answers. The picture and sound then go to whichever
    // cell is first, the passage or else the first line.
    if (entry.has("passage")) cells.append(cell(textOf(entry["passage"])));
    for (const Value& line : entry["lines"].items())
        cells.append(answerLine(line));
    if (cells.size() == 0) throw rt::Error("it has no lines");
    copy(entry, {"picture", "say", "voice"}, cells.at(0)["question"]);
    return {Value::object({{"cells", cells}})};
}

Form::Entries judge(const Value& entry, const Studio&) {
    Value statements = Value::list();
    // A statement is a pair: its text, then its verdict.
    for (const Value& statement : entry["statements"].items())
        statements.append(
            Value::object({{"text", statement.at(0)}, {"key", Form::verdictOf(statement.at(1))}}));
    if (statements.size() == 0) throw rt::Error("it has no statements");
    const Value question = textOf(entry["passage"].text());
    copy(entry, {"say", "voice"}, question);
    return {cell(question, statements)};
}

Form::Entries putWordsIn(const Value& entry, const Studio&) {
    Value others = Value::list();
    for (int i = 0; i < entry["others"].size(); ++i)
        others.append(textOf(entry["others"].at(i)));
    if (!rt::textsOf(entry["paragraphs"]).join(' ').contains('['))
        throw rt::Error("it has no [word] as a blank");
    Value cells = Value::list();
    // std::exchange hands the wrong words to the first paragraph and leaves an empty list for the
    // later ones, so they appear once in the exercise.
    for (const Value& paragraph : entry["paragraphs"].items())
        cells.append(cell(textOf(paragraph.text() + '|'), std::exchange(others, Value::list())));
    return {Value::object({{"cells", cells}})};
}

const Form readAndChoose("CLZ_IP?Q_PRC", {"lines", "passage", "picture"}, chooseForBlanks);
// Choice.cpp excludes SA_IAQ_PLC from its pattern, which leaves that code to this form.
const Form listenAndChoose("SA_IAQ_PLC", {"lines", "say", "voice"}, chooseForBlanks);
const Form readAndJudge("CLZ_IQ_PRTF", {"statements", "passage"}, judge);
const Form listenAndJudge("LC_IAQ_LAA", {"statements", "say", "voice"}, judge);
const Form readAndMatch("CLZ_IQ_RAD", {"paragraphs", "others"}, putWordsIn);

}  // namespace

}  // namespace school
