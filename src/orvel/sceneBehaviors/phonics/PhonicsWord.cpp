/*
 * Reads the markup into three sequences of equal length: the letters, whether each is bracketed,
 * and the part that sounds it. The text before the first comma gives the first two, and the fields
 * after it give the parts.
 */
#include "orvel/sceneBehaviors/phonics/PhonicsWord.h"

#include <QStringList>

#include <deque>

namespace orvel::phonics {

namespace {

// In "c,a_e,k" part 2 leaves index 2 open, and part 3 fills it with its k, which gives 1, 2, 3, 2.
// Only places left open by earlier parts are fillable, so a part never fills its own "_".
std::vector<int> partsOf(const QStringList& fields) {
    std::vector<int> parts;
    std::deque<size_t> open;
    for (int part = 1; part < fields.size(); ++part) {
        size_t fillable = open.size();
        for (const QChar character : fields[part]) {
            if (fillable > 0) {
                parts[open.front()] = part;
                open.pop_front();
                --fillable;
                continue;
            }
            if (character == '_') open.push_back(parts.size());
            parts.push_back(character == '_' ? PhonicsWord::NO_PART : part);
        }
    }
    return parts;
}

}  // namespace

PhonicsWord::PhonicsWord(const QString& markup) {
    const QStringList fields = markup.split(',');
    bool isMarked = false;
    for (const QChar character : fields.front()) {
        if (character == '[' || character == ']') {
            isMarked = !isMarked;
            continue;
        }
        letters += character;
        isSpecial.push_back(isMarked);
    }
    parts = partsOf(fields);
    // Letters without a part get NO_PART and surplus parts are cut, so that a letter's index is
    // valid in both.
    parts.resize(letters.size(), NO_PART);
}

}  // namespace orvel::phonics
