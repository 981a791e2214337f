/*
 * Judges an order slot by slot: SlotAnswer::take() asks judge() about each slot and puts the
 * result, even an empty one, at that position. The judges differ in what they compare, which is
 * component ids, positions among the keys, or texts. As sum() is 1, the base class gives full
 * marks only when all stored positions hold a right cell, so a single empty slot already makes it
 * 0. Letters have no slots here and form one cell.
 */
#include "learning/answers/OrderAnswers.h"

#include <algorithm>

namespace learning {

namespace {

// The letters come with a comma after each: "c,a,t," without its commas is "cat". For the word
// "a,b" that would lose the real comma, so the word is spelled out the same way, as "a,,,b,", and
// compared whole.
bool spells(const QString& letters, const QString& word) {
    if (QString(letters).remove(',') == word) return true;
    // A word may hold a comma of its own.
    QString spelled;
    for (const QChar letter : word)
        spelled.append(letter).append(',');
    return letters == spelled;
}

}  // namespace

std::optional<AnswerCell> ImageReorderAnswer::judge(const ImageReordering& order, int slot) const {
    const std::optional<int> cid = order.data[slot];
    if (!cid) return {};
    const ExerciseCell& cell = exercise().currentCell();
    // A picture in a slot beyond the components is wrong.
    const bool isCorrect = slot < std::ssize(cell.components) && cell.component(slot).cid() == *cid;
    return AnswerCell::create(*cid, cell.id, isCorrect, *cid);
}

std::optional<AnswerCell> ImageReorderNewAnswer::judge(const ImageReorderNew& order,
                                                       int slot) const {
    const int position = order.data[slot];
    if (position < 0) return {};
    const std::vector<int> keys = keyPositions();
    const Component& placed = exercise().currentCell().component(position);
    const bool isCorrect = slot < std::ssize(keys) && keys[slot] == position;
    return AnswerCell::create(placed.id, exercise().qid(), isCorrect, placed.cid());
}

// The positions of the keys, in order, are the expected row: with keys at 1 and 3, slot 0 wants 1
// and slot 1 wants 3.
std::vector<int> ImageReorderNewAnswer::keyPositions() const {
    const auto& components = exercise().currentCell().components;
    std::vector<int> positions;
    for (int i = 0; i < std::ssize(components); ++i)
        if (components[i].is_key) positions.push_back(i);
    return positions;
}

std::optional<AnswerCell> ParagraphReorderingAnswer::judge(const Paragraph& order, int slot) const {
    // There are as many slots as questions, and value() gives an empty text past the end, so a
    // short order leaves its last slots empty.
    const QString line = order.data.value(slot);
    if (line.isEmpty()) return {};
    const auto& cells = questions();
    const auto holdsLine = [&](const ExerciseCell& cell) { return cell.component(0).text == line; };
    const auto cellOf = [&](const ExerciseCell& source) {
        const int cid = source.component(0).cid();
        return AnswerCell::create(cid, source.id, source.id == cells[slot].id, cid);
    };
    // A line may stand in the text twice.
    if (holdsLine(cells[slot])) return cellOf(cells[slot]);
    // The slot's own cell was tried first, so a repeated line is right in either of its places.
    // Otherwise the last cell with that text names the source, and a line found nowhere gets -1
    // for both ids and is wrong.
    const auto last = std::find_if(cells.rbegin(), cells.rend(), holdsLine);
    return last != cells.rend() ? cellOf(*last) : AnswerCell::create(-1, -1, false);
}

int WordRearrangeAnswer::ansLength() const {
    if (hasComponentPerWord()) return int(exercise().currentCell().components.size());
    const Component* key = exercise().getComponent(exercise().qid());
    // Two bars make three words: "I|am|here" gives 3. Without a component one word is expected.
    return key ? int(key->text.count('|')) + 1 : 1;
}

void WordRearrangeAnswer::take(const StringArray& order) {
    // A shorter order would otherwise leave old cells behind its end, and these would still count
    // in the all-or-nothing rate.
    clearCells();
    SlotAnswer::take(order);
}

std::optional<AnswerCell> WordRearrangeAnswer::judge(const StringArray& order, int slot) const {
    const QString& word = order.data[slot];
    if (word.isEmpty()) return {};
    if (hasComponentPerWord()) return judgeByComponents(word, slot);
    const Component* key = exercise().getComponent(exercise().qid());
    const QStringList parts = key ? key->text.split('|') : QStringList();
    const bool isInPlace = slot < parts.size() && parts[slot].trimmed() == word.trimmed();
    // Without a component to compare with, the word counts as right. Spaces around a part do not
    // matter, so "I | am" accepts "am" in slot 1.
    return AnswerCell::create(word, exercise().qid(), !key || isInPlace, 0);
}

bool WordRearrangeAnswer::hasComponentPerWord() const {
    return module() == "VR_IA_KVRA";
}

AnswerCell WordRearrangeAnswer::judgeByComponents(const QString& word, int slot) const {
    const auto& all = exercise().exerciseData.cell(0).components;
    const auto source = std::ranges::find(all, word, &Component::text);
    // The verdict compares texts and not ids, so two equal words may change places. The recorded
    // cid is that of the first component with this text, or -1.
    const bool isCorrect = exercise().currentCell().component(slot).text == word;
    return AnswerCell::create(word, exercise().qid(), isCorrect,
                              source == all.end() ? -1 : source->cid());
}

void LetterRearrangeAnswer::take(const LetterRearrange& letters) {
    const Component* key = exercise().getComponent(exercise().qid(), exercise().fCid());
    // Unlike a word without a key, letters without one are wrong.
    put(0, cellOfQuestion(letters.value, key && spells(letters.value, key->text)));
}

}  // namespace learning
