/*
 * Turns marked-up text into groups and fills its answer fields with given blocks and inputs.
 * parse() leaves each field empty and waiting; injectExtraData() then pairs the waiting fields
 * with the answers by position and writes every accepted answer into its own list of the field.
 * The type that createGroup() picks decides both how an answer is cut and which input block it
 * gets. TypingParser runs the same steps with other markers, and getTypingParser() does both at
 * once.
 */
#include "text/parser/EssayParser.h"

#include "runtime/base/Error.h"

namespace text {

namespace {

namespace patterns = EssayTypingConst;

/// "[two words]" becomes "[two] [words]".
QString bracketEachWord(const QString& answer) {
    QString result;
    qsizetype end = 0;
    for (const QRegularExpressionMatch& run : patterns::p6.globalMatch(answer)) {
        result += answer.mid(end, run.capturedStart() - end);
        result += run.captured().replace(patterns::p11, "] [");
        end = run.capturedEnd();
    }
    // A blank just inside a bracket leaves an empty pair, which is dropped here: "[ two]" becomes
    // "[] [two]" and then " [two]".
    return result.append(answer.mid(end)).remove("[]");
}

/// Writes one accepted answer into its list of a field.
struct AnswerWriter {
    TextGroup& field;
    int index;
    const IStyleFactory& styles;
    UnLimitInputTextBlock::HintStyle hintStyle;

    void addWords(const QString& answer) {
        bool isFirst = true;
        // Splitting at single blanks keeps each of them as a given block; of two blanks in a row,
        // the empty word between them adds nothing.
        for (const QString& word : answer.split(u' ')) {
            if (!std::exchange(isFirst, false)) addGiven(" ");
            if (!word.isEmpty()) addWord(word);
        }
    }

    void addWord(const QString& word) {
        if (word.contains(u'|')) return addWithPrefix(word.split(u'|'));
        if (word.contains(patterns::p6)) return addWithGivenRuns(word);
        addInput(word);
    }

    // "b|ird" shows "b", asks for "ird" and makes "bird" the raw text, replacing the answer with
    // its bar that parseToBlock() had stored.
    void addWithPrefix(const QStringList& parts) {
        field.rawText = parts.join(QString());
        addGiven(parts[0]);
        if (!parts[1].trimmed().isEmpty()) addInput(parts[1]);
    }

    // "[un]happy" becomes the given "un" and an input for "happy". In "[a] [b]" the blank between
    // the runs is given, not asked for.
    void addWithGivenRuns(const QString& word) {
        qsizetype end = 0;
        for (const QRegularExpressionMatch& run : patterns::p6.globalMatch(word)) {
            const QString before = word.mid(end, run.capturedStart() - end);
            if (!before.trimmed().isEmpty())
                addInput(before);
            else if (!before.isEmpty())
                addGiven(before);
            addGiven(withoutBrackets(run.captured()));
            end = run.capturedEnd();
        }
        if (end < word.size()) addInput(word.mid(end));
    }

    void addGiven(const QString& text) {
        field.add(std::make_shared<TextBlock>(text, styles.hint()), index);
    }

    void addInput(const QString& answer) {
        // Only "___" fields of essays and "____" fields of typing lines are TYPE_P1; the others
        // share the unlimited input, whose hint style was chosen for the whole answer.
        const auto block =
            field.type == TextGroup::TYPE_P1
                ? std::make_shared<LimitInputTextBlock>(answer, styles.limitInput())
                : std::make_shared<UnLimitInputTextBlock>(answer, styles.unLimitInput(), hintStyle);
        field.add(block, index);
        field.addCorrectAns(answer, block.get());
    }
};

bool hasLetterSlots(const QString& module, const QString& question, const QStringList& components,
                    bool hint) {
    static const QStringList sentenceModules = {"TAS_IPQ_SQA", "TAS_IAQ_SGF", "TAS_IQ_STT",
                                                "TAS_IQ_SAGF", "TAS_IQ_SQGF"};
    // Of several components, the first alone decides. An empty list falls through to the rules
    // below, so components[0] exists here.
    if (components.size() > 1) return components[0].contains(u'[') || components[0].contains(u'|');
    if (sentenceModules.contains(module)) return question.contains(patterns::p1_1);
    return module == "TAS_IA_LAID" || hint;
}

}  // namespace

EssayParser::EssayParser() : EssayParser({patterns::p0, patterns::p1, patterns::p2}) {}

QStringList EssayParser::cut(const QString& text) const {
    return splitWithColors(CommonParser::parse(text), _flags.markers);
}

TextGroup::Ptr EssayParser::createGroup(const QString& segment) const {
    // Letter slots must be tested before free input: in typing lines the free marker "___" is also
    // found inside "____".
    if (segment.contains(_flags.letterSlots)) return waitingField(TextGroup::TYPE_P1);
    if (segment.contains(_flags.freeInput)) return waitingField(TextGroup::TYPE_P2);
    if (segment.contains(patterns::p3)) return waitingField(TextGroup::TYPE_P3);
    return segment.contains(patterns::p7) ? tagGroup(segment) : coloredGroup(segment);
}

TextGroup::Ptr EssayParser::waitingField(TextGroup::Type type) const {
    const TextGroup::Ptr field = getGroup();
    field->type = type;
    // Until injectExtraData() clears this flag, blocks() throws.
    field->needUpdate = true;
    return field;
}

void EssayParser::injectExtraData(const Answers& answers) {
    // The list is a copy, but its pointers are shared: erasing here leaves the parser's groups
    // alone, while filling a field changes the parser's own.
    TextGroup::List fields = groups();
    std::erase_if(fields, [](const TextGroup::Ptr& group) { return !group->needUpdate; });
    // Checked before any field is touched, so a mismatch leaves them all waiting. Once filled,
    // fields no longer count here.
    if (fields.size() != answers.size()) throw rt::Error("data not match");
    for (size_t i = 0; i < fields.size(); ++i) {
        fields[i]->needUpdate = false;
        for (int index = 0; index < answers[i].size(); ++index)
            parseToBlock(*fields[i], answers[i][index], index);
    }
}

void EssayParser::parseToBlock(TextGroup& field, const QString& answer, int index) const {
    field.rawText = answer;
    // A "two words" answer stays one input in a TYPE_P2 field; elsewhere it becomes two inputs
    // with a given blank between them.
    const bool isOnePiece = field.type == TextGroup::TYPE_P2;
    const QString written = isOnePiece ? answer : bracketEachWord(answer);
    AnswerWriter writer{field, index, styleFactory(), hintStyleOf(written)};
    if (isOnePiece)
        writer.addWord(written);
    else
        writer.addWords(written);
}

EssayParser::HintStyle EssayParser::hintStyleOf(const QString&) const {
    return UnLimitInputTextBlock::MULTI;
}

TypingParser::TypingParser() : EssayParser({patterns::p0_1, patterns::p1_1, patterns::p2_1}) {}

TypingParser TypingParser::getTypingParser(const QString& module, const QString& question,
                                           const QStringList& components, bool hint,
                                           const IStyleFactory& styleFactory) {
    TypingParser parser;
    // The marker is the whole text, so one waiting field results: "____" becomes TYPE_P1 and "___"
    // TYPE_P2. The single entry passed next therefore matches it.
    parser.parse(hasLetterSlots(module, question, components, hint) ? "____" : "___", styleFactory);
    parser.injectExtraData({components});
    return parser;
}

EssayParser::HintStyle TypingParser::hintStyleOf(const QString& answer) const {
    return answer.contains(patterns::p13) ? UnLimitInputTextBlock::SIGNAL
                                          : UnLimitInputTextBlock::MULTI;
}

}  // namespace text
