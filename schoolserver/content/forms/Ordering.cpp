// Pictures, strips, letters and words that are put in order, and pairs that are joined.

#include "runtime/base/Error.h"
#include "runtime/base/Texts.h"
#include "schoolserver/content/Form.h"

namespace school {

namespace {

using rt::Value;

constexpr double GAP_BETWEEN_WORDS = 0.6;  // seconds

bool is(const Value& entry, const QString& module) {
    return entry["module"].text() == module;
}

Value cell(const Value& question, const std::vector<Value>& components) {
    return Value::object({{"question", question}, {"components", Value::list(components)}});
}

Value key(const char* side, const QString& content, bool isSpoken = false) {
    Value component = Value::object({{side, content}, {"key", true}});
    if (isSpoken) component.set("say", content);
    return component;
}

/// Each component is spoken by itself.
Value wordByWord(const char* side, const Value& entry) {
    std::vector<Value> components;
    // A word gets a "say" of its own only when the entry has none.
    for (const QString& word : rt::textsOf(entry["order"]))
        components.push_back(key(side, word, !entry.has("say")));
    // Wrong choices follow the ordered ones and carry no "key".
    for (const QString& other : rt::textsOf(entry["others"]))
        components.push_back(Value::object({{side, other}}));
    Value question = Form::questionOf(entry);
    question.set("audio_gap", GAP_BETWEEN_WORDS);
    return cell(question, components);
}

Form::Entries orderPictures(const Value& entry, const Studio&) {
    return {wordByWord("picture", entry)};
}

// VR_IA_KVRA gets a component for each word. The other codes get one component with the words
// joined: cat and dog become the text "cat|dog", and for VR_IA_VRA without a "say" the question
// says "cat. dog."
Form::Entries orderWords(const Value& entry, const Studio&) {
    if (is(entry, "VR_IA_KVRA")) return {wordByWord("text", entry)};
    const QStringList words = rt::textsOf(entry["order"]);
    Value question = Form::questionOf(entry);
    if (is(entry, "VR_IA_VRA") && !entry.has("say")) question.set("say", words.join(". ") + '.');
    return {cell(question, {key("text", words.join('|'))})};
}

// The sentences become the cells of one exercise, in their given order. The entry's question goes
// to the first cell and the rest get an empty one; for REA_IA_P that question also says the whole
// paragraph unless the entry has a "say".
Form::Entries orderSentences(const Value& entry, const Studio&) {
    const QStringList sentences = rt::textsOf(entry["order"]);
    Value first = Form::questionOf(entry);
    if (is(entry, "REA_IA_P") && !entry.has("say")) first.set("say", sentences.join(' '));
    Value cells = Value::list();
    for (const QString& sentence : sentences)
        cells.append(cell(cells.size() == 0 ? first : Value::object(), {key("text", sentence)}));
    return {Value::object({{"cells", cells}})};
}

/// One exercise for each word.
Form::Entries spell(const Value& entry, const Studio& studio) {
    Form::Entries entries;
    for (const QString& word : rt::textsOf(entry["words"])) {
        Value question = Value::object();
        if (is(entry, "LR_IP_VS")) question.set("picture", word);
        if (is(entry, "LR_IQ_VS"))
            question.set("text", entry["question"].toFlag() ? entry["question"].text()
                                                            : studio.meaningOf(word));
        entries.push_back(cell(question, {key("text", word, !is(entry, "LR_I_LAO"))}));
    }
    return entries;
}

Form::Entries buildSentence(const Value& entry, const Studio&) {
    // simplified() trims the sentence and reduces runs of blanks to one space, so that the
    // replacement below gives "I|like|tea". A doubled space would otherwise leave an empty piece.
    const QString sentence = entry["sentence"].text().simplified();
    Value question = Form::questionOf(entry);
    if (is(entry, "REA_IA_SAT")) question.set("say", sentence);
    Value words = key("text", QString(sentence).replace(' ', '|'));
    words.set("say", sentence);
    return {cell(question, {words})};
}

/// The half of a pair that the player takes from the cell's question.
Value firstHalf(const Value& entry, const QString& content) {
    const char* side = is(entry, "MAT_IAP_PP")    ? "picture"
                       : is(entry, "MAT_IAP_VSP") ? "say"
                                                  : "text";
    return Value::object({{side, content}});
}

/// A single word stands for itself and its picture.
Form::Entries join(const Value& entry, const Studio&) {
    const bool hasPictures = entry["module"].text().startsWith("MAT_");
    std::vector<Value> cells;
    for (const Value& pair : entry["pairs"].items()) {
        // A list gives its first and last text as the halves. A single text makes a list of one,
        // where index 0 and size() - 1 meet, so "cat" becomes both halves.
        const QStringList halves = pair.isText() ? QStringList{pair.text()} : rt::textsOf(pair);
        cells.push_back(
            cell(firstHalf(entry, halves.value(0)),
                 {key(hasPictures ? "picture" : "text", halves.value(halves.size() - 1))}));
    }
    // The check also guarantees that cells[0] exists for the steps below.
    if (cells.size() < 3 || cells.size() > (hasPictures ? 5 : 6))
        throw rt::Error("there are three to six pairs, and at most five with pictures");

    // asked is not stored back: this relies on a copied Value sharing its contents with the one
    // inside the cell. The sound of the whole exercise thus ends up in the first cell's question.
    Value asked = cells[0]["question"];
    for (const char* member : {"say", "voice"})
        if (entry.has(member)) asked.set(member, entry[member]);
    // The instruction goes in front of the first cell's text, as in "[Join them.]cat".
    if (entry.has("question"))
        cells[0].set("name", '[' + entry["question"].text() + ']' + asked["text"].text());
    return {Value::object({{"cells", Value::list(cells)}})};
}

// IM4_IAP_IRO also matches the pattern in Choice.cpp, but the forms there are built on "words" or
// "answers", this one on "order".
const Form pictures("REA_IAP_K?VI|IM4_IAP_IRO", {"order", "others", "say", "voice"}, orderPictures);
const Form words("VR_I_VAO|VR_IA_K?VRA", {"order", "say", "voice"}, orderWords);
const Form paragraph("REA_IA?_P", {"order", "say", "voice"}, orderSentences);
const Form letters("LR_.*", {"words", "question"}, spell);
const Form sentence("REA_I_S|REA_I._S.*", {"sentence", "question", "picture", "voice"},
                    buildSentence);
// Choice.cpp leaves LA4_IQ_SVM out of its pattern by name, and SA8_ and LA8_ lie outside its
// digits 2 to 5. Keep the two patterns in step.
const Form pairs("MAT_.*|[SL]A8_.*|LA4_IQ_SVM", {"pairs", "question", "say", "voice"}, join);

}  // namespace

}  // namespace school
