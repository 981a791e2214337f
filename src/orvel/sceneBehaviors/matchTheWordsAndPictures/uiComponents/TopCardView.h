#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"

namespace orvel::matchTheWordsAndPictures {

/// A card of either row: it has one side, towards the other row.
using MatchCardView = cardMatching::BaseCardView;

/// A word of the upper row, which can say itself.
class TopCardView : public MatchCardView {
public:
    static constexpr double TEXT_SIZE = 62;
    static constexpr double TOP_Y = -55;
    /// How far beyond its block the point of either row lies.
    static constexpr double POINT_DISTANCE = 30;

    /// Once it has its block. Answers the field, fitted to the word.
    rt::TextField::Ptr setWord(const QString& text, const QString& soundPath);

    bool hasSound() const { return bool(_sound); }
    /// From the start; the page's next sound stops it.
    void play();

private:
    void stop();

    SoundObject::Ptr _sound;
    rt::MovieClip::Ptr _speaker;
};

}  // namespace orvel::matchTheWordsAndPictures
