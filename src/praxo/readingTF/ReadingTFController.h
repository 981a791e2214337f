/*
 * Fits the judging of statements to a reading exercise: it names the two boards, links the panel's
 * slide to the passage, and fills both.
 */
#pragma once

#include "praxo/listeningTF/JudgingController.h"

namespace praxo::readingTF {

/// A passage, and statements about it.
class ReadingTFController : public listeningTF::JudgingController {
public:
    explicit ReadingTFController(LearningBaseApp& app);

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    bool isPlayable() const override;
    void buildExercise() override;
};

}  // namespace praxo::readingTF
