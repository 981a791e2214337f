#pragma once

#include "praxo/interpretation/InterpretationBaseController.h"

namespace praxo::interpretation {

/// One to five spoken questions. Each is heard a set number of times, and answered once, on a track
/// of its own.
class InterpretationOralController : public InterpretationBaseController {
public:
    using InterpretationBaseController::InterpretationBaseController;

protected:
    void initSkin() override;
    bool isPlayable() const override;
    int trackCount() const override { return int(exercise().exerciseCells.size()); }
    void resetUI() override;
    void showState() override;
    void showButtons() override;
    void btnNextClickHandler() override;
    void halt() override;

private:
    enum class Phase { Directions, Waiting, Hearing, Answering, Done };

    rt::DisplayObject::Ptr circle(int index) const;
    void showCircles();
    void showQuestion();
    void roundStart();
    void chooseQuestion(int index);
    void bounceSpeaker();

    void playQuestion();
    void pauseQuestion();
    void onPlayEnd();
    void questionPlayComplete();
    void stopQuestion();

    shellui::SUContainer::Ptr _btnsContainer;
    Phase _phase = Phase::Directions;
    SoundObject::Ptr _curtSound;
    /// Also between two plays.
    bool _isPlaying = false;
    int _replayTiems = 0;
    QPointF _speakerPlace;
    rt::Lifetime _playLife;
};

}  // namespace praxo::interpretation
