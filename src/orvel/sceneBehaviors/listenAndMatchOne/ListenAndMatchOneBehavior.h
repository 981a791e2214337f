#pragma once

#include "orvel/sceneBehaviors/cardMatching/ThreeColumnBehavior.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::listenAndMatchOne {

/// The speaker tells which three pictures belong together: the components of one question.
class ListenAndMatchOneBehavior : public cardMatching::ThreeColumnBehavior {
public:
    ListenAndMatchOneBehavior();

private:
    Grid gridFor(size_t rows) const override;
    size_t initCards() override;
    void addSpeaker();
    void addRow(int index, const QuestionVO& question) override;
    void initAnswerCards() override;

    Speaker _speaker;
};

}  // namespace orvel::listenAndMatchOne
