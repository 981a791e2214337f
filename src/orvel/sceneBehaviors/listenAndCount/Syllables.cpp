/*
 * Splits a word at its commas and writes it back without them, as markup with a colour for each
 * chosen syllable.
 */
#include "orvel/sceneBehaviors/listenAndCount/Syllables.h"

#include <array>

namespace orvel::listenAndCount {
namespace {

constexpr std::array COLOR_VECTOR{"#F9C806", "#58CA0B", "#15ABEA", "#9C4BEF", "#04F2F2", "#FEABB5"};

}  // namespace

// An empty text still gives one empty syllable, so count() is at least 1.
Syllables::Syllables(QString text)
    : _syllables(text.removeIf([](QChar character) { return character.isSpace(); }).split(',')) {}

int Syllables::indexOfCharacter(int character) const {
    // In "ba,na,na" character 3 leaves 1 after the first syllable and -1 after the second, so it
    // is in index 1.
    for (int index = 0; index < count(); ++index) {
        character -= int(_syllables[index].size());
        if (character < 0) return index;
    }
    return count() - 1;
}

QString Syllables::markup(int first, int last, int emphasised) const {
    QString word;
    for (int index = 0; index < count(); ++index) {
        // Escaped before the tags go round it, or they would be escaped too.
        QString syllable = _syllables[index].toHtmlEscaped();
        if (index >= first && index <= last)
            syllable = QString("<font color=\"%1\">%2</font>")
                           .arg(COLOR_VECTOR[index % COLOR_VECTOR.size()], syllable);
        word += index == emphasised ? "<b>" + syllable + "</b>" : syllable;
    }
    return word;
}

}  // namespace orvel::listenAndCount
