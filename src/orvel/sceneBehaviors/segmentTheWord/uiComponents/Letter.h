#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::segmentTheWord {

class LetterGroup;

/// A large letter, which comes alive while it is held and while it flies into its box.
class Letter : public PageView {
public:
    using Ptr = std::shared_ptr<Letter>;

    /// The side of its cell.
    static constexpr double SIZE = 100;

    explicit Letter(QChar character) : letter(character) {}

    const QChar letter;
    LetterGroup* group = nullptr;
    /// Slots: from the first letter of its group, in the word, on the question row, and in the
    /// boxes or -1.
    int localIndex = 0, correctIndex = -1, globalIndex = -1, answerGlobalIndex = -1;
    /// On the question row: its home, and its place in the shown word.
    double originX = 0, correctX = 0;
    /// Of the box in its slot of the question row; held letters are as far apart as these.
    double designX = 0;

    /// On the stage.
    QPointF middle() const { return localToGlobal({SIZE / 2, SIZE / 2}); }

    // Each of these ends the motion before it.
    void active();
    void placeAt(QPointF place);
    void moveTo(QPointF place, std::function<void()> onArrival);
    /// Home.
    void reset();
    void moToCorrectPos();

    void highLight() { _text->setColor(0xFF0000); }
    void removeHighLight() { _text->setColor(0x000000); }

    /// The text of a letter, in its place in the cell.
    static void setUpText(rt::TextField& field);

    /// Only a resting letter is touched, in a box that leaves its neighbours free.
    rt::DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;

protected:
    void onInit() override;

private:
    void glide(QPointF place, double seconds, std::function<void()> onArrival = {});
    void endMotion();
    void rest();

    rt::TextField::Ptr _text;
    plumo::SUSkeletonMovie::Ptr _movie;
    bool _isGliding = false;
};

}  // namespace orvel::segmentTheWord
