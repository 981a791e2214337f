#pragma once

#include "clientlib/sound/SoundObject.h"

namespace orvel {

/// Plays a list of sounds one after another, or one of them. Missing ones are passed over. It stops
/// what it plays when it goes. Positions are ms on one timeline that includes the gaps.
class SoundObjectGroup : public rt::EventDispatcher {
public:
    using Ptr = std::shared_ptr<SoundObjectGroup>;
    using Sounds = std::vector<SoundObject::Ptr>;

    // Neither is sent after a stop or while it loops.
    static inline const QString SOUND_GROUP_END = "SOUND_GROUP_END";
    static inline const QString SOUND_GROUP_SINGLE_SOUND_END = "SOUND_GROUP_SINGLE_SOUND_END";

    explicit SoundObjectGroup(Sounds sounds = {}, double gapTime = 0);
    ~SoundObjectGroup() override;

    const Sounds& soundObjects() const { return _sounds; }
    /// Stops, and measures the length with the present gap.
    void setSoundObjects(Sounds sounds);
    bool hasSound() const;
    /// Seconds before the next sound or the next repeat; a negative one is ignored.
    void setGapTime(double seconds);
    bool isLoop = false;

    void play();
    void playSoundAtIndex(int index);
    /// Inside a gap it begins with the next sound; beyond the end it stays stopped.
    void playSoundAtPosition(double position);
    void stop();
    /// It keeps its index. There is no resuming but by playing again.
    void pause();

    bool isPlaying() const { return _isPlaying; }
    bool isPlayAllMode() const { return _isPlayAllMode; }
    /// During a gap, that of the sound that follows.
    int playingIndex() const { return _index; }
    /// 0 while it does not play.
    double position() const;
    double length() const { return _length; }

    void dispose() override;

protected:
    virtual void onSoundEndHandler();

private:
    void start(int index, bool playsAll, double from = 0);
    void playCurrent(double from = 0);
    void playAfterGap();
    /// The first present one from there on; the number of entries when there is none.
    int presentFrom(int index) const;
    double spanOf(int index) const;
    int count() const { return int(_sounds.size()); }

    Sounds _sounds;
    SoundObject::Ptr _started;
    double _gapTime = 0;
    double _length = 0;
    int _index = 0;
    bool _isPlaying = false;
    bool _isPlayAllMode = false;
    rt::Lifetime _pass;  // of one sound or gap
};

}  // namespace orvel
