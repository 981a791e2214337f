#pragma once

#include "orvel/sceneBehaviors/common/FeedbackRound.h"
#include "orvel/sceneBehaviors/pointMatching/PointLinker.h"
#include "orvel/sceneBehaviors/pointMatching/uiComponents/RightAnswerBgView.h"

namespace orvel::pointMatching {

/// A horn and a block for each question, in two rows or two columns. For the answers they fade, and
/// come back pair by pair on white backings.
class BaseMatchBehavior : public FeedbackRound {
protected:
    using Item = BaseItemView;

    /// Places are those on the page, of the first pair; each further one lies a step on.
    struct Places {
        QPointF horn, block, step;
        /// On their backing.
        QPointF answerHorn, answerBlock;
    };

    virtual Places placesFor(int questions) const = 0;
    virtual RightAnswerBgView::Ptr makeBackings(int questions, QPointF step) = 0;
    virtual Item::Ptr makeHorn(const QuestionStemVO::Ptr& stem) = 0;
    virtual Item::Ptr makeBlock(const QuestionStemVO::Ptr& stem) = 0;
    /// Among the answers.
    virtual void onBlockTapped(Item& block, Item& horn) = 0;
    static void playCurtSound(Item& horn) { horn.isPlaying() ? horn.stop() : horn.play(); }

    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

    /// Whether the first order of the horns follows from that of the blocks.
    bool mShufflesOnceAtFirst = false;

private:
    struct Pair {
        Item::Ptr horn, block;
    };

    void addPairs();
    void addPair(const QuestionVO& question);
    void deal(bool shufflesTwice);
    void forEachItem(const std::function<void(Item&)>& call) const;

    bool judge() override;
    void showWrong(bool isShown) override;
    void takeBackWrong() override;
    void showCorrect() override;
    void showAnswer(bool isCorrect) override;
    void showRightAnswerComplete();

    Places _places;
    /// By question id.
    std::vector<Pair> _pairs;
    RightAnswerBgView::Ptr mRightAnswerBgView;
    const rt::Sprite::Ptr _items = std::make_shared<rt::Sprite>();
    PointLinker _linker;
};

}  // namespace orvel::pointMatching
