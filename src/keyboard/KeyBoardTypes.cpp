/*
 * Describes the layouts of the keyboard as rows of keys with id, width and kind. Small helpers
 * build rows that are joined with +, and rowsOf() picks the layout by name. An id is at once what
 * the key sends and, where the grid has no icon for it, what the key shows.
 */
#include "keyboard/KeyBoardTypes.h"

#include <QHash>

namespace keyboard {

namespace {

namespace widths {
// Design units; KeyBoardUI multiplies them by the scale and adds its gap of 11. The third row of
// the letters comes to 80 + 9 * 79 + 104 + 10 * 11 = 1005 units.
constexpr int normal = 79;
constexpr int enter = 144;
constexpr int shift = 80;
constexpr int smallSwitch = 104;
constexpr int largeSwitch = 258;
constexpr int space = 529;
constexpr int pad = 100;
constexpr int padDelete = 150;
}  // namespace widths

// Makes a light key of each UTF-16 unit, so a character outside the basic plane would be split in
// two.
KeyRow characters(const QString& characters, int width = widths::normal) {
    KeyRow row;
    for (const QChar character : characters)
        row.push_back({character, width, KeyKind::Light});
    return row;
}

// A row of one key, so that it can be joined with + like the others.
KeyRow command(const QString& id, int width, KeyKind kind = KeyKind::Dark) {
    return {{id, width, kind}};
}

KeyRow operator+(KeyRow left, const KeyRow& right) {
    left.insert(left.end(), right.begin(), right.end());
    return left;
}

/// The four layouts of full width are built alike.
struct FullLayout {
    QString top, middle, bottom;
    QString shift;  // on both sides of the bottom characters
    KeyKind shiftKind;
    QString otherSet;  // on both sides of the space bar

    // The keys on both sides share an id and differ only in width, so either one switches the
    // layout.
    std::vector<KeyRow> rows() const {
        return {characters(top) + command("{del}", widths::normal),
                characters(middle) + command("return", widths::enter),
                command(shift, widths::shift, shiftKind) + characters(bottom) +
                    command(shift, widths::smallSwitch, shiftKind),
                command(otherSet, widths::largeSwitch) + command("{space}", widths::space) +
                    command(otherSet, widths::smallSwitch) + command("{down}", widths::normal)};
    }
};

}  // namespace

std::vector<KeyRow> rowsOf(const QString& layout) {
    using namespace KeyBoardTypes;
    using enum KeyKind;
    // Upper case has its own id and kind for shift, which gives the key another icon and colour
    // while capitals are on.
    static const QHash<QString, FullLayout> full = {
        {ALPHABETS_LOWER, {"qwertyuiop", "asdfghjkl", "zxcvbnm,.", "{shift}", Dark, ".?123"}},
        {ALPHABETS_UPPER, {"QWERTYUIOP", "ASDFGHJKL", "ZXCVBNM!?", "{shiftD}", Light, ".?123"}},
        {NUMERIC, {"1234567890", "-/:;()$&@", ".,?!'\"", "#+=", Dark, "ABC"}},
        {NUMERIC_ALT, {"[]{}#%^*+=", u"_/|~<>€₤¥"_qs, ".,?!'\"", "123", Dark, "ABC"}},
    };
    if (full.contains(layout)) return full[layout].rows();
    // KeyBoardUI::build() relies on the empty result to keep its present layout when a name is
    // unknown.
    if (layout != NUMBER_PAD) return {};
    return {characters("123", widths::pad), characters("456", widths::pad),
            characters("789", widths::pad), characters("*0#", widths::pad),
            command("{del}", widths::padDelete) + command("enter", widths::enter)};
}

}  // namespace keyboard
