#pragma once

#include "learning/answers/BaseAnswer.h"

// The records of exercises in which the pupil puts things in order. Each is all or nothing.

namespace learning {

/// A row of slots, each judged by itself.
template <class Value>
class SlotAnswer : public AnswerOf<Value> {
public:
    int sum() const final { return 1; }

protected:
    /// Nothing for an empty slot.
    virtual std::optional<AnswerCell> judge(const Value& order, int slot) const = 0;
    virtual int slotCount(const Value& order) const { return int(order.data.size()); }

    void take(const Value& order) override {
        for (int slot = 0; slot < slotCount(order); ++slot)
            this->put(slot, judge(order, slot));
    }
};

/// Pictures, in the order of the components.
class ImageReorderAnswer : public SlotAnswer<ImageReordering> {
public:
    int ansLength() const override { return 0; }

protected:
    std::optional<AnswerCell> judge(const ImageReordering& order, int slot) const override;
};

/// Pictures, of which only the keys belong in the row.
class ImageReorderNewAnswer : public SlotAnswer<ImageReorderNew> {
public:
    int ansLength() const override { return int(keyPositions().size()); }

protected:
    std::optional<AnswerCell> judge(const ImageReorderNew& order, int slot) const override;

private:
    std::vector<int> keyPositions() const;
};

/// Lines, in the order of the cells.
class ParagraphReorderingAnswer : public SlotAnswer<Paragraph> {
public:
    int ansLength() const override { return int(questions().size()); }

protected:
    std::optional<AnswerCell> judge(const Paragraph& order, int slot) const override;
    int slotCount(const Paragraph&) const override { return ansLength(); }
};

/// Words: the components, or the parts between the "|" of the only one.
class WordRearrangeAnswer : public SlotAnswer<StringArray> {
public:
    int ansLength() const override;

protected:
    void take(const StringArray& order) override;
    std::optional<AnswerCell> judge(const StringArray& order, int slot) const override;

private:
    bool hasComponentPerWord() const;
    AnswerCell judgeByComponents(const QString& word, int slot) const;
};

/// The letters of the first component.
class LetterRearrangeAnswer : public AnswerOf<LetterRearrange> {
protected:
    void take(const LetterRearrange& letters) override;
};

/// A sentence, which its type has judged.
class SentenceReorderAnswer : public AnswerOf<AnswerCell> {
protected:
    void take(const AnswerCell& cell) override { put(0, cell); }
};

}  // namespace learning
