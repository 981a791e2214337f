#pragma once

#include "orvel/sceneBehaviors/rebus/Story.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusView.h"
#include "text/render/GTextFieldRender.h"

namespace orvel::rebus {

/// The finished story. It is read aloud as a chain of sounds, with the pupil's own in the gaps.
class EndScreen : public RebusView {
public:
    struct Work {
        /// The page as a JPEG file.
        QByteArray img;
        std::vector<LibraryMP3VO> mp3;
    };

    /// Bubbles, with a Parcel<Work>.
    static inline const QString FINISH = "EndScreen_Finish";

    /// Once, when it is initialised. The chain starts.
    void setData(const QuestionVO& question, const Answers& answers, const Records& records);
    void stopSound();
    void dispose() override;

protected:
    void onInit() override;

private:
    void addSpeaker();
    void showText(const Story& story);
    /// A long story gets smaller letters and cards, and so more of them to a line.
    void fitText();
    void addCard(const Story::Picture& picture, int afterBlock);
    void applyAnswerSounds(const Records& records);
    SoundObject::Ptr soundNamed(const QString& name) const;

    void playSounds(int from);
    /// `onEnd` is not called after a stop.
    void playEntry(int index, std::function<void()> onEnd = {});
    void onPlaybackFinish();
    void onEntryEnd();
    void onSpeakerClicked();
    void finish();

    std::vector<Story::Sound> _sounds;
    std::vector<LibraryMP3VO> _mp3s;
    SoundView::Ptr _speaker;
    text::GTextFieldRender::Ptr _text;

    std::optional<int> _playingTrack;
    /// Their reports are still to come.
    int _stoppedPlaybacks = 0;
    std::function<void()> _onEntryEnd;
    rt::Lifetime _firstRendering;
};

}  // namespace orvel::rebus
