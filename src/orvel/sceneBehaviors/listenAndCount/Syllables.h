#pragma once

#include <QStringList>

namespace orvel::listenAndCount {

/// A word that is written as "ba, na, na", and the markup that colours its syllables.
class Syllables {
public:
    explicit Syllables(QString text = {});

    int count() const { return int(_syllables.size()); }
    /// The last one for a character behind the word.
    int indexOfCharacter(int character) const;

    QString black() const { return partlyColoured(-1, -1); }
    QString colourful(int emphasised = -1) const { return markup(0, count() - 1, emphasised); }
    /// Both ends are included.
    QString partlyColoured(int first, int last) const { return markup(first, last, -1); }

private:
    QString markup(int first, int last, int emphasised) const;

    QStringList _syllables;
};

}  // namespace orvel::listenAndCount
