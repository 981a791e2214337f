#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::zeroPage {

/// A cover: a large text over a picture, which plays with its sound whenever the page has come in.
class ZeroPageBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void addText(const QString& html);

    VoicedPicture _picture;
};

}  // namespace orvel::zeroPage
