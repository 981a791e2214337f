#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::endPage {

/// The last page of a unit: a line of text over an animation, which plays once with its sound.
class EndPageBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void addAnimation(const plumo::SUSkeletonMovie::Ptr& animation);
    void showText(const QString& text);

    VoicedPicture _farewell;
};

}  // namespace orvel::endPage
