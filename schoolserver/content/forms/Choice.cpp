// Multiple choice: one right answer among two to five, true or false, or several right answers.

#include "runtime/base/Error.h"
#include "schoolserver/content/Form.h"

namespace school {

namespace {

using rt::Value;

// The codes that are left out begin alike but belong to matching and reading.
const QString modules = "(?!LA4_IQ_SVM|SA_IAQ_PLC)(IM|SA|LA|EA)[2-5]?_.*";

constexpr int FEWEST_ANSWERS = 2;
constexpr int USUAL_ANSWERS = 4;
constexpr int MOST_ANSWERS = 5;

/// What a code such as "IM2_IAQ_SAIM" tells of its exercises.
struct Code {
    // The code is cut at its underscores and the first two parts are kept: "IM2_IAQ_SAIM" gives
    // answers "IM2" and stem "IAQ".
    explicit Code(const Value& entry)
        : answers(entry["module"].text().section('_', 0, 0)),
          stem(entry["module"].text().section('_', 1, 1)) {}

    bool offersPictures() const { return answers.startsWith("IM"); }
    // A final digit is the count, so "IM2" has 2 answers, while "SA" without one has
    // USUAL_ANSWERS. The pattern in modules asks for two letters before the first '_', so back()
    // has a character to read for such a code.
    int answerCount() const {
        return answers.back().isDigit() ? answers.back().digitValue() : USUAL_ANSWERS;
    }
    bool speaks() const { return stem.contains('A'); }
    bool showsPicture() const { return stem.contains('P'); }

    QString answers;
    QString stem;
};

/// The first answer is the right one.
Value choice(const Code& code, const Value& question, const std::vector<Value>& answers) {
    if (answers.size() < FEWEST_ANSWERS || answers.size() > MOST_ANSWERS)
        throw rt::Error("a choice has two to five answers");
    Value components = Value::list();
    for (const Value& answer : answers) {
        const char* side = code.offersPictures() ? "picture" : "text";
        // An answer may be an object with members of its own. It is cloned so that "key" goes into
        // the copy and not into the entry.
        Value component = answer.isObject() ? answer.clone() : Value::object({{side, answer}});
        // This has to come before append(): the list is still empty for the first answer alone.
        component.set("key", components.size() == 0);
        components.append(component);
    }
    return Value::object({{"question", question}, {"components", components}, {"mix", true}});
}

// A stem with neither A nor P leaves the question empty, and then a text is needed. Picture
// answers can be asked for by the word itself; text answers contain that word, so its meaning is
// shown instead.
Value questionFor(const Code& code, const QString& word, const Studio& studio) {
    Value question = Value::object();
    if (code.speaks()) question.set("say", word);
    if (code.showsPicture()) question.set("picture", word);
    if (question.size() == 0)
        question.set("text", code.offersPictures() ? word : studio.meaningOf(word));
    return question;
}

/// One exercise for each word; the words after it are the wrong answers.
Form::Entries askForWords(const Value& entry, const Studio& studio) {
    const Code code(entry);
    const Value words = entry["words"];
    Form::Entries entries;
    for (int asked = 0; asked < words.size(); ++asked) {
        const QString word = words.at(asked).text();
        std::vector<Value> answers;
        // The answers are a window that begins at the asked word and wraps round. With words a to
        // e and four answers, asking d gives d, e, a, b. The min() keeps a short list from
        // wrapping onto the asked word again.
        for (int i = 0; i < std::min(words.size(), code.answerCount()); ++i)
            answers.push_back(words.at((asked + i) % words.size()));
        Value exercise = choice(code, questionFor(code, word, studio), answers);
        if (!entry.has("explain"))
            exercise.set("explain", Value::object({{"text", word + '|' + studio.meaningOf(word)},
                                                   {"say", word}}));
        entries.push_back(exercise);
    }
    return entries;
}

Form::Entries ask(const Value& entry, const Studio&) {
    return {choice(Code(entry), Form::questionOf(entry), entry["answers"].items())};
}

Form::Entries askWhetherTrue(const Value& entry, const Studio&) {
    const bool isTrue = Form::verdictOf(entry["is_true"]);
    // No "mix" is set here, unlike in choice(), so T stays listed before F.
    const Value components = Value::list({Value::object({{"text", "T"}, {"key", isTrue}}),
                                          Value::object({{"text", "F"}, {"key", !isTrue}})});
    return {Value::object({{"question", Form::questionOf(entry)}, {"components", components}})};
}

Form::Entries askForAll(const Value& entry, const Studio&) {
    Value components = Value::list();
    for (const QString list : {"keys", "others"})
        for (int i = 0; i < entry[list].size(); ++i)
            components.append(
                Value::object({{"text", entry[list].at(i)}, {"key", list == "keys"}}));
    return {Value::object(
        {{"question", Form::questionOf(entry)}, {"components", components}, {"mix", true}})};
}

// This form and the next take the same codes. An entry with "words" suits this one, an entry with
// "answers" the next.
const Form wordList(modules, {"words"}, askForWords);
const Form questionAndAnswers(modules, {"answers", "question", "picture", "say", "voice"}, ask);
const Form trueOrFalse("TF_.*", {"is_true", "question", "picture", "say", "voice"}, askWhetherTrue);
const Form severalAnswers("MSA_IAQ_PLC", {"keys", "others", "question", "say", "voice"}, askForAll);

}  // namespace

}  // namespace school
