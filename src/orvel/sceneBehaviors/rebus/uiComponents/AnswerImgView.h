#pragma once

#include "orvel/sceneBehaviors/rebus/Story.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/CaptionedPicture.h"

namespace orvel::rebus {

/// A card that stands for a word in the finished story.
class AnswerImgView : public CaptionedPicture {
public:
    /// Its data is the sound index.
    static inline const QString PLAY_SND = "PLAY_SND";

    /// It stays blank for anything but an option or a drawing.
    void setData(const Answer& answer, int soundIndex);
    void playSound() { dispatchEventWith(PLAY_SND, false, _soundIndex); }

private:
    void showOption(const QuestionComponentVO::Ptr& option);
    void showDrawing(const QImage& drawing);

    int _soundIndex = 0;
};

}  // namespace orvel::rebus
