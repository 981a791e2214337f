#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/SpiderObjectBaseView.h"

namespace orvel::matching {

/// An item with a picture on its block, which a tap plays once. An override of updateLayout()
/// places the block and then calls the base.
class PictureItemView : public SpiderObjectBaseView {
public:
    using Ptr = std::shared_ptr<PictureItemView>;

    static constexpr double PHOTO_FRAME_PADDING = 2;

    /// What the picture is stretched to; without one, 7 less than the background.
    std::optional<QSizeF> pictureSize;

    void onTouchHandler(rt::TouchPhase phase, QPointF global) override;
    void resetStatus() override;

protected:
    /// The stem's, unless a class says otherwise.
    virtual QString imagePathOf(const QuestionVO& question) const;
    /// The next question brings another.
    void removePicture();

    void updateProperties() override;
    void updateLayout() override;

    /// Null before it has a question, and when the picture is not loaded.
    plumo::SUSkeletonMovie::Ptr mPicture;
};

/// Stretches a picture of the courseware, which may be null, and hands it back.
plumo::SUSkeletonMovie::Ptr sized(plumo::SUSkeletonMovie::Ptr movie, QSizeF size);

}  // namespace orvel::matching
