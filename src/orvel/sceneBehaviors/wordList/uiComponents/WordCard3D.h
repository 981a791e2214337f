#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/TurningSprite.h"
#include "orvel/sceneBehaviors/wordList/uiComponents/WLCardItemView.h"

namespace orvel::wordList {

/// Holds a card in the carousel.
class WordCard3D : public TurningSprite {
public:
    using Ptr = std::shared_ptr<WordCard3D>;

    /// A card hangs on the edge that is farther from the middle.
    struct Pose {
        double pivotX, x, scaleY, turn;
    };
    /// Slots count from the front card, to the left below 0; a moving card is between two.
    static Pose poseAt(double slot);

    explicit WordCard3D(const std::shared_ptr<WLCardItemView>& card);

    WLCardItemView& realCard() const { return *_card; }
    /// The question that it shows.
    int dataIndex() const { return _dataIndex; }
    void updateCard(int index, const QuestionVO::Ptr& question, const CardVO& record);
    void placeAt(double slot);

private:
    std::shared_ptr<WLCardItemView> _card;
    int _dataIndex = 0;
};

}  // namespace orvel::wordList
