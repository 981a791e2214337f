// A picture story is put on the stage of data/stage/: its templates get every number by name, such
// as "x_2_1" for where actor 2 stands after line 1.

#include "runtime/base/Error.h"
#include "schoolserver/content/Form.h"

#include <QFile>

namespace school {

namespace {

using rt::Value;

const QString STORY_PAGE = "KJ_QAP_ST_v2", READING_PAGE = "LB_QAP_ST_v2";
const QString DIALOGUE_PAGE = "KJT_AP_TALK_v2";
const QString NARRATOR = "nobody";
// The table does two jobs: it gives a speaker's voice, and addActor() takes a cast member whose
// name is in it for a friend with a face, others for things. NARRATOR has to be defined above it,
// because these constants are initialized in the order they are written.
const std::map<QString, QString> voices{{NARRATOR, "woman"}, {"rivi", "girl"}, {"poku", "girl"},
                                        {"wanu", "boy"},     {"sedo", "boy"},  {"umo", "man"}};
const QStringList keysOfAPage{"place", "lines", "cast", "surprise"};
const QStringList keysOfALine{"text", "who", "sound"};
const QStringList keysOfASurprise{"is", "at", "size", "sound"};
// addActor() refuses a state with a name outside this list. "then" is in it because the state
// starts as a copy of the whole cast member.
const QStringList keysOfAState{"is",   "at",   "size",   "span", "turn",
                               "does", "mood", "during", "then"};
constexpr double PICTURE_SIDE = 200;
// Used for a rough count: 10 characters give 10 / 4 + 1 = 3 syllables, and the added 1 keeps an
// empty text from giving 0.
constexpr int LETTERS_A_SYLLABLE = 4;
constexpr int LETTERS_A_LINE = 33;

/// How arms are held and swung and the body rocks, in degrees, and how high it hops; all of it so
/// many times in a line.
struct Act {
    // An act names just what differs from these values, so "rest" is both arms at 35 with nothing
    // moving.
    int left = 35, right = 35, leftSwing = 0, rightSwing = 0, rock = 0, hop = 0, times = 1;
};

// The names are what "does" may hold in a state. Designated initializers have to follow the order
// of the fields in Act.
const std::map<QString, Act> acts{
    {"rest", {}},
    {"stand", {.leftSwing = 6, .rightSwing = 6, .rock = 1}},
    {"walk", {.leftSwing = 22, .rightSwing = -22, .rock = 5, .hop = 9, .times = 4}},
    {"wave", {.right = 108, .rightSwing = 20, .rock = 2, .times = 4}},
    {"hold", {.left = 108, .rightSwing = 10, .rock = 1}},
    {"carry", {.left = 108, .rightSwing = 30, .rock = 3, .hop = 10, .times = 4}},
    {"point", {.right = 100, .rightSwing = 6, .rock = 2, .times = 2}},
    {"stir", {.left = 95, .leftSwing = 22, .rock = 4, .times = 4}},
    {"balance",
     {.left = 85, .right = 85, .leftSwing = 16, .rightSwing = -16, .rock = 3, .times = 2}},
    {"cheer",
     {.left = 112,
      .right = 112,
      .leftSwing = 14,
      .rightSwing = 14,
      .rock = 5,
      .hop = 26,
      .times = 2}},
    {"jump",
     {.left = 112, .right = 112, .leftSwing = 18, .rightSwing = 18, .hop = 190, .times = 1}},
    {"droop", {.left = 18, .right = 18, .rock = 2}},
    {"sway", {.rock = 9, .times = 1}},
    {"float", {.rock = 3, .hop = 12, .times = 1}},
    {"shake", {.rock = 9, .times = 4}},
};

template <class T>
const T& lookUp(const std::map<QString, T>& table, const QString& name) {
    if (!table.contains(name)) throw rt::Error("the stage knows no \"" + name + '"');
    return table.at(name);
}

// One page of a story. The constructor gathers the numbers, lists and sounds for the whole page,
// and pageOf() only reads them to build the result. The Studio is kept by reference and has to
// outlive the object.
class Staging {
public:
    Staging(const Value& page, const Studio& studio) : _page(page), _studio(studio) {
        checkNames(page, keysOfAPage);
        const Value lines = page["lines"], cast = page["cast"];
        // touchTagOf() reads the second line, and "last" below needs at least one actor so as not
        // to be -1.
        if (lines.size() != 2 || cast.size() == 0)
            throw rt::Error("a page of a story needs two \"lines\" and a \"cast\"");
        // Lines count from 1, because beat 0 is the state of the stage before the first line.
        // Actors count from 0.
        for (int i = 0; i < lines.size(); ++i)
            addLine(lines.at(i), i + 1);
        for (int i = 0; i < cast.size(); ++i)
            addActor(cast.at(i), i);
        _names.set("place", page["place"]);
        _names.set("last", cast.size() - 1);
        // Joined after the actors are added, since addActor() fills these lists. A list that got
        // no names becomes an empty text.
        for (const char* list : {"friends", "faces", "things"})
            _names.set(list, _lists[list].join('|'));
    }

    Value pageOf(const QString& module) const {
        const Value scene = Value::object({{"image", filled("stage/scene.zip")}});
        Value cells = Value::list({Value::object({{"question", scene}, {"components", _sounds}})});
        if (_page.has("surprise"))
            cells.append(
                Value::object({{"components", Value::list({surprise(_page["surprise"])})}}));
        Value page = Value::object({{"module", module}, {"cells", cells}});
        if (module == READING_PAGE) page.set("record", Value::object({{"stills", stills()}}));
        return page;
    }

private:
    Value filled(const QString& file) const {
        // The copy keeps "@file" out of _names, so the scene and the stills start from the same
        // set of names.
        Value request = _names.clone();
        request.set("@file", file);
        return request;
    }

    Value stills() const {
        Value all = Value::list();
        for (const int beat : _beatsOfSounds) {
            Value still = filled("stage/still.png");
            still.set("beat", beat);
            all.append(still);
        }
        return all;
    }

    Value surprise(const Value& source) const {
        checkNames(source, keysOfASurprise);
        const Value figure = Value::object({{"@file", "stage/surprise.zip"},
                                            {"thing", drawingOf(source["is"].text())},
                                            {"x", source["at"].at(0)},
                                            {"y", source["at"].at(1)},
                                            {"size", source["size"]}});
        return Value::object({{"image", figure}, {"sound", '@' + soundOf(source)}});
    }

    static QString soundOf(const Value& source) {
        // Callers put a prefix before it: the sound "drum" becomes "@file stage/sounds/drum.mp3"
        // as a sound and "@seconds file stage/sounds/drum.mp3" for its length.
        return "file stage/sounds/" + source["sound"].text() + ".mp3";
    }

    QString drawingOf(const QString& thing) const {
        // A prop in the data folder goes before a picture of the same name. The path is returned
        // without ".svg".
        const QString prop = "stage/props/" + thing;
        return QFile::exists(_studio.data() + '/' + prop + ".svg") ? prop : "pictures/" + thing;
    }

    void enlist(const QString& list, const QString& name) {
        if (!_lists[list].contains(name)) _lists[list] += name;
    }

    void addLine(const Value& line, int beat) {
        checkNames(line, keysOfALine);
        const auto set = [&](const QString& name, const Value& value) {
            _names.set(name + '_' + QString::number(beat), value);
        };
        const QString text = line["text"].text(), who = line["who"].text(NARRATOR);
        // A speaker missing from voices stops the page with an error; a line without "who" is the
        // narrator's.
        const QString voice = lookUp(voices, who);
        set("text", text);
        set("shrink", shrinkFor(text, LETTERS_A_LINE));
        set("who", who);
        set("seconds", "@seconds say:" + voice + ' ' + text);
        set("syllables", int(text.size()) / LETTERS_A_SYLLABLE + 1);
        // Each append to _sounds needs its push to _beatsOfSounds, as stills() relies on the two
        // running in parallel.
        _sounds.append(Value::object({{"text", text}, {"say", true}, {"voice", voice}}));
        _beatsOfSounds.push_back(beat);

        set("effect", line.has("sound") ? ++_effects : 0);
        if (!line.has("sound")) return;
        set("effectSeconds", "@seconds " + soundOf(line));
        _sounds.append(Value::object({{"sound", '@' + soundOf(line)}, {"key", true}}));
        _beatsOfSounds.push_back(beat);
    }

    void addActor(const Value& source, int actor) {
        const QString name = source["is"].text(), number = QString::number(actor);
        const bool isFriend = voices.contains(name);
        if (isFriend) enlist("friends", name);
        _names.set("is_" + number, isFriend ? name : "thing");
        _names.set("tag_" + number, isFriend ? touchTagOf(name) : QString());
        Value state = source.clone();
        for (int beat = 0; beat <= _page["lines"].size(); ++beat) {
            // Only "during" does not last into the next line.
            state.remove("during");
            // "during" is removed before the change is laid on, at beat 0 too, so it counts only
            // when it comes from "then".
            const Value change = source["then"].at(beat - 1);
            for (const auto& [key, value] : change.members())
                state.set(key, value);
            for (const QString& key : state.names())
                if (!keysOfAState.contains(key)) throw rt::Error(name + " has no \"" + key + '"');
            const QString suffix = '_' + number + '_' + QString::number(beat);
            const QString look = isFriend ? faceOf(state) : thingOf(state);
            enlist("looks_" + number, look);
            _names.set("look" + suffix, look);
            place(state, suffix);
            move(lookUp(acts, state["does"].text(isFriend ? "stand" : "rest")), suffix);
        }
        _names.set("looks_" + number, _lists["looks_" + number].join('|'));
    }

    /// A friend who does not speak on this page leaves the word to the first line.
    QString touchTagOf(const QString& name) const {
        // A friend who speaks both lines gets the tag of the second.
        return _page["lines"].at(1)["who"].text() == name ? "[T:D2]" : "[T:D1]";
    }

    QString faceOf(const Value& state) {
        // "rivi" with no mood gives the face "rivi_glad"; its two parts are also stored
        // separately, as friend_rivi_glad and mood_rivi_glad.
        const QString mood = state["mood"].text("glad"), face = state["is"].text() + '_' + mood;
        enlist("faces", face);
        _names.set("friend_" + face, state["is"]);
        _names.set("mood_" + face, mood);
        return face;
    }

    QString thingOf(const Value& state) {
        const QString thing = drawingOf(state["is"].text());
        enlist("things", thing);
        return thing;
    }

    void place(const Value& state, const QString& suffix) {
        const auto pointAt = [](const Value& list, int index) {
            return QPointF(list.at(index).toNumber(), list.at(index + 1).toNumber());
        };
        QPointF at = pointAt(state["at"], 0), scale = QPointF(1, 1) * state["size"].toNumber(1);
        // "span" holds two corners and replaces both "at" and "size". From 100, 100 to 300, 500
        // the centre is 200, 300 and the scale is 200 / 200 = 1 wide and 400 / 200 = 2 high. As
        // states carry over, a later "at" has no effect while the span remains.
        if (state.has("span")) {
            const QPointF from = pointAt(state["span"], 0), to = pointAt(state["span"], 2);
            at = (from + to) / 2;
            scale = (to - from) / PICTURE_SIDE;
        }
        setAll({{"x", at.x()},
                {"y", at.y()},
                {"wide", scale.x()},
                {"high", scale.y()},
                {"turn", state["turn"].toNumber()},
                {"begins", state["during"].at(0).toNumber(0)},
                {"ends", state["during"].at(1).toNumber(1)}},
               suffix);
    }

    void move(const Act& act, const QString& suffix) {
        setAll({{"left", act.left},
                {"right", act.right},
                {"leftSwing", act.leftSwing},
                {"rightSwing", act.rightSwing},
                {"rock", act.rock},
                {"hop", act.hop},
                {"times", act.times}},
               suffix);
    }

    void setAll(const std::map<QString, double>& numbers, const QString& suffix) {
        for (const auto& [name, number] : numbers)
            _names.set(name + suffix, number);
    }

    Value _page;
    const Studio& _studio;
    Value _names = Value::object();
    std::map<QString, QStringList> _lists;
    Value _sounds = Value::list();
    std::vector<int> _beatsOfSounds;
    int _effects = 0;
};

/// Every page twice: first all of them to watch, then all of them to read aloud.
Form::Entries tellStory(const Value& entry, const Studio& studio) {
    const Value pages = entry["story"];
    Form::Entries entries;
    for (const QString& module : {STORY_PAGE, READING_PAGE})
        for (const Value& page : pages.items())
            entries.push_back(Staging(page, studio).pageOf(module));
    return entries;
}

// The dialogue is a single page under the same rules as a story's, two lines and a cast included.
Form::Entries playDialogue(const Value& entry, const Studio& studio) {
    return {Staging(entry["dialogue"], studio).pageOf(DIALOGUE_PAGE)};
}

const Form story(STORY_PAGE, {"story"}, tellStory);
const Form dialogue(DIALOGUE_PAGE, {"dialogue"}, playDialogue);

}  // namespace

}  // namespace school
