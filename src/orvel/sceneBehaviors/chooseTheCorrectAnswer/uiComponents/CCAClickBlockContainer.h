#pragma once

#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ClickBlockContainer.h"

namespace orvel::chooseTheCorrectAnswer {

/// A box whose gap vanishes; its page shows the answer.
class CCAClickBlockContainer : public clickAndChoose::ClickBlockContainer {
public:
    /// It bubbles, with the answer's text.
    static inline const QString SHOW_ANSWER = "SHOW_ANSWER";

protected:
    void writeAnswer() override {
        setGapText({});
        dispatchEventWith(SHOW_ANSWER, true, answerText());
    }
};

}  // namespace orvel::chooseTheCorrectAnswer
