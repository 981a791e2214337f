#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/singAloneIcon/VideoPlayer.h"

#include <QTemporaryFile>

namespace orvel::singAloneIcon {

/// A song's video over the whole screen, with controls to play or pause, to loop and to stop.
class SingAlongIconBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    QString videoName() const;
    /// The file in the content folder, or else a copy of the one in the book's zip.
    QString fileOf(const QString& name);
    rt::Image::Ptr control(const QString& name) const;

    void setPlaying(bool isPlaying);
    void setLoop(bool isLoop);
    void showPlaying(bool isPlaying);
    void stop();

    std::optional<QTemporaryFile> _copy;
    std::unique_ptr<VideoPlayer> _player;
    bool _showsPause = false;
};

}  // namespace orvel::singAloneIcon
