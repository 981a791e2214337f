#pragma once

#include "orvel/sceneBehaviors/matching/Linker.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerRow.h"

namespace orvel::unscrambleAndMatch {

/// The second half of a page: the pupil links two columns and checks them, and the page ends on
/// rows that show the answer. A subclass makes and places items and rows, and moves them in.
///
/// It puts itself on top of the page and its answer layer at the bottom. The page makes it last,
/// hands its buttons' taps on to it, and calls reset() in its own onReset().
class MatchingStage : public PageView {
public:
    struct Page {
        rt::Sprite* root;
        /// What the pupil does before.
        rt::DisplayObject::Ptr firstStage;
        plumo::SUSButton::Ptr checkButton, showAnswerButton;
    };

    explicit MatchingStage(Page page) : mPage(std::move(page)) {}

    /// Takes the place of the first stage.
    virtual void switchPage();
    /// Judges the links.
    void submitSecondSprite();
    /// From either stage.
    void showAnswer(bool isCorrect = false);
    /// Shows the first stage again, and disables both buttons.
    virtual void reset();

protected:
    void onInit() override;
    /// Gives the rows their answer look, before they fade in.
    virtual void showAnswerItems();

    const Page mPage;
    matching::Linker mLinker;
    const rt::Sprite::Ptr mAnswerSprite = std::make_shared<rt::Sprite>();
    const rt::Sprite::Ptr mMatchSprite = std::make_shared<rt::Sprite>();
    std::vector<AnswerRow::Ptr> mAnswerItems;

private:
    void checkComplete();
    void praise();
    void letTryAgain();
    void exchangeLayers();

    plumo::SUSkeletonMovie::Ptr mCheckMarkMovie;
    int mTryTimes = 0;
};

}  // namespace orvel::unscrambleAndMatch
