#pragma once

#include "text/model/InputBlocks.h"

#include <map>

namespace text {

/// The blocks of the class, or of one derived from it.
template <class Block>
std::vector<std::shared_ptr<Block>> blocksOfKind(const TextBlock::List& blocks) {
    std::vector<std::shared_ptr<Block>> found;
    for (const TextBlock::Ptr& block : blocks)
        if (auto match = std::dynamic_pointer_cast<Block>(block)) found.push_back(std::move(match));
    return found;
}

/// The blocks that one piece of markup became: some text, a gap, or an answer field. A field has a
/// list of blocks for each answer that it accepts; list 0 is shown and typed into.
class TextGroup : public std::enable_shared_from_this<TextGroup> {
public:
    using Ptr = std::shared_ptr<TextGroup>;
    using List = std::vector<Ptr>;
    using Positions = std::vector<int>;

    enum Type {
        TYPE_P0,  // plain
        TYPE_P1,  // letter slots, a gap, a short answer area
        TYPE_P2,  // free input with blanks, a long answer area
        TYPE_P3,  // free input word by word
    };

    explicit TextGroup(bool needUpdate = false) : needUpdate(needUpdate) {}
    virtual ~TextGroup() = default;

    /// The shown blocks.
    const TextBlock::List& textBlocks() const { return _lists.front(); }
    /// Those of them that are typed into.
    std::vector<LimitInputTextBlock::Ptr> inputBlocks() const;
    /// Null in an empty group.
    TextBlock::Ptr lastBlock() const;
    template <class Block>
    int getBlockNumber() const {
        return int(blocksOfKind<Block>(textBlocks()).size());
    }

    void add(const TextBlock::Ptr& block, int index = 0);
    void remove(const TextBlock& block);
    /// False when the old one is not shown in this group.
    bool replace(const TextBlock& old, const TextBlock::Ptr& block);
    void addCorrectAns(const QString& answer, const TextBlock* block = nullptr);
    QString getCorrectAns(const TextBlock& block) const;

    /// What is typed, with the given parts in between.
    QString input() const;
    bool isFinished() const;
    /// All accepted answers: "colour / color".
    QString getAnswer() const;
    /// Copies the input into the other lists to judge it.
    bool isCorrect();
    /// For each list, where the input blocks of its wrong words stand. Only a TypingTextGroup
    /// tells, and after isCorrect().
    virtual std::vector<Positions> getWrongIndex() const { return {}; }

    bool isLock() const { return _isLock; }
    void setLock(bool isLock);
    void clear();
    /// Fills the field from what input() answered earlier.
    void recover(const QString& data);
    /// An unlocked TextGroup of the same blocks, which still belong to this one.
    Ptr clone() const;

    Type type = TYPE_P0;
    /// A field that still waits for its answers.
    bool needUpdate;
    QString rawText;

protected:
    const std::vector<TextBlock::List>& lists() const { return _lists; }
    virtual bool isSubBlockCorrect(const TextBlock::List& list) const;

private:
    void copyInputTo(const TextBlock::List& alternative) const;
    void recoverAroundFixedText(QString data);
    void fill(int position, const QString& input);

    std::vector<TextBlock::List> _lists{1};
    std::map<int, QString> _correct;  // by the id of the block
    bool _isLock = false;
};

/// The answer of a typing exercise, which is judged word by word.
class TypingTextGroup : public TextGroup {
public:
    using TextGroup::TextGroup;

    std::vector<Positions> getWrongIndex() const override;
    static Positions getWrongInput(const TextBlock::List& list);

protected:
    bool isSubBlockCorrect(const TextBlock::List& list) const override;
};

}  // namespace text
