/*
 * Matches sounds to written sentences by filling in the hooks of the shared matching base.
 */
#pragma once

#include "orvel/sceneBehaviors/pointMatching/BaseMatchBehavior.h"

namespace orvel::matchTheSoundWithSentences {

/// A column of horns beside a column of sentences.
class MatchTheSoundWithSentencesBehavior : public pointMatching::BaseMatchBehavior {
public:
    MatchTheSoundWithSentencesBehavior() { mShufflesOnceAtFirst = true; }

private:
    void onReady() override;
    Places placesFor(int questions) const override;
    pointMatching::RightAnswerBgView::Ptr makeBackings(int questions, QPointF step) override;
    Item::Ptr makeHorn(const QuestionStemVO::Ptr& stem) override;
    Item::Ptr makeBlock(const QuestionStemVO::Ptr& stem) override;
    // The tapped sentence is ignored; the horn passed with it is what sounds.
    void onBlockTapped(Item&, Item& horn) override { playCurtSound(horn); }

    // Filled by makeBlock, for onReady to even out the text sizes.
    std::vector<rt::TextField::Ptr> _sentences;
};

}  // namespace orvel::matchTheSoundWithSentences
