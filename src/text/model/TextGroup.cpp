/*
 * Judges what was typed into a field against its accepted answers, and puts an earlier input back.
 * The input lives in the blocks of list 0. isCorrect() copies it into the other lists and lets
 * isSubBlockCorrect() judge each, block by block or, in a TypingTextGroup, word by word.
 * getWrongIndex() reads those copies and so has to come after it. recover() goes the other way,
 * from one joined string to the single fields.
 */
#include "text/model/TextGroup.h"

#include "runtime/base/Texts.h"

#include <QStringList>

#include <algorithm>

namespace text {

namespace {

bool isInput(const TextBlock::Ptr& block) {
    return dynamic_cast<const LimitInputTextBlock*>(block.get());
}

QString textOf(const TextBlock::List& list) {
    QString text;
    for (const TextBlock::Ptr& block : list)
        text += block->text();
    return text;
}

/// Whether the other list has the same given parts in the same places.
bool isBuiltAlike(const TextBlock::List& list, const TextBlock::List& other) {
    return std::ranges::equal(list, other, [](const TextBlock::Ptr& a, const TextBlock::Ptr& b) {
        return isInput(a) ? isInput(b) : !isInput(b) && a->text() == b->text();
    });
}

struct Word {
    QString expected;
    QString typed;
    TextGroup::Positions inputs;

    bool isRight() const { return rt::looksAlike(typed, expected); }
};

// A plain block of one blank parts two words and belongs to neither. An input "to", a blank, a
// given "d" and an input "o" make the words "to" with input position 0 and "do" with input
// position 3.
std::vector<Word> wordsOf(const TextBlock::List& list) {
    std::vector<Word> words(1);
    for (size_t position = 0; position < list.size(); ++position) {
        const TextBlock::Ptr& block = list[position];
        if (block->isPlain() && block->text() == " ") {
            words.emplace_back();
            continue;
        }
        words.back().expected += block->text();
        words.back().typed += block->realInput();
        if (isInput(block)) words.back().inputs.push_back(int(position));
    }
    return words;
}

}  // namespace

std::vector<LimitInputTextBlock::Ptr> TextGroup::inputBlocks() const {
    return blocksOfKind<LimitInputTextBlock>(textBlocks());
}

TextBlock::Ptr TextGroup::lastBlock() const {
    return textBlocks().empty() ? nullptr : textBlocks().back();
}

void TextGroup::add(const TextBlock::Ptr& block, int index) {
    if (size_t(index) >= _lists.size()) _lists.resize(size_t(index) + 1);
    TextBlock::List& list = _lists[size_t(index)];
    if (std::ranges::count(list, block) > 0) return;
    list.push_back(block);
    // The group must already be held by a shared_ptr, or this pointer is empty and the block finds
    // no group.
    block->_group = weak_from_this();
}

// Only the shown list loses the block, which itself still points to this group.
void TextGroup::remove(const TextBlock& block) {
    std::erase_if(_lists.front(), [&](const TextBlock::Ptr& each) { return each.get() == &block; });
}

bool TextGroup::replace(const TextBlock& old, const TextBlock::Ptr& block) {
    const auto place = std::ranges::find(_lists.front(), &old, &TextBlock::Ptr::get);
    if (place == _lists.front().end()) return false;
    // Answers are kept by block id, so the entry has to move to the new id. This comes before the
    // assignment, which may destroy the old block.
    if (const auto answer = _correct.extract(old.id())) _correct[block->id()] = answer.mapped();
    *place = block;
    block->_group = weak_from_this();
    return true;
}

void TextGroup::addCorrectAns(const QString& answer, const TextBlock* block) {
    if (block) _correct[block->id()] = answer;
}

QString TextGroup::getCorrectAns(const TextBlock& block) const {
    const auto answer = _correct.find(block.id());
    return answer == _correct.end() ? QString() : answer->second;
}

QString TextGroup::input() const {
    QString typed;
    for (const TextBlock::Ptr& block : textBlocks())
        typed += block->realInput();
    return typed;
}

bool TextGroup::isFinished() const {
    // Holds for a group without input blocks too.
    return std::ranges::all_of(inputBlocks(), &LimitInputTextBlock::isFinished);
}

QString TextGroup::getAnswer() const {
    QStringList answers;
    for (const TextBlock::List& list : _lists)
        answers << textOf(list);
    return answers.join(" / ");
}

bool TextGroup::isCorrect() {
    // The blocks alone know nothing of words that were typed after those of a shorter answer, nor
    // of a blank that is missing beside a given word.
    const auto fits = [this](const TextBlock::List& list) {
        return isSubBlockCorrect(list) && rt::looksAlike(input(), textOf(list));
    };
    bool isRight = fits(textBlocks());
    // Goes on after a match, because getWrongIndex() needs the input in each list.
    for (auto list = _lists.begin() + 1; list != _lists.end(); ++list) {
        copyInputTo(*list);
        isRight |= fits(*list);
    }
    return isRight;
}

void TextGroup::copyInputTo(const TextBlock::List& alternative) const {
    const TextBlock::List& shown = textBlocks();
    // Blocks pair up by position; where only one of the two is an input block, nothing is copied.
    for (size_t i = 0; i < std::min(shown.size(), alternative.size()); ++i)
        if (isInput(shown[i]) && isInput(alternative[i]))
            alternative[i]->setFinalInput(shown[i]->realInput());
}

bool TextGroup::isSubBlockCorrect(const TextBlock::List& list) const {
    return std::ranges::all_of(list, &TextBlock::isInputMatch);
}

void TextGroup::setLock(bool isLock) {
    _isLock = isLock;
    for (const auto& block : inputBlocks())
        block->isLock = isLock;
}

void TextGroup::clear() {
    for (const auto& block : inputBlocks())
        block->clearInput();
}

void TextGroup::recover(const QString& data) {
    // Without given parts there is nothing to cut the data at, so the first block gets it all.
    if (std::ranges::none_of(textBlocks(), &TextBlock::isPlain)) return fill(0, data);
    const auto answer = std::ranges::find_if(_lists, [&](const TextBlock::List& list) {
        // Equal text is not enough: the texts of this list are filled in by position, so its
        // inputs must stand where the shown ones do.
        return textOf(list) == data && isBuiltAlike(list, textBlocks());
    });
    if (answer == _lists.end()) return recoverAroundFixedText(data);
    // A search would find the given word of "this [is] fine" too early.
    for (size_t position = 0; position < answer->size(); ++position)
        fill(int(position), (*answer)[position]->text());
}

// Cuts the data at each given part in turn. With an input, a given "ou" and an input, "colour"
// puts "col" into block 0, drops "ou" and leaves "r" for block 2.
void TextGroup::recoverAroundFixedText(QString data) {
    int afterFixed = 0;
    for (int position = 0; position < std::ssize(textBlocks()); ++position) {
        const TextBlock& block = *textBlocks()[size_t(position)];
        if (!block.isPlain()) continue;
        const qsizetype found = data.indexOf(block.text());
        if (found != 0) fill(position - 1, found < 0 ? data : data.left(found));
        if (found < 0) break;
        data.remove(0, found + block.text().size());
        afterFixed = position + 1;
    }
    if (!data.isEmpty()) fill(afterFixed, data);
}

void TextGroup::fill(int position, const QString& input) {
    // Callers rely on this check: a given part in first place asks for -1, and data left after a
    // last one for the position behind the end.
    if (position < 0 || position >= std::ssize(textBlocks())) return;
    const TextBlock::Ptr& block = textBlocks()[size_t(position)];
    // Given parts are passed over, as setFinalInput() would replace their text. The slot count
    // stays, so a short input leaves its free slots.
    if (isInput(block)) block->setFinalInput(input, false);
}

TextGroup::Ptr TextGroup::clone() const {
    // Copies the pointers, not the blocks: what is typed into a shared block shows in both groups
    // until replace() swaps it.
    const auto group = std::make_shared<TextGroup>(*this);
    group->_isLock = false;
    return group;
}

std::vector<TextGroup::Positions> TypingTextGroup::getWrongIndex() const {
    std::vector<Positions> wrong;
    for (const TextBlock::List& list : lists())
        wrong.push_back(getWrongInput(list));
    return wrong;
}

// One wrong letter marks all inputs of its word, even those that are right by themselves.
TextGroup::Positions TypingTextGroup::getWrongInput(const TextBlock::List& list) {
    Positions wrong;
    for (const Word& word : wordsOf(list))
        if (!word.isRight()) wrong.insert(wrong.end(), word.inputs.begin(), word.inputs.end());
    return wrong;
}

// Compares joined words, so "col" and "our" typed into fields for "co" and "lour" still make the
// right word.
bool TypingTextGroup::isSubBlockCorrect(const TextBlock::List& list) const {
    return std::ranges::all_of(wordsOf(list), &Word::isRight);
}

}  // namespace text
