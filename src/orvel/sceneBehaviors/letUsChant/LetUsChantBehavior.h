#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/uiComponents/AudioProgressBar.h"
#include "orvel/sceneBehaviors/letUsChant/uiComponents/LyricsView.h"

namespace orvel::letUsChant {

/// A chant whose words light up as they are sung. The pupil plays all of it, with the voice or
/// without, or taps a line to hear that one.
class LetUsChantBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void addTitle(const QString& text);
    void setUpButtons();
    void setUpLyrics(const QStringList& lines);
    void addAudioBar(const QStringList& songs);

    void playOrPause();
    void onPlayingFrame();
    void playLine(int start, int end);
    void rewind();
    void setLoop(bool isLoop);
    void chooseSong(bool hasVoice);
    void showPlaying(bool isPlaying);
    /// Shows one button of a pair.
    void showEither(bool isFirst, const QString& first, const QString& second);

    plumo::SUContainer::Ptr _buttons;
    std::shared_ptr<LyricsView> mLyricsView;
    const AudioProgressBar::Ptr mAudioProgressBar = std::make_shared<AudioProgressBar>();
    SoundObject::Ptr mSoundObject, mBackSoundObject;
    /// The whole song plays; otherwise only the line between these positions does.
    bool mIsPlaying = false;
    int mStartPosition = 0, mEndPosition = 0;
};

}  // namespace orvel::letUsChant
