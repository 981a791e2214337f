#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::pullApartWords {

/// A text on the smallest cloud that holds it, and perhaps an arrow behind it.
class CloudView : public PageView {
public:
    using Ptr = std::shared_ptr<CloudView>;

    /// Bubbles; at once for a cloud without a sound.
    static inline const QString CLOUD_SOUND_COMPLETE = "CLOUD_SOUND_COMPLETE";

    /// 1 to 9; of two that are alike, either.
    static int cloudFor(double textWidth);

    explicit CloudView(QString text, QString soundPath = {})
        : _text(std::move(text)), _soundPath(std::move(soundPath)) {}

    void playSound();
    /// No event follows.
    void stopSound();
    void showArrow();
    void hideArrow();

    // Of the picture.
    void setBgScaleY(double scale) { _bg->setScaleY(scale); }
    double bgX() const { return _bg->x(); }
    double bgWidth() const { return _bg->width(); }
    double bgXAddWidth() const { return bgX() + bgWidth(); }

protected:
    void onInit() override;
    /// A looping figure of the layout, on top.
    rt::DisplayObject::Ptr addArrow(const QString& name, QPointF place);

    rt::TextField::Ptr mTextField;

private:
    void addPicture(int cloud);

    const QString _text, _soundPath;
    rt::DisplayObject::Ptr _bg, _arrow;
};

/// Lets an arrow of the layout loop, out of the finger's way, and hands it back.
plumo::SUSkeletonMovie::Ptr looping(plumo::SUSkeletonMovie::Ptr arrow);

}  // namespace orvel::pullApartWords
