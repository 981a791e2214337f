#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel {

/// A picture of the courseware, over a background if it has one. After playing it rests on its
/// first frame. When the picture is not loaded, only the background shows.
class SkeletonView : public PageView {
public:
    using Ptr = std::shared_ptr<SkeletonView>;

    /// It is fitted into the box, at the top left corner.
    explicit SkeletonView(QString path, std::optional<QRectF> box = {},
                          rt::DisplayObject::Ptr background = nullptr, bool autoPlay = false);

    // Null without a picture.
    rt::Armature::Ptr armature() const { return _movie ? _movie->armature() : nullptr; }
    const plumo::SUSkeletonMovie::Ptr& skeletonMovie() const { return _movie; }

    /// From its start, so many times; 0 repeats without end.
    void play(int loop = 0);
    void stop(bool backStart = true);
    bool isPlaying() const { return _movie && _movie->isPlaying(); }

protected:
    void onInit() override;
    virtual void onSkeletonMovieComplete() { stop(); }

private:
    QString _path;
    std::optional<QRectF> _box;
    rt::DisplayObject::Ptr _background;
    bool _autoPlay;
    plumo::SUSkeletonMovie::Ptr _movie;
};

}  // namespace orvel
