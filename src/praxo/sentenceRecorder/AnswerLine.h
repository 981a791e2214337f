#pragma once

#include "praxo/board/TileMover.h"
#include "praxo/sentenceRecorder/Insertion.h"
#include "praxo/sentenceRecorder/ItemContainer.h"

namespace praxo::sentenceRecorder {

/// The sentence that the pupil builds on the skin's "board", which grows with it. A tap adds a word
/// at the end or takes it out; a dragged word goes where the "arrow" points.
class AnswerLine : public board::TileMover {
public:
    AnswerLine(ItemContainer& pool, const shellui::SUContainer& skin, Listener listener);
    ~AnswerLine() override;

    /// Whether they stay above the buttons in any order.
    static bool hasRoomFor(const board::Cards& words, const QRectF& ground);

    board::Cards words() const;
    /// Every word returns to the pool.
    void resetData();

private:
    void refresh() override;
    void onCarry(int tile) override;
    void onTap(int tile) override;
    void onDrop(int tile, QPointF origin) override;
    bool isComplete() const override { return std::ssize(_line) == tileCount(); }

    bool isInLine(int tile) const { return std::ranges::count(_line, tile) > 0; }
    bool isOverBoard(const QRectF& tile) const;
    QPointF lineStart() const;
    /// Of the words in the line.
    std::vector<QPointF> places() const;
    Insertion insertionOf(int tile) const;
    void trimFill(int tile);
    void trimBack(int tile);

    ItemContainer& _pool;
    rt::DisplayObject::Ptr _ground, _arrow;
    std::vector<int> _line;
};

}  // namespace praxo::sentenceRecorder
