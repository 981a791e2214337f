#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/wordList/CardVO.h"
#include "runtime/display/Touch.h"

namespace orvel::wordList {

/// A word with its picture and perhaps a sentence. Where a function takes `isWord`, false means the
/// sentence.
class WLCardItemView : public PageView {
public:
    void updateCard(const QuestionVO::Ptr& question, const CardVO& record);
    void setCardTextColor(bool isWord, quint32 color);

    /// The picture of a card that the pupil has reached has its colours.
    void setCurtOrWithCompleted() { setReached(true); }
    void setWithoutCompleted() { setReached(false); }
    bool canMoveByClick() const { return _isReached; }

    /// A missing sound has ended at once; one that is stopped never does.
    void playSound(bool isWord, std::function<void()> onEnd = {});
    /// What was tapped speaks.
    void playItem(const rt::Touch& touch);
    void stopSound();
    /// Also the picture, and the texts are at rest.
    void stopAll();
    /// Turns its holder over once.
    void playReversal();

    void dispose() override;

protected:
    void onInit() override;

private:
    struct Line {
        rt::TextField::Ptr field;
        SoundObject::Ptr sound;
    };

    Line& line(bool isWord) { return isWord ? _word : _sentence; }
    void show(Line& line, const QuestionContentVO* content, quint32 color);
    void showPicture(const QString& path);
    void setReached(bool isReached);
    void scaleText(const Line& line, double scale, std::function<void()> then = {});

    Line _word, _sentence;
    plumo::SUSkeletonMovie::Ptr _picture;
    bool _isReached = false;
    /// Of the sound that plays or is about to.
    rt::Lifetime _speaking;
};

}  // namespace orvel::wordList
