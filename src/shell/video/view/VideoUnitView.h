#pragma once

#include "runtime/display/MovieClip.h"
#include "runtime/display/Sprite.h"

/// One video of a course: its tilted cover behind a label with a name tag. It stands up while the
/// video is selected.
class VideoUnitView : public rt::Sprite {
public:
    struct Layout {
        double rotation = 0;
        double allMoveUp = 0;
        double coverContainerUp = 0;
        double smallScale = 0;
        double bigScale = 0;
        QRectF coverRect;
        QPointF coverContainerPosition;
    };

    VideoUnitView(int unitIndex, const rt::Texture::Ptr& defaultCover,
                  const rt::Texture::Ptr& frame, const rt::DisplayObject::Ptr& label,
                  rt::MovieClip::Ptr nameTag, const Layout& layout);

    int unitIndex() const { return _unitIndex; }
    bool isBig() const { return _isBig; }
    /// Null for the default cover.
    void updateTexture(const rt::Texture::Ptr& cover);
    void setUnitNameFrame(int frame);
    void bigUnit() { setBig(true); }
    void smallUnit() { setBig(false); }

private:
    void setBig(bool isBig);
    void arrange();

    int _unitIndex;
    Layout _layout;
    rt::Texture::Ptr _defaultCover;
    rt::Image::Ptr _cover;
    rt::MovieClip::Ptr _nameTag;
    rt::Sprite::Ptr _coverContainer = std::make_shared<rt::Sprite>();
    rt::Sprite::Ptr _labelContainer = std::make_shared<rt::Sprite>();
    bool _isBig = false;
};
