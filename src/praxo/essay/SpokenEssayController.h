#pragma once

#include "praxo/essay/EssayTNController.h"
#include "praxo/essay/SoundController.h"
#include "praxo/writing/SoundGroup.h"

namespace praxo::essay {

/// A passage whose sentences are heard as one track, which begins by itself. Where there are
/// several, a button before each plays it alone. The skin has their pattern, "soundController".
class SpokenEssayController : public EssayTNController {
public:
    using EssayTNController::EssayTNController;

protected:
    virtual bool hasSound() const { return true; }

    QString passageOf(const learning::ExerciseCell& cell) const override;
    void initSkin() override;
    void releaseSkin() override;
    void buildExercise() override;
    void releaseExercise() override;
    void stopSounds() override;

    SoundGroup::Ptr _track;

private:
    bool isHeard(const learning::ExerciseCell& cell) const;
    void addButtons();
    void onButton(int sentence);
    void setCurrent(int sentence);

    QStringList _sounds;
    std::vector<SoundController::Ptr> _buttons;
    int _current = -1;  // the sentence that is heard, in the track or alone
    rt::Lifetime _aloneLife;
};

}  // namespace praxo::essay
