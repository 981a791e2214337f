#pragma once

#include "clientlib/sound/SoundManager.h"

namespace praxo {

/// Plays sounds one after another as one track, with a position on a scale. It plays copies of the
/// manager's sounds, and pauses while the app is in the background.
class SoundGroup : public rt::EventDispatcher {
public:
    using Ptr = std::shared_ptr<SoundGroup>;

    /// Each time one of its sounds begins.
    static inline const QString GROUP_PLAY = "group_play";
    static inline const QString GROUP_STOP = "group_stop";
    /// Ten times a second. At the end "stop", "update" and "group_complete" follow each other.
    static inline const QString UPDATE = "update";
    static inline const QString STOP = "stop";
    static inline const QString GROUP_COMPLETE = "group_complete";

    explicit SoundGroup(std::shared_ptr<SoundManager> sndManager, const QStringList& sndURLs = {},
                        const QString& group = VantuAssetManager::GROUP_DEFAULT);
    ~SoundGroup() override { dropSounds(); }

    /// In place of the former ones. Names without a sound are left out.
    void setSounds(const QStringList& sndURLs,
                   const QString& group = VantuAssetManager::GROUP_DEFAULT);
    /// From the position; from the beginning when that is at the end. Nothing without sounds.
    void play();
    /// From the beginning.
    void playByWo() { start(0, 0); }
    /// The position stays.
    void stop(bool needCallBack = true);
    void destroy() { setSounds({}); }

    bool isPlaying() const { return _isPlaying; }
    /// Of the sound that plays or played last; -1 before the first.
    int currentIndex() const { return _currentIndex; }
    /// In milliseconds.
    double length() const { return _ends.empty() ? 0 : _ends.back(); }
    double currentPosition() const { return _currentPosition; }
    /// A group that plays goes on from there; at the end it stops.
    void setCurrentPosition(double position);

    double minPosition = 0;
    double maxPosition = 100;
    /// From the next start on.
    double volum = 1;

private:
    double share() const { return (_currentPosition - minPosition) / (maxPosition - minPosition); }
    bool isAtEnd() const;
    double beginningOf(int index) const { return index > 0 ? _ends[index - 1] : 0; }
    void start(int index, double offset);
    void halt();
    void readPosition();
    void moveTo(double time);
    void onSoundEnd();
    void dropSounds();

    std::shared_ptr<SoundManager> _soundManager;
    std::vector<SoundObject::Ptr> _sounds;
    std::vector<double> _ends;  // of each sound, in the track
    int _currentIndex = -1;
    double _currentPosition = 0;
    bool _isPlaying = false;
    bool _playsOnReturn = false;
    rt::Lifetime _playLife, _life;
};

}  // namespace praxo
