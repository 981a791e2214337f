/*
 * Couples a Jigsaw for the first stage with the line linking of the base class for the second. The
 * overrides build, lay out and reset the items of both, and the private methods make the parts of
 * a question and lead from one stage to the other.
 */
#pragma once

#include "orvel/sceneBehaviors/completePuzzlesAndMatch/Jigsaw.h"
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleAnswerItemView.h"
#include "orvel/sceneBehaviors/matching/ConnectionLineBehavior.h"

namespace orvel::completePuzzlesAndMatch {

/// The pupil puts every picture together from its halves, and then links the pictures to their
/// names.
class CompletePuzzlesAndMatchBehavior : public matching::ConnectionLineBehavior {
public:
    CompletePuzzlesAndMatchBehavior();

protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onInitChildren() override;
    void updateChildrenLayout() override;
    void resetAllToInitStatus() override;

private:
    void initPuzzleItems(const QuestionVO::Ptr& question);
    // Returns the text field, as does the next one, so that a whole column can be brought to one
    // font size.
    rt::TextField::Ptr initPuzzleTextItem(const QuestionVO::Ptr& question);
    rt::TextField::Ptr initPuzzleAnswerItem(const QuestionVO::Ptr& question);
    void giveBlock(Item& item);

    void showPuzzleStage();
    void layoutPuzzleImageAndTextItems();
    void layoutPuzzleAnswerItems();
    void onPuzzleComplete();
    void tweenToConnectLineStage();
    void fadeIn(const rt::DisplayObject::Ptr& view);

    // Its picture slots are also items of the base class, which is how they come to be linked
    // later.
    Jigsaw _jigsaw;
    std::vector<PuzzleAnswerItemView::Ptr> mPuzzleAnswerItems;
};

}  // namespace orvel::completePuzzlesAndMatch
