#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusView.h"

namespace orvel::rebus {

/// The base of the cards that show an option.
class CaptionedPicture : public RebusView {
public:
    const QuestionComponentVO::Ptr& componentVO() const { return _component; }

    /// Once, from its beginning.
    void playAnimation();
    void stopAnimation();

protected:
    /// In place of the last one. Without a picture there is none, and no call.
    void showPicture(const QuestionComponentVO::Ptr& component, const QRectF& place,
                     std::function<void()> onTouched);
    /// The text of that component, which shrinks to fit.
    void showCaption(const QRectF& place, double fontSize);
    bool hasPicture() const { return bool(_picture); }

private:
    QuestionComponentVO::Ptr _component;
    plumo::SUSkeletonMovie::Ptr _picture;
    rt::TextField::Ptr _caption;
};

}  // namespace orvel::rebus
