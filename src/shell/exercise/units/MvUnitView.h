#pragma once

#include "shell/exercise/units/UnitView.h"

/// A tile that can show a video in place of a unit.
class MvUnitView : public UnitView {
public:
    void onCreateComplete() override;
    /// Null shows the picture that stands for any video.
    void updateMvCover(const rt::Texture::Ptr& cover);

protected:
    void refreshData() override;

private:
    /// Of what tells of a download.
    struct Places {
        QPointF tip;
        QPointF bar;
    };
    Places _onUnit;
    Places _onVideo;
    rt::Image::Ptr _cover;
    rt::Texture::Ptr _defaultCover;
};
