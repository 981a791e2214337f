// Sentences and dialogues to read aloud, and flashcards.

#include "schoolserver/content/Form.h"

namespace school {

namespace {

using rt::Value;

Form::Entries readSentences(const Value& entry, const Studio&) {
    const Value sentences = entry["sentences"];
    Form::Entries entries;
    for (const Value& sentence : sentences.items()) {
        // Here "say" is true beside a "text"; in showWords() it holds the word itself.
        Value question = Value::object({{"text", sentence}, {"say", true}, {"timed", true}});
        if (entry.has("voice")) question.set("voice", entry["voice"]);
        entries.push_back(Value::object({{"question", question}}));
    }
    return entries;
}

/// Two speakers take turns; the first stands on the left.
Form::Entries readDialogue(const Value& entry, const Studio&) {
    const Value lines = entry["lines"];
    Value components = Value::list();
    for (const Value& line : lines.items()) {
        const bool isFirst = components.size() % 2 == 0;
        components.append(Value::object({{"text", line},
                                         {"say", true},
                                         {"voice", isFirst ? "woman" : "man"},
                                         {"key", isFirst}}));
    }
    // The lines are in the components, so the question's text stays empty; it is there even when
    // the entry has no picture.
    Value question = Value::object({{"text", ""}});
    if (entry.has("picture")) question.set("picture", entry["picture"]);
    return {Value::object({{"question", question}, {"components", components}})};
}

Form::Entries showWords(const Value& entry, const Studio& studio) {
    const Value words = entry["words"];
    Form::Entries entries;
    for (const Value& word : words.items()) {
        // The word and its meaning share one text, split by "//"; sayWords() puts the meaning in a
        // member of its own instead.
        const QString text = word.text() + "//" + studio.meaningOf(word.text());
        const Value question = Value::object({{"text", text}, {"picture", word}, {"say", word}});
        entries.push_back(Value::object({{"question", question}}));
    }
    return entries;
}

/// The pupil says the words herself.
Form::Entries sayWords(const Value& entry, const Studio& studio) {
    const Value words = entry["words"];
    Form::Entries entries;
    for (const Value& word : words.items()) {
        // Unlike in showWords(), "say" is true and the card is timed. The spelling of
        // "chinese_defination" is part of the result, so changing it renames the member there.
        const Value question =
            Value::object({{"text", word},
                           {"picture", word},
                           {"say", true},
                           {"timed", true},
                           {"chinese_defination", studio.meaningOf(word.text())}});
        entries.push_back(Value::object({{"question", question}}));
    }
    return entries;
}

const Form sentenceList("RA_IQA_SRA", {"sentences", "voice"}, readSentences);
// The voices are fixed by turn in readDialogue(), so "voice" is not among the members.
const Form dialogue("RA_IQA_DRA", {"lines", "picture"}, readDialogue);
const Form cardList("FC_APQT_VFC", {"words"}, showWords);
const Form spokenCardList("FC_APQT_VFC2", {"words"}, sayWords);

}  // namespace

}  // namespace school
