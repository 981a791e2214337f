// Typing, essays with gaps, cloze and dictation.

#include "runtime/base/Error.h"
#include "schoolserver/content/Form.h"

namespace school {

namespace {

using rt::Value;

const QRegularExpression gapPattern("\\{([^}]*)\\}");
const QString LETTER_SLOTS = "___";

/// "like/love" or "like / love".
QStringList answersIn(const QString& text) {
    QStringList answers = text.split('/');
    // Trimming comes first, so a part that holds only blanks is removed too: "like / / love"
    // leaves two answers, and an empty text none.
    for (QString& answer : answers)
        answer = answer.trimmed();
    answers.removeAll(QString());
    return answers;
}

/// The first so many are keys.
Value componentsOf(const QStringList& texts, qsizetype keys) {
    Value components = Value::list();
    // The size before the append is the index of the text. Callers pass the number of texts to
    // make them all right, or 1 for a single right answer.
    for (const QString& text : texts)
        components.append(Value::object({{"text", text}, {"key", components.size() < keys}}));
    return components;
}

Form::Entries askToType(const Value& entry, const Studio&) {
    const QStringList answers = answersIn(entry["typed"].text());
    if (answers.isEmpty()) throw rt::Error("it accepts no answer");
    // All the answers are keys here. "Hint" is the text "true" or "false", not a truth value.
    const Value cell = Value::object({{"question", Form::questionOf(entry)},
                                      {"components", componentsOf(answers, answers.size())},
                                      {"Hint", entry["slots"].toFlag() ? "true" : "false"}});
    return {Value::object({{"cells", Value::list({cell})}})};
}

/// One slot for each letter, which no longer or shorter answer fits, or else free input.
QString gapFor(QStringList answers) {
    static const QRegularExpression letter("\\S");
    // Characters other than blanks become "_", which leaves the shape of an answer. "like" and
    // "love" share one shape and give "___"; "like" and "enjoy" have two and give "<_>".
    answers.replaceInStrings(letter, "_").removeDuplicates();
    return answers.size() > 1 ? "<_>" : LETTER_SLOTS;
}

/// "I {like/love} apples."
Value cellOf(const QString& sentence, const Value& entry) {
    static const QRegularExpression markup("[|*\\[\\]]");
    const auto gap = gapPattern.match(sentence);
    if (sentence.count('{') > 1) throw rt::Error("a sentence has one gap at most: " + sentence);
    if (sentence.contains(LETTER_SLOTS))
        throw rt::Error("a gap holds its answer, as in \"I {like} apples.\": " + sentence);
    const bool isChosen = entry["module"].text() == "CLZ_IQ_PCLZ";
    const QStringList answers = answersIn(gap.captured(1));
    // The entry's "gap" comes before the default. A sentence without braces gets a marker too, but
    // the replacement below then finds nothing to replace.
    const QString marker = entry["gap"].text(isChosen ? LETTER_SLOTS : gapFor(answers));
    if (isChosen && marker != LETTER_SLOTS)
        throw rt::Error("only a gap to type into can have the \"gap\" \"" + marker + '"');
    Value question = Value::object({{"text", QString(sentence).replace(gapPattern, marker)}});
    if (entry["say"].toFlag() && gap.hasMatch()) {
        question.set("say", QString(sentence).replace(gapPattern, answers.value(0)).remove(markup));
        if (entry.has("voice")) question.set("voice", entry["voice"]);
    }
    // From {like/love}, a gap to choose for takes like as right and love as wrong; a gap to type
    // into accepts both.
    return Value::object({{"question", question},
                          {"components", componentsOf(answers, isChosen ? 1 : answers.size())}});
}

Form::Entries askToFill(const Value& entry, const Studio&) {
    Value cells = Value::list();
    bool hasGap = false;
    for (const Value& sentence : entry["sentences"].items()) {
        Value cell = cellOf(sentence.text(), entry);
        // A sentence without a gap is allowed and has no components, but at least one sentence of
        // the exercise needs a gap.
        hasGap |= cell["components"].size() > 0;
        if (cells.size() == 0 && entry.has("picture"))
            cell["question"].set("picture", entry["picture"]);
        cells.append(cell);
    }
    if (!hasGap) throw rt::Error("it has no gap, as in \"I {like} apples.\"");
    return {Value::object({{"cells", cells}})};
}

/// "Amy: Hello." has a speaker, and so has "Mr Brown: Hello."
Form::Entries dictate(const Value& entry, const Studio&) {
    // Several words count as a speaker only if each starts with a capital, so "At the shop:
    // Hello." keeps its beginning as text to write.
    static const QRegularExpression speaker("^(\\w+|[A-Z]\\w*\\.?( [A-Z]\\w*)+): ");
    Value cells = Value::list();
    QStringList spoken;
    for (const Value& line : entry["lines"].items()) {
        spoken += line.text().remove(speaker);
        cells.append(Value::object({{"name", speaker.match(line.text()).captured(1)},
                                    {"question", Value::object({{"text", ""}})},
                                    {"components", componentsOf({spoken.last()}, 1)}}));
    }
    if (spoken.isEmpty()) throw rt::Error("a dictation has lines");
    // The whole dictation is spoken from the first cell. '|' is removed from the speech here but
    // stays in the components.
    Value question = cells.at(0)["question"];
    question.set("say", spoken.join(' ').remove('|'));
    question.set("voice", entry["voice"].text("slow"));
    return {Value::object({{"cells", cells}})};
}

const Form typed("TAS_.*", {"typed", "question", "picture", "say", "voice", "slots"}, askToType);
// TAS_ codes are shared with the form above, which is built on "typed" while this one reads
// "sentences".
const Form gaps("TAS_.*|CLZ_IQ_(TLG2|PCLZ)", {"sentences", "gap", "picture", "say", "voice"},
                askToFill);
const Form dictation("CLZ_IA_PTD", {"lines", "voice"}, dictate);

}  // namespace

}  // namespace school
