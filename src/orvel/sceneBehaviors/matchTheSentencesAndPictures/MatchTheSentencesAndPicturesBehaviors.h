#pragma once

#include "orvel/sceneBehaviors/cardMatching/ThreeColumnBehavior.h"

namespace orvel::matchTheSentencesAndPictures {

/// A picture, the first half of its sentence, and the second. A bar in the stem parts the halves.
class MatchTheSentencesAndPicturesBehaviors : public cardMatching::ThreeColumnBehavior {
public:
    MatchTheSentencesAndPicturesBehaviors()
        : ThreeColumnBehavior(
              {.container = "cardsCtn", .normalLineColor = cardMatching::LineView::BLUE}) {}

private:
    Grid gridFor(size_t rows) const override;
    void addRow(int index, const QuestionVO& question) override;
    void addSentence(rt::Sprite& band, const QString& sentence);
    size_t initCards() override;
    void initAnswerCards() override;

    std::vector<rt::TextField::Ptr> _halves, _sentences;
};

}  // namespace orvel::matchTheSentencesAndPictures
