// Typing, essays with gaps, cloze and dictation.

#include "runtime/base/Error.h"
#include "schoolserver/content/Form.h"

namespace school {

namespace {

using rt::Value;

const QRegularExpression gapPattern("\\{([^}]*)\\}");

/// The first so many are keys.
Value componentsOf(const QStringList& texts, qsizetype keys) {
    Value components = Value::list();
    for (const QString& text : texts)
        components.append(Value::object({{"text", text}, {"key", components.size() < keys}}));
    return components;
}

Form::Entries askToType(const Value& entry, const Studio&) {
    const QStringList answers = entry["typed"].text().split('/');
    const Value cell = Value::object({{"question", Form::questionOf(entry)},
                                      {"components", componentsOf(answers, answers.size())},
                                      {"Hint", entry["slots"].toFlag() ? "true" : "false"}});
    return {Value::object({{"cells", Value::list({cell})}})};
}

/// "I {like/love} apples."
Value cellOf(const QString& sentence, const Value& entry) {
    static const QRegularExpression markup("[|*\\[\\]]");
    const auto gap = gapPattern.match(sentence);
    if (sentence.count('{') > 1) throw rt::Error("a sentence has one gap at most: " + sentence);
    const QStringList answers = gap.captured(1).split('/', Qt::SkipEmptyParts);
    Value question =
        Value::object({{"text", QString(sentence).replace(gapPattern, entry["gap"].text("___"))}});
    if (entry["say"].toFlag() && gap.hasMatch()) {
        question.set("say", QString(sentence).replace(gapPattern, answers.value(0)).remove(markup));
        if (entry.has("voice")) question.set("voice", entry["voice"]);
    }
    const bool isChosen = entry["module"].text() == "CLZ_IQ_PCLZ";
    return Value::object({{"question", question},
                          {"components", componentsOf(answers, isChosen ? 1 : answers.size())}});
}

Form::Entries askToFill(const Value& entry, const Studio&) {
    Value cells = Value::list();
    for (const Value& sentence : entry["sentences"].items()) {
        Value cell = cellOf(sentence.text(), entry);
        if (cells.size() == 0 && entry.has("picture"))
            cell["question"].set("picture", entry["picture"]);
        cells.append(cell);
    }
    return {Value::object({{"cells", cells}})};
}

/// "Amy: Hello." has a speaker.
Form::Entries dictate(const Value& entry, const Studio&) {
    static const QRegularExpression speaker("^(\\w+): ");
    Value cells = Value::list();
    QStringList spoken;
    for (const Value& line : entry["lines"].items()) {
        spoken += line.text().remove(speaker);
        cells.append(Value::object({{"name", speaker.match(line.text()).captured(1)},
                                    {"question", Value::object({{"text", ""}})},
                                    {"components", componentsOf({spoken.last()}, 1)}}));
    }
    if (spoken.isEmpty()) throw rt::Error("a dictation has lines");
    Value question = cells.at(0)["question"];
    question.set("say", spoken.join(' ').remove('|'));
    question.set("voice", entry["voice"].text("slow"));
    return {Value::object({{"cells", cells}})};
}

const Form typed("TAS_.*", {"typed", "question", "picture", "say", "voice", "slots"}, askToType);
const Form gaps("TAS_.*|CLZ_IQ_(TLG2|PCLZ)", {"sentences", "gap", "picture", "say", "voice"},
                askToFill);
const Form dictation("CLZ_IA_PTD", {"lines", "voice"}, dictate);

}  // namespace

}  // namespace school
