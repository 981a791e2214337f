/*
 * Keeps the blocks of a text in order and answers for them: their joined HTML and output, the
 * inputs among them, and whether the fields are finished and correct. pushTo updates the list of
 * blocks, their groups and the list of inputs together. A field is a group that can hold several
 * inputs, so checking and recovering go by group, while moving from input to input goes by block.
 * The read-and-match manager at the end reads out blanks, distractors and the text around them.
 */
#include "text/model/BlockManager.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <algorithm>

namespace text {

namespace {

const rt::Logger logger("BlockManager");

void underlineFixedText(const TextGroup& field) {
    const auto inputs = field.inputBlocks();
    if (inputs.empty()) return;
    const bool isOneLine = field.type == TextGroup::TYPE_P2;
    // The first input decides for the whole field: solid for TYPE_P2 or a leading
    // UnLimitInputTextBlock, dotted otherwise.
    const bool isSolid = isOneLine || dynamic_cast<UnLimitInputTextBlock*>(inputs.front().get());
    for (const TextBlock::Ptr& block : field.textBlocks()) {
        // Blocks that are not plain keep their style, and a single space is underlined only in a
        // TYPE_P2 field.
        if (!block->isPlain() || (block->text() == " " && !isOneLine)) continue;
        block->style.setUnderline(true).setUnderlineStyle(isSolid ? TextStyle::SOLID
                                                                  : TextStyle::DOTTED);
    }
}

QString word(const QString& text, bool inBrackets) {
    return inBrackets ? "[" + text + "]" : text;
}

}  // namespace

TextBlock::List BlockManager::textBlocks() const {
    // A copy is filtered, so the manager keeps its inputs.
    TextBlock::List blocks = _blocks;
    std::erase_if(blocks, [](const TextBlock::Ptr& block) {
        return dynamic_cast<LimitInputTextBlock*>(block.get());
    });
    return blocks;
}

QString BlockManager::html() const {
    QString html;
    for (const TextBlock::Ptr& block : _blocks)
        html += block->html();
    return html;
}

QString BlockManager::output() const {
    QString output;
    for (const TextBlock::Ptr& block : _blocks)
        output += block->output();
    return output;
}

void BlockManager::push(const TextBlock::Ptr& block) {
    pushTo(block, int(_blocks.size()));
}

void BlockManager::pushTo(const TextBlock::Ptr& block, int position) {
    // Positions out of range are clamped: in a list of three, -2 inserts at the front and 9 at the
    // end.
    _blocks.insert(_blocks.begin() + std::clamp(position, 0, int(_blocks.size())), block);
    _groups.insert(block->group());
    // Rebuilt rather than appended to, because the block may land between others and findNext and
    // findPre rely on the order of the text.
    if (dynamic_cast<LimitInputTextBlock*>(block.get()))
        _inputBlocks = blocksOfKind<LimitInputTextBlock>(_blocks);
}

void BlockManager::pushAll(const TextBlock::List& blocks) {
    for (const TextBlock::Ptr& block : blocks)
        push(block);
    // Waits until the whole list is in, since fields are found through the inputs collected so
    // far. push and pushTo alone underline nothing.
    for (const TextGroup::Ptr& field : getInputGroup())
        underlineFixedText(*field);
}

TextBlock::Ptr BlockManager::getBlockById(int id) const {
    const auto found = std::ranges::find(_blocks, id, &TextBlock::id);
    return found == _blocks.end() ? nullptr : *found;
}

int BlockManager::getIndexByBlock(const TextBlock::Ptr& block) const {
    const auto found = std::ranges::find(_blocks, block);
    return found == _blocks.end() ? -1 : int(found - _blocks.begin());
}

LimitInputTextBlock::Ptr BlockManager::getFirstInputBlock() const {
    return _inputBlocks.empty() ? nullptr : _inputBlocks.front();
}

LimitInputTextBlock::Ptr BlockManager::inputBeside(const TextBlock::Ptr& block, int step) const {
    const auto found = std::find(_inputBlocks.begin(), _inputBlocks.end(), block);
    // A block that is not an input has no neighbours here.
    if (found == _inputBlocks.end()) return nullptr;
    const auto position = found - _inputBlocks.begin() + step;
    // From the last of three inputs, step 1 leads to position 3, which is outside, so the answer
    // is null.
    const bool exists = position >= 0 && position < std::ssize(_inputBlocks);
    return exists ? _inputBlocks[size_t(position)] : nullptr;
}

LimitInputTextBlock::Ptr BlockManager::findNext(const TextBlock::Ptr& block) const {
    return inputBeside(block, 1);
}

LimitInputTextBlock::Ptr BlockManager::findPre(const TextBlock::Ptr& block) const {
    return inputBeside(block, -1);
}

LimitInputTextBlock::Ptr BlockManager::findNextDiffGroupBlock(const TextBlock::Ptr& block) const {
    LimitInputTextBlock::Ptr next = findNext(block);
    // Passes over the other inputs of the same field: with A1, A2 and B1, the call for A1 gives
    // B1.
    while (next && next->group() == block->group())
        next = findNext(next);
    return next;
}

int BlockManager::getChatNumBeforeBlock(const TextBlock::Ptr& block) const {
    int count = 0;
    for (const TextBlock::Ptr& each : _blocks) {
        // The block itself is not counted: if three blocks expect 4, 1 and 3 characters, the
        // answer for the third is 5. A block outside the list throws, so a total is not mistaken
        // for a position.
        if (each == block) return count;
        count += each->expectCharNum();
    }
    throw rt::ArgumentError("invalid block");
}

TextBlock::List BlockManager::getBlocksByStyle(const StyleQuery& query) const {
    TextBlock::List blocks = _blocks;
    std::erase_if(blocks, [&](const auto& block) { return !query.matches(block->style); });
    return blocks;
}

TextGroup::List BlockManager::getInputGroup() const {
    TextGroup::List fields;
    for (const auto& block : _inputBlocks) {
        const TextGroup::Ptr field = block->group();
        // Lists each group once, by its first input, and leaves out inputs without a group.
        // recoverForRight matches answers to fields by this order.
        if (field && std::ranges::count(fields, field) == 0) fields.push_back(field);
    }
    return fields;
}

bool BlockManager::isFinished() const {
    // Also true when there are no fields.
    return std::ranges::all_of(getInputGroup(), &TextGroup::isFinished);
}

TextGroup::List BlockManager::checkAll(bool returnCorrect) const {
    TextGroup::List fields = getInputGroup();
    std::erase_if(fields, [&](const auto& field) { return field->isCorrect() != returnCorrect; });
    return fields;
}

void BlockManager::lockAll() {
    for (const auto& block : _inputBlocks)
        block->isLock = true;
}

void BlockManager::recover(const QStringList& data) {
    std::vector<StoredAnswer> answers;
    // Marked as correct so that recoverForRight skips none of them.
    for (const QString& value : data)
        answers.push_back({value, true});
    recoverForRight(answers);
}

void BlockManager::recoverForRight(const std::vector<StoredAnswer>& data) {
    const TextGroup::List fields = getInputGroup();
    if (fields.size() != data.size())
        logger.error("recover data not match,groupLength:[{0}],dataLength:[{1}]",
                     {int(fields.size()), int(data.size())});
    // A mismatch is logged and the rest goes on: with three fields and two answers, the third
    // field stays untouched. An answer not marked correct is skipped but still uses up its place.
    for (size_t i = 0; i < std::min(fields.size(), data.size()); ++i)
        if (data[i].isCorrect) fields[i]->recover(data[i].value);
}

QStringList ReadAndMatchBlockManager::getRights(bool includeSymbol) const {
    QStringList words;
    for (const auto& blank : getBlocksByType<ReadAndMatchBlock>())
        words << word(blank->correct, includeSymbol);
    return words;
}

QStringList ReadAndMatchBlockManager::getWrongs(bool includeSymbol) const {
    QStringList words;
    for (const auto& distractor : getBlocksByType<ReadAndMatchErrorBlock>())
        words << word(distractor->text(), includeSymbol);
    return words;
}

QString ReadAndMatchBlockManager::getContent(const QString& replace,
                                             const std::function<QString(int)>& replaceFun) const {
    QString content;
    int blanks = 0;
    for (const TextBlock::Ptr& block : blocks()) {
        // The function is asked only when replace is empty, and gets the number of the blank, from
        // 0. Distractors add nothing to the content.
        if (dynamic_cast<ReadAndMatchBlock*>(block.get()))
            content += replace.isEmpty() && replaceFun ? replaceFun(blanks++) : replace;
        else if (!dynamic_cast<ReadAndMatchErrorBlock*>(block.get()))
            content += block->text();
    }
    return content;
}

}  // namespace text
