#pragma once

#include "text/model/GapBlocks.h"
#include "text/model/TextGroup.h"

#include <QStringList>

#include <functional>
#include <set>
#include <typeinfo>

namespace text {

/// All blocks of one text in their order: what renderers draw, and what exercises judge. It keeps
/// their groups alive, so the parser may go.
class BlockManager {
public:
    using Ptr = std::shared_ptr<BlockManager>;

    /// What was typed into a field in an earlier run.
    struct StoredAnswer {
        QString value;
        bool isCorrect = false;
    };

    BlockManager() = default;
    explicit BlockManager(const TextBlock::List& blocks) { pushAll(blocks); }
    virtual ~BlockManager() = default;

    TextBlock::List blocks() const { return _blocks; }
    const std::vector<LimitInputTextBlock::Ptr>& inputBlock() const { return _inputBlocks; }
    /// All that are not typed into.
    TextBlock::List textBlocks() const;
    QString html() const;
    QString output() const;

    void push(const TextBlock::Ptr& block);
    /// Before the block at the position.
    void pushTo(const TextBlock::Ptr& block, int position);
    /// After the block at the position.
    void pushAt(const TextBlock::Ptr& block, int position) { pushTo(block, position + 1); }
    /// Also underlines the given parts of answers like the fields around them.
    void pushAll(const TextBlock::List& blocks);

    /// Null, or -1, where there is none.
    TextBlock::Ptr getBlockById(int id) const;
    int getIndexByBlock(const TextBlock::Ptr& block) const;
    LimitInputTextBlock::Ptr getFirstInputBlock() const;
    LimitInputTextBlock::Ptr findNext(const TextBlock::Ptr& block) const;
    LimitInputTextBlock::Ptr findPre(const TextBlock::Ptr& block) const;
    LimitInputTextBlock::Ptr findNextDiffGroupBlock(const TextBlock::Ptr& block) const;
    /// The index of the block's first character. Throws "invalid block" for a stranger.
    int getChatNumBeforeBlock(const TextBlock::Ptr& block) const;

    TextBlock::List getBlocksByStyle(const StyleQuery& query) const;
    /// Those of exactly that class.
    template <class Block>
    std::vector<std::shared_ptr<Block>> getBlocksByType() const {
        auto found = getBlocksByType2<Block>();
        std::erase_if(found, [](const auto& block) { return typeid(*block) != typeid(Block); });
        return found;
    }
    /// Those of derived classes too.
    template <class Block>
    std::vector<std::shared_ptr<Block>> getBlocksByType2() const {
        return blocksOfKind<Block>(_blocks);
    }

    /// The answer fields.
    TextGroup::List getInputGroup() const;
    bool isFinished() const;
    /// The fields that are right, or those that are wrong.
    TextGroup::List checkAll(bool returnCorrect) const;
    /// Locks the input blocks; the flags of their groups stay.
    void lockAll();
    /// Fills the fields, each from its own entry.
    void recover(const QStringList& data);
    void recoverForRight(const std::vector<StoredAnswer>& data);

private:
    LimitInputTextBlock::Ptr inputBeside(const TextBlock::Ptr& block, int step) const;

    TextBlock::List _blocks;
    std::vector<LimitInputTextBlock::Ptr> _inputBlocks;
    std::set<TextGroup::Ptr> _groups;
};

class ReadAndMatchBlockManager : public BlockManager {
public:
    using Ptr = std::shared_ptr<ReadAndMatchBlockManager>;
    using BlockManager::BlockManager;

    /// The words that belong in the blanks; with the symbol, each in square brackets.
    QStringList getRights(bool includeSymbol = false) const;
    /// The words that belong in none.
    QStringList getWrongs(bool includeSymbol = false) const;
    /// The passage as plain text. A blank is written as `replace` or, where that is empty, as the
    /// function says for its number.
    QString getContent(const QString& replace,
                       const std::function<QString(int)>& replaceFun = {}) const;
};

}  // namespace text
