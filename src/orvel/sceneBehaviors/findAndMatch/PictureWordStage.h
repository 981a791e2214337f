/*
 * Declares the matching stage that follows the word search; onInit builds its items once, and
 * reset and switchPage move them between their two layouts.
 */
#pragma once

#include "orvel/sceneBehaviors/findAndMatch/uiComponents/FindAndMatchItemViews.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/MatchingStage.h"

namespace orvel::findAndMatch {

/// Shuffled pictures, which wait beside the search, and their words; then both slide together.
class PictureWordStage : public unscrambleAndMatch::MatchingStage {
public:
    using Ptr = std::shared_ptr<PictureWordStage>;

    PictureWordStage(Page page, std::vector<QuestionVO::Ptr> questions)
        : MatchingStage(std::move(page)), _questions(std::move(questions)) {}

    void switchPage() override;
    void reset() override;

protected:
    void onInit() override;

private:
    void initMatchSentenceItems();
    void initAnswerItems();
    void layoutMatchSentenceItems();

    const std::vector<QuestionVO::Ptr> _questions;
    // The same pictures that mLinker holds, kept by their own type for setStatic and setNormal.
    std::vector<FindAndMatchImgItemView::Ptr> mLeftImageItems;
};

}  // namespace orvel::findAndMatch
