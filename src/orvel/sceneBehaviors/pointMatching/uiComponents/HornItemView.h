#pragma once

#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/pointMatching/uiComponents/BaseItemView.h"

namespace orvel::pointMatching {

/// A speaker that says its question. It lies still while its link is found right.
class HornItemView : public BaseItemView {
public:
    static constexpr double SOUND_WIDTH = 60;

    /// Its point lies below it when the horns stand in a row, and beside it in a column.
    HornItemView(QuestionStemVO::Ptr stem, Qt::Orientation axis)
        : BaseItemView(std::move(stem)), _axis(axis) {}

    bool isSoundItem() const override { return true; }
    bool isPlaying() const override { return _speaker.isPlaying(); }
    void play() override { _speaker.play(); }
    void stop() override { _speaker.stop(); }

    void showRight() override;
    void hideBg() override;
    void reset() override;

protected:
    void onInit() override;

private:
    void showStill(bool isStill);

    Qt::Orientation _axis;
    Speaker _speaker;
    rt::DisplayObject::Ptr mStaticHorn;
};

}  // namespace orvel::pointMatching
