#pragma once

#include "orvel/sceneBehaviors/wordList/uiComponents/WordCard3D.h"

namespace orvel::wordList {

/// The carousel: one card lies flat in the middle, the others stand at its sides. The pupil drags
/// or taps her way back, and on as far as she has completed them. It has five cards at most, which
/// are filled anew when they leave at one end.
class CardSlideManagerView : public PageView {
public:
    // In pairs, around every move, snap back and refused drag.
    static inline const QString MOVE_BEGIN = "move_begin";
    static inline const QString MOVE_END = "move_end";

    static constexpr double MOVE_SECONDS = 0.25;

    explicit CardSlideManagerView(std::vector<QuestionVO::Ptr> questions)
        : _questions(std::move(questions)) {}

    /// The question in front.
    int cardDataIndex() const { return _front; }
    const std::vector<CardVO>& cardVOs() const { return _cardVOs; }
    /// The first question, and fresh records.
    void reset();

    /// On to the next card, and back. Without `needlockView` the caller has sent MOVE_BEGIN.
    void moveToLeft(bool needlockView = false, double during = MOVE_SECONDS);
    void moveToRight(bool needlockView = false, double during = MOVE_SECONDS);

    void stopCurt() { frontCard().stopAll(); }
    void playCurt(bool isWord, std::function<void()> onEnd);
    void setCardCompleted(int index) { _cardVOs.at(index).isCompleted = true; }
    void resetCardVoByRecordResult(bool isWord, quint32 color, double score);

protected:
    void onInit() override;

private:
    struct Drag {
        double startX;
        qint64 startTime;
        /// In whole moves; above 0 to the right.
        double ratio = 0;
    };

    WLCardItemView& frontCard() const;
    void addHolder();
    void updateCurtCard(WordCard3D& holder, int index);
    void showShift(double shift);

    void move(int step, bool needlockView, double during);
    void cardMoveComplete(int step);
    void cardMoveToAnotherSide();

    void onTouch(const WordCard3D& holder, const rt::TouchEvent& event);
    bool refuses(double way) const;
    void follow(const rt::Touch& touch);
    void onTap(const WordCard3D& holder, const rt::Touch& touch);
    void onDrop(double travel);

    std::vector<QuestionVO::Ptr> _questions;
    std::vector<CardVO> _cardVOs;
    /// From left to right.
    std::vector<WordCard3D::Ptr> mShowCardList;
    int _front = 0;
    /// How many slots all cards stand to the right of their own.
    double _shift = 0;
    bool _isMoving = false;
    std::optional<Drag> _drag;
};

}  // namespace orvel::wordList
