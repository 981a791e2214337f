#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/segmentTheWord/WordBoard.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/ToggleButton.h"

namespace orvel::segmentTheWord {

/// The pupil hears a word and builds it from its sounds or, in a second question, from its letters.
class SegmentTheWordBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    /// The stem's two sounds.
    enum StemSound { BEFORE_ANSWER, WITH_ANSWER };

    const QuestionVO& question() const;
    void addBoard();
    void addButtons();
    void loadSpeaker(StemSound which);
    void updateSubmit();
    void onSoundClickedHandler();
    void onSubmitHandler();
    void showUnCorrect(const std::vector<LetterGroup*>& wrong);
    void disableHelp();
    void onShowAnswerHandler();
    void onCorrectSoundComplete();
    void onShowTipHandler();
    void onSwitchMode();

    std::shared_ptr<WordBoard> _board;
    plumo::SUSButton::Ptr _submitButton, _showAnswerButton;
    rt::DisplayObject::Ptr _hintButton;
    std::shared_ptr<ToggleButton> _toggle;
    SoundView::Ptr _soundView;
    Speaker _speaker;
};

}  // namespace orvel::segmentTheWord
