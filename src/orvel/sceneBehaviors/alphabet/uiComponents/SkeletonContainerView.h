#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/ThumbnailColumn.h"

namespace orvel::alphabet {

/// The thumbnail of a letter.
class SkeletonContainerView : public Thumbnail {
public:
    /// It bubbles.
    static inline const QString CLICKED = "CLICKED";

    const plumo::SUSkeletonMovie::Ptr& skeletonMovie() const { return mSkeletonMovie; }
    /// In the place of the one before; null leaves it empty.
    void addSkeletonMovie(const plumo::SUSkeletonMovie::Ptr& movie);

    void showNormal() override { mBgBlue->setVisible(false); }
    void showChosen() override { mBgBlue->setVisible(true); }

    void onCreateComplete() override;

private:
    plumo::SUSkeletonMovie::Ptr mSkeletonMovie;
    rt::DisplayObject::Ptr mBgBlue;
};

}  // namespace orvel::alphabet
