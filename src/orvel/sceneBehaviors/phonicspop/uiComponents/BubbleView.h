/*
 * Declares the bubble with its word, its bursts and its sound. The component comes with the
 * constructor, but the movies are made in onInit, so showRight() and reset() may be called only
 * after that.
 */
#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::phonicspop {

/// A floating word. It bursts, and a key word bursts again in colour.
class BubbleView : public PageView {
public:
    // Sent when the last burst of showRight() has ended, whether or not the word is a key.
    static inline const QString BUBBLE_BOOM_COMPLETE = "bubble_boom_complete";

    explicit BubbleView(QuestionComponentVO::Ptr component) : mComponentVo(std::move(component)) {}

    const QuestionComponentVO& componentVo() const { return *mComponentVo; }
    void showRight();
    void reset();
    void playSound();
    void stopSound();

protected:
    void onInit() override;

private:
    // Replaces what the bubble's "text_area" slot displays, so mBubbleMovie must exist first.
    void addText();
    rt::TextField::Ptr createBubbleTextField(QSizeF box) const;
    void hideBursts();

    QuestionComponentVO::Ptr mComponentVo;
    plumo::SUSkeletonMovie::Ptr mBubbleMovie, mBubbleBoomMovie, mBubbleBoomColorMovie;
};

}  // namespace orvel::phonicspop
