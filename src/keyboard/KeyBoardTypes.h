#pragma once

#include <QString>

#include <vector>

namespace keyboard {

namespace KeyBoardTypes {
inline const QString NUMBER_PAD = "number_pad";
inline const QString NUMERIC = "numeric";
inline const QString NUMERIC_ALT = "numeric_alt";
inline const QString ALPHABETS_LOWER = "alphabets_lower";
inline const QString ALPHABETS_UPPER = "alphabets_upper";
}  // namespace KeyBoardTypes

enum class KeyKind { Light, Dark };

struct KeyDescription {
    static constexpr int height = 74;

    QString id;  // what it types, or a command
    int width;   // in design units
    KeyKind kind;
};

using KeyRow = std::vector<KeyDescription>;

/// From the top; none for an unknown name.
std::vector<KeyRow> rowsOf(const QString& layout);

}  // namespace keyboard
