#pragma once

#include "orvel/sceneBehaviors/rebus/uiComponents/CaptionedPicture.h"

namespace orvel::rebus {

/// An option in its slot, or in the gap. It speaks when it is touched.
class OptionView : public CaptionedPicture {
public:
    using Ptr = std::shared_ptr<OptionView>;

    /// In the gap a picture has no caption. Set it before the component.
    bool mIsMin = false;
    /// Null is ignored.
    void setComponentVO(const QuestionComponentVO::Ptr& component);

    void playSound();
    void stopSound();
    void dispose() override;

protected:
    void onInit() override;

private:
    void showText(const QString& text);

    rt::TextField::Ptr _tfBig, _tfSmall;
    SoundObject::Ptr _sound;
};

}  // namespace orvel::rebus
