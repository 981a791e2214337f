#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::myWorld {

/// One picture as large as the screen allows. A tap plays it with its sounds, or stops both.
class MyWorldBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void showPicture();
    void toggle();
    void stop();

    VoicedPicture _picture;
};

}  // namespace orvel::myWorld
