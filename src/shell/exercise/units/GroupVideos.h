#pragma once

#include "shell/exercise/units/UnitGroup.h"
#include "shell/video/VideoShow.h"

/// Plays the videos of the unit list, each alone, with its large cover between two rounds.
class GroupVideos {
public:
    /// `onQuit`: the list shows again; the video may have turned out to be broken.
    GroupVideos(const rt::DisplayObject::Ptr& list, const rt::Image::Ptr& loadingPic,
                std::function<void()> onQuit);

    void start(const GroupEntry& video);
    /// The one that the pupil left begins anew the next time.
    void closeVideo() { _show.closeVideo(); }

private:
    void loadCover(const QString& key);
    void play(const QString& key);

    VideoPlaySetting _setting;
    int _courseId = 0;
    VideoShow _show;
    rt::Lifetime _life;
};
