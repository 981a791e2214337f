/*
 * Sets a player bar over the track of a spoken passage. The bar is made after the base class has
 * its skin and dropped before that skin goes.
 */
#pragma once

#include "praxo/essay/SpokenEssayController.h"
#include "praxo/writing/PlayerBar.h"

namespace praxo::essay {

/// A spoken passage under a player bar.
class EssayTSoundController : public SpokenEssayController {
public:
    explicit EssayTSoundController(LearningBaseApp& app)
        : SpokenEssayController(app, {{95, 199, 850, 463}, {88, 197, 843, 468}, 790, {7, 10}}) {}

protected:
    void initSkin() override {
        SpokenEssayController::initSkin();
        _bar.emplace(*moduleSkin(), "thumb", _track);
    }
    void releaseSkin() override {
        _bar.reset();
        SpokenEssayController::releaseSkin();
    }
    void buildExercise() override {
        SpokenEssayController::buildExercise();
        // One bar serves all exercises of the skin, so each new exercise has to rewind it.
        _bar->rewind(SLIDER_STEP);
    }

private:
    static constexpr double SLIDER_STEP = 2;

    std::optional<PlayerBar> _bar;
};

}  // namespace praxo::essay
