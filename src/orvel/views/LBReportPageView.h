#pragma once

#include "clientlib/sound/SoundObject.h"
#include "orvel/views/CustomPlumoView.h"
#include "plumo/SUSkeletonMovie.h"
#include "runtime/display/Image.h"

namespace orvel {

/// How the pupil did: one of three figures for a score, or the best of them beside the QR code of
/// her work. Set the mode first.
class LBReportPageView : public CustomPlumoView {
public:
    using Ptr = std::shared_ptr<LBReportPageView>;

    enum Mode { MODE_CLEAN, MODE_SCORE, MODE_UPLOAD };

    void setMode(int mode);
    /// A percentage; only in score mode.
    void setScore(double score);
    /// Only drawn in upload mode.
    void setQrUrl(const QString& url);

    /// The figure that is shown plays once, with its sound.
    void playAnimation();
    void stopAnimation();

    void onCreateComplete() override;
    void dispose() override;

protected:
    void onInit() override;

private:
    enum Result { GOOD, NORMAL, BAD };
    struct Figure {
        QString name;
        plumo::SUSkeletonMovie::Ptr movie{};
        SoundObject::Ptr sound{};
    };

    void showMode();
    void showFigure(Result result);
    void dropQrImage();

    int _mode = MODE_CLEAN;
    std::array<Figure, 3> _figures{{{"good"}, {"normal"}, {"bad"}}};
    Result _shown = GOOD;
    rt::Sprite::Ptr _qrBox;
    rt::Image::Ptr _qrImage;
};

}  // namespace orvel
