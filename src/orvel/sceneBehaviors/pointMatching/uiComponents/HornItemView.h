#pragma once

#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/pointMatching/uiComponents/BaseItemView.h"

namespace orvel::pointMatching {

/// A speaker that says its question. It lies still while its link is found right.
class HornItemView : public BaseItemView {
public:
    static constexpr double SOUND_WIDTH = 60;

    using BaseItemView::BaseItemView;

    bool isSoundItem() const override { return true; }
    bool isPlaying() const override { return _speaker.isPlaying(); }
    void play() override { _speaker.play(); }
    void stop() override { _speaker.stop(); }

    void showRight() override;
    void hideBg() override;
    void reset() override;

protected:
    void onInit() override;
    /// Of the point's top left corner; `centred` puts it in the middle of a side.
    virtual QPointF pointPlace(double centred) const = 0;

private:
    void showStill(bool isStill);

    Speaker _speaker;
    rt::DisplayObject::Ptr mStaticHorn;
};

}  // namespace orvel::pointMatching
