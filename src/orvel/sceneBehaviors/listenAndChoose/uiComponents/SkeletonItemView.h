/*
 * Shows an option as a square picture, with a side that the row also uses for its spacing and
 * growth.
 */
#pragma once

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/ItemView.h"

namespace orvel::listenAndChoose {

class SkeletonItemView : public ItemView {
public:
    static constexpr double SKELETON_BASE_WIDTH = 145;

    explicit SkeletonItemView(QuestionComponentVO::Ptr option)
        : ItemView({SKELETON_BASE_WIDTH, SKELETON_BASE_WIDTH}, std::move(option)) {}

    // Called for the pupil's own right pick, and again for each tap once the picture has grown.
    void play() override { picture()->play(1); }

protected:
    void onInit() override {
        ItemView::onInit();
        setPicture(componentVO->imagePath);
    }
};

}  // namespace orvel::listenAndChoose
