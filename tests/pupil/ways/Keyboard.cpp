/*
 * Types text on the on-screen keyboard by looking up each character's key in the current layout
 * and, while it is missing there, striking the key that leads closer to it. The layout is read
 * afresh from the keyboard before every decision, so typing can begin on whichever layout stands.
 */
#include "pupil/ways/Keyboard.h"

#include "keyboard/KeyBoardUI.h"

namespace ways {

using namespace keyboard::KeyBoardTypes;

namespace {

QString idOf(QChar character) {
    if (character == u' ') return "{space}";
    if (character == u'\n') return "return";
    return character == u'\b' ? "{del}" : QString(character);
}

bool holds(const QString& layout, const QString& id) {
    return std::ranges::any_of(keyboard::rowsOf(layout), [&](const keyboard::KeyRow& row) {
        return std::ranges::count(row, id, &keyboard::KeyDescription::id) > 0;
    });
}

/// The key of the layout that leads towards one with the id.
QString keyTowards(const QString& id, const QString& layout) {
    if (layout == ALPHABETS_UPPER) return "{shiftD}";
    if (layout == ALPHABETS_LOWER) return holds(ALPHABETS_UPPER, id) ? "{shift}" : ".?123";
    if (id[0].isLetter()) return "ABC";
    return layout == NUMERIC ? "#+=" : "123";
}

void strike(Pupil& pupil, const QString& id) {
    pupil.tap(keyboardKey(id));
    pupil.wait(1);
}

}  // namespace

Thing keyboardKey(const QString& id) {
    return {"the key " + id, [id](const rt::DisplayObject& object) {
                // Objects that are no keys give null here and do not match.
                const auto* key = dynamic_cast<const keyboard::IKey*>(&object);
                return key && key->kid() == id;
            }};
}

void typeOnKeyboard(Pupil& pupil, const QString& text) {
    // The longest way is from capitals to a sign on the last layout: "{shiftD}", ".?123", "#+=".
    // If the key is still missing after three changes, the pupil gives up instead of circling
    // between layouts.
    constexpr int longestWay = 3;
    const auto grid = pupil.waitFor<keyboard::KeyBoardUI>();
    for (const QChar character : text) {
        const QString id = idOf(character);
        for (int step = 0; !holds(grid->layout(), id); ++step) {
            if (step == longestWay) pupil.giveUp("the keyboard has no key " + id);
            strike(pupil, keyTowards(id, grid->layout()));
        }
        strike(pupil, id);
    }
}

}  // namespace ways
