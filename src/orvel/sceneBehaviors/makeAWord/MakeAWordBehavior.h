#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/makeAWord/CardRows.h"
#include "orvel/sceneBehaviors/makeAWord/HintHand.h"
#include "orvel/sceneBehaviors/makeAWord/uiComponent/CoconutTree.h"
#include "orvel/sceneBehaviors/makeAWord/uiComponent/WordOptionView.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::makeAWord {

/// The pupil shakes coconuts from a tree and drags each to the word that lacks its letters.
class MakeAWordBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void initTree();
    void removeTree();
    void initQuestions();
    void addCard(const QuestionComponentVO::Ptr& word);
    void placeCards();
    void followFinger();
    /// While there is something left to do.
    void startShowHandTimer();

    void onFallen(const CoconutContainer::Ptr& coconut);
    void onGrabbed();
    void onDropped();
    bool takes(const WordOptionView& card) const;
    void complete(WordOptionView& card);
    void slideBack();
    void removeCoconut();
    void answerTween();

    void onWordOptionTouchHandler(WordOptionView& card, const rt::TouchEvent& event);
    void showPicture(const plumo::SUSkeletonMovie::Ptr& picture);
    void hidePicture();

    std::vector<QuestionComponentVO::Ptr> _words;
    std::vector<WordOptionView::Ptr> mCards;
    CardRows _rows;
    /// Null once all words are complete.
    std::shared_ptr<CoconutTree> mTree;
    /// The one on the ground, and where it lay when it was taken.
    CoconutContainer::Ptr mCurtCoconut;
    QPointF _takenFrom;
    plumo::SUSkeletonMovie::Ptr mBoom, mPicture;
    plumo::SUContainer::Ptr mSkeletonCon;
    std::optional<HintHand> _hand;
    rt::FingerFollower _finger;
};

}  // namespace orvel::makeAWord
