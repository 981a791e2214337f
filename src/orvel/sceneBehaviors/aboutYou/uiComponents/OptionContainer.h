#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/aboutYou/Arrangement.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::aboutYou {

/// The picture, still or animated. With a sound it takes taps.
class OptionContainer : public PageView {
public:
    /// Just before its sound begins.
    static inline const QString ON_PLAYING_SOUND = "on playing sound event";

    explicit OptionContainer(QuestionComponentVO::Ptr component) : mCompVo(std::move(component)) {}

    /// Shows the picture, and answers the size of its box.
    QSizeF initSize(const Arrangement& arrangement);
    void stopSound() { _voiced.stopSound(); }

    void dispose() override;

protected:
    void onInit() override;

private:
    QuestionComponentVO::Ptr mCompVo;
    rt::DisplayObject::Ptr _picture;
    VoicedPicture _voiced{VoicedPicture::Manner::Looping};
};

}  // namespace orvel::aboutYou
