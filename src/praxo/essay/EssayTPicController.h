/*
 * Adds a picture to the passage with gaps. It is taken from the first cell, starts when the
 * exercise is built, stops when she leaves or confirms the exit, and is cleared on release.
 */
#pragma once

#include "praxo/common/view/SkeletonItem.h"
#include "praxo/essay/EssayTNController.h"

namespace praxo::essay {

/// A picture beside a narrower passage.
class EssayTPicController : public EssayTNController {
public:
    explicit EssayTPicController(LearningBaseApp& app)
        : EssayTNController(app, {{305, 155, 640, 505}, {298, 153, 633, 510}, 625}) {}

protected:
    void registerUiBuilder() override { registerItem<SkeletonItem>("SkeletonItem"); }
    void buildExercise() override {
        EssayTNController::buildExercise();
        picture()->addImg(getSUSkeletonMovie(exercise().cell(0).question.image));
        picture()->playChild();
    }
    void onLeaving() override {
        EssayTNController::onLeaving();
        picture()->stopChild();
    }
    void onExitConfirmed() override {
        EssayTNController::onExitConfirmed();
        // picture() looks the item up in the skin, so the skin has to be there still after the
        // base class has handled the exit.
        if (moduleSkin()) picture()->stopChild();
    }
    void releaseExercise() override {
        EssayTNController::releaseExercise();
        picture()->clearContent();
    }

private:
    SkeletonItem::Ptr picture() const { return skinItem<SkeletonItem>("question_img"); }
};

}  // namespace praxo::essay
