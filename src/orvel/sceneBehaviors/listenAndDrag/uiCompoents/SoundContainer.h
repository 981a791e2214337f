#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::listenAndDrag {

/// A speaker that plays its sounds one after another.
class SoundContainer : public PageView {
public:
    explicit SoundContainer(QStringList paths) : _paths(std::move(paths)) {}

    void play() { _speaker.play(); }
    void stop() { _speaker.stop(); }
    /// Also between two sounds.
    bool isPlaying() const { return _speaker.isPlaying(); }

    /// After a tap has started or stopped it.
    std::function<void()> onTap;

protected:
    void onInit() override;

private:
    QStringList _paths;
    Speaker _speaker;
};

}  // namespace orvel::listenAndDrag
