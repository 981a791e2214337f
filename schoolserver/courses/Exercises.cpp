#include "schoolserver/courses/Exercises.h"

#include "runtime/base/Error.h"

namespace school {

namespace {

const int maxOptions = 4;

/// What the exercises made of a word list ask and what they offer.
struct WordExercise {
    enum Side { Word, Picture, Meaning };
    const char* module;
    Side question;
    Side answers;
};

const WordExercise wordExercises[] = {
    {"SA_IP_VITM", WordExercise::Picture, WordExercise::Word},
    {"IM_IQ_VTIM", WordExercise::Word, WordExercise::Picture},
    {"SA4_IQ_VTT", WordExercise::Meaning, WordExercise::Word},
};

struct Side {
    QString text;
    QString picture;
};

/// The right answer comes first in `answers`; the exercise's id decides where it stands.
rt::Value choice(int id, const QString& module, const Side& question, std::vector<Side> answers) {
    rt::Value files = rt::Value::list();
    const auto shown = [&](const Side& side) {
        if (!side.picture.isEmpty()) files.append(side.picture);
        return rt::Value::object({{"text", side.text}, {"image", side.picture}, {"sound", ""}});
    };
    const rt::Value questionShown = shown(question);

    const auto place = id % int(answers.size());
    rt::Value components = rt::Value::list();
    for (int i = 0; i < int(answers.size()); ++i) {
        const int which = i == place ? 0 : i < place ? i + 1 : i;
        rt::Value component = shown(answers[size_t(which)]);
        component.set("id", QString::number(i + 1));
        component.set("is_key", which == 0);
        components.append(component);
    }
    const rt::Value cell =
        rt::Value::object({{"id", 1}, {"question", questionShown}, {"components", components}});
    return rt::Value::object({{"params", rt::Value::object({{"module", module}})},
                              {"data", rt::Value::list({cell})},
                              {"preload", files}});
}

Side sideOf(const QString& word, WordExercise::Side side, const QHash<QString, QString>& meanings) {
    switch (side) {
        case WordExercise::Picture:
            return {{}, "pictures/" + word + ".png"};
        case WordExercise::Meaning:
            return {meanings.value(word, word), {}};
        default:
            return {word, {}};
    }
}

const WordExercise& wordExercise(const QString& module) {
    for (const WordExercise& kind : wordExercises)
        if (module == kind.module) return kind;
    throw rt::Error("no exercises of the type " + module + " can be made of a word list");
}

/// Asks for the word at `index`; the words after it are the wrong answers.
rt::Value askForWord(int id, const WordExercise& kind, const rt::Value& words, int index,
                     const QHash<QString, QString>& meanings) {
    std::vector<Side> answers;
    for (int i = 0; i < std::min(words.size(), maxOptions); ++i)
        answers.push_back(
            sideOf(words.at((index + i) % words.size()).text(), kind.answers, meanings));
    return choice(id, kind.module, sideOf(words.at(index).text(), kind.question, meanings),
                  std::move(answers));
}

}  // namespace

std::vector<Exercise> writeExercises(int packageId, const rt::Value& entries,
                                     const QHash<QString, QString>& meanings) {
    std::vector<Exercise> exercises;
    const auto nextId = [&] { return packageId * 100 + int(exercises.size()) + 1; };
    const auto add = [&](rt::Value data) {
        const int id = nextId();
        data.set("code", QString::number(id));
        data.set("package_id", packageId);
        exercises.push_back({id, packageId, std::move(data)});
    };

    for (const rt::Value& entry : entries.items()) {
        const QString module = entry["module"].text();
        if (entry.has("data")) {
            add(entry.clone());
        } else if (entry.has("words")) {
            const WordExercise& kind = wordExercise(module);
            for (int i = 0; i < entry["words"].size(); ++i)
                add(askForWord(nextId(), kind, entry["words"], i, meanings));
        } else if (entry["answers"].size() > 0) {
            std::vector<Side> answers;
            for (const rt::Value& answer : entry["answers"].items())
                answers.push_back({answer.text(), {}});
            add(choice(nextId(), module, {entry["question"].text(), {}}, std::move(answers)));
        } else {
            throw rt::Error("an exercise of package " + QString::number(packageId) + " is empty");
        }
    }
    return exercises;
}

}  // namespace school
