#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::sayTheSound {

/// A square card with an animation and a sound, either of which may be missing. It turns and grows
/// about its middle.
class SkBaseItem : public PageView {
public:
    struct Content {
        QString imagePath, soundPath;
        rt::Texture::Ptr background;
        double size = 0;
    };

    std::function<void()> onTap;

    /// Its top left corner at full size. It goes there.
    void setPlace(QPointF corner);
    /// Where its middle belongs.
    QPointF home() const { return _home; }
    double size() const { return _content.size; }

    /// `onEnd` follows when both have ended, and not after a stop.
    virtual void playSoundAndMovie(std::function<void()> onEnd);
    void stopSoundAndMovie();
    void dispose() override;

protected:
    /// The picture takes that share of the side.
    SkBaseItem(Content content, double pictureShare);
    void onInit() override;
    /// Fitted, on top. A missing picture gives one without anything to see.
    plumo::SUSkeletonMovie::Ptr addPicture();

    plumo::SUSkeletonMovie::Ptr _movie;

private:
    const Content _content;
    const double _pictureShare;
    QPointF _home;
    VoicedPicture _voice;
};

}  // namespace orvel::sayTheSound
