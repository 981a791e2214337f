#pragma once

#include "clientlib/sound/SoundObject.h"
#include "runtime/skeleton/Armature.h"

#include <optional>

namespace orvel::storyTimeV2 {

/// One movement of a story with the sound that is spoken during it. The player advances it.
class STSkeletonAnimaPlayTask {
public:
    using Call = std::function<void()>;
    static inline const QString DIALOG_END_SUFFIX = "_end";

    /// `stopEffect` is called before the sound starts.
    STSkeletonAnimaPlayTask(rt::Armature& armature, QString name, int index, bool isDialog,
                            SoundObject::Ptr sound = nullptr, Call stopEffect = {});

    const QString& animationName() const { return _name; }
    int animationIndex() const { return _index; }
    bool isDialogAnimation() const { return _isDialog; }
    bool isPlaying() const { return _isPlaying; }

    /// The end of the movement cuts the sound.
    void play(Call onComplete);
    void pause();
    void resume();
    void stop();
    /// A sentence comes to rest on its own pose.
    void dialogAnimationStop();
    void advanceTime(double seconds);

private:
    rt::Armature& _armature;
    QString _name;
    int _index;
    bool _isDialog;
    SoundObject::Ptr _sound;
    Call _stopEffect;
    bool _isPlaying = false;
    /// While it plays or is paused.
    std::optional<rt::Lifetime> _run;
};

}  // namespace orvel::storyTimeV2
