#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::aboutYou {

/// The question's speaker and text, as one block in the middle of a board.
class QuestionContainer : public PageView {
public:
    /// Its sound has begun.
    static inline const QString ON_PLAYING_SOUND = "on playing sound";

    /// It takes both views from their parent.
    QuestionContainer(SoundView::Ptr soundView, rt::DisplayObject::Ptr background,
                      QuestionStemVO::Ptr stem);

    void initSize(QSizeF size, bool isSpeakerAbove);
    void stopSound() { _speaker.stop(); }

private:
    void addSpeaker(const SoundObject::Ptr& sound);
    rt::TextField::Ptr addText(QSizeF room);

    SoundView::Ptr mSoundView;
    rt::DisplayObject::Ptr mBgImage;
    QuestionStemVO::Ptr mQuestionStemVo;
    Speaker _speaker;
};

}  // namespace orvel::aboutYou
