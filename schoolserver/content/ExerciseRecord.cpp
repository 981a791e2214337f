/*
 * Turns one entry in the general form into an exercise's record. The entry's cells, or the entry
 * itself taken as a single cell, go through one CellWriter, which builds questions and components
 * with sideRecord() and numbers them across the whole exercise. Wishes for pictures, sounds and
 * word times become texts that begin with "@", to be answered later. What the entry states in the
 * record's own terms is copied last, so it wins over what was worked out here.
 */
#include "schoolserver/content/ExerciseRecord.h"

#include "runtime/base/Error.h"

#include <QRegularExpression>

#include <random>

namespace school {

namespace {

using rt::Value;

// Overwrites what `to` already holds, so the order of the calls decides which value wins.
void copyMembers(const Value& from, Value& to, const QStringList& except = {}) {
    for (const auto& [key, member] : from.members())
        if (!except.contains(key)) to.set(key, member);
}

/// As ":man Hello!", to follow the name of a request.
QString spokenPart(const Value& side) {
    // Cuts from such a mark to the end of its line: "Hello <0:3>there" is spoken as "Hello ". The
    // rest is the fallback for a "say" without a text of its own.
    static const QRegularExpression recordingTimes("<\\d*:\\d*>.*");
    const QString text = side["say"].text(side["text"].text().remove(recordingTimes));
    return ':' + side["voice"].text() + ' ' + text;
}

/// A question, a component or an explanation.
Value sideRecord(const Value& side) {
    Value record = Value::object({{"text", side.text()}, {"image", ""}, {"sound", ""}});
    if (side.has("picture")) record.set("image", "@picture " + side["picture"].text());
    if (side["say"].toFlag()) record.set("sound", "@say" + spokenPart(side));
    if (side["timed"].toFlag()) record.set("time", "@words" + spokenPart(side));
    // Comes last, so that an "image" or "sound" written out replaces the request. The names left
    // out are requests, or become "is_key".
    copyMembers(side, record, {"picture", "say", "voice", "timed", "key"});
    return record;
}

/// Not by std::shuffle, whose order differs between libraries.
void mix(std::vector<Value>& items, std::mt19937& dice) {
    for (size_t count = items.size(); count > 1; --count)
        std::swap(items[count - 1], items[dice() % count]);
}

/// Numbers cells and components as they come.
class CellWriter {
public:
    // The id as seed gives an exercise the same order on each run. The cells share the dice, so a
    // mixed cell's order also depends on those mixed before it.
    explicit CellWriter(int exerciseId) : _dice(unsigned(exerciseId)) {}

    Value write(const Value& cell) {
        std::vector<Value> sides = cell["components"].items();
        if (cell["mix"].toFlag()) mix(sides, _dice);
        Value components = Value::list();
        for (const Value& side : sides) {
            // Numbered after the mixing and on across cells: after a cell with three components
            // the next one starts at "4".
            Value component = Value::object(
                {{"id", QString::number(++_components)}, {"is_key", side["key"].toFlag()}});
            copyMembers(sideRecord(side), component);
            components.append(component);
        }
        Value record = Value::object({{"id", ++_cells},
                                      {"question", sideRecord(cell["question"])},
                                      {"components", components}});
        copyMembers(cell, record, {"question", "components", "mix"});
        return record;
    }

private:
    std::mt19937 _dice;
    int _cells = 0;
    int _components = 0;
};

std::vector<Value> cellsOf(const Value& entry) {
    if (entry["cells"].size() > 0) return entry["cells"].items();
    if (!entry.has("question") && !entry.has("components")) throw rt::Error("it is empty");
    return {Value::object({{"question", entry["question"]},
                           {"components", entry["components"]},
                           {"mix", entry["mix"]}})};
}

}  // namespace

Value exerciseRecord(const Value& entry, int packageId, int id) {
    Value params = Value::object({{"module", entry["module"]}});
    copyMembers(entry["params"], params);
    CellWriter writer(id);
    Value cells = Value::list();
    for (const Value& cell : cellsOf(entry))
        cells.append(writer.write(cell));

    // The empty "preload" makes Media::resolve() gather there the names of the files that the
    // exercise uses.
    Value record = Value::object({{"code", QString::number(id)},
                                  {"package_id", packageId},
                                  {"params", params},
                                  {"data", cells},
                                  {"preload", Value::list()}});
    if (entry["explain"].toFlag()) record.set("explain", sideRecord(entry["explain"]));
    copyMembers(entry["record"], record);
    return record;
}

}  // namespace school
