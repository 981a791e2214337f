#pragma once

#include "orvel/sceneBehaviors/cardMatching/CardMatchBehavior.h"
#include "orvel/sceneBehaviors/matchTheWordsAndPictures/uiComponents/BottomCardView.h"

namespace orvel::matchTheWordsAndPictures {

/// What a question gives; whatever it lacks is empty.
struct MatchTheWordsAndPicturesVO {
    explicit MatchTheWordsAndPicturesVO(const QuestionVO& question);
    /// It has both a word and a picture.
    bool isExist() const { return !text.isEmpty() && !imagePath.isEmpty(); }

    QString text, questionSoundPath, imagePath, soundPath;
};

/// Words above, pictures below. One row may have a card to spare.
class MatchTheWordsAndPicturesBehaviors : public cardMatching::CardMatchBehavior {
public:
    MatchTheWordsAndPicturesBehaviors();

private:
    using Record = MatchTheWordsAndPicturesVO;

    size_t initCards() override;
    rt::TextField::Ptr addWord(int index, const Record& record);
    void addPicture(int index, const Record& record);
    rt::TextField::Ptr addPanel(int position, const Record& record);
    size_t shorterRow() const { return std::min(mTopCards.size(), mBottomCards.size()); }

    void dealCards() override;
    void initAnswerCards() override;
    void onCardClickedHandler(MatchCardView& card) override;
    /// Silences the others; answers whether this card speaks.
    bool sayWordOf(MatchCardView& card);

    std::vector<std::shared_ptr<TopCardView>> mTopCards;
    std::vector<std::shared_ptr<BottomCardView>> mBottomCards;
};

}  // namespace orvel::matchTheWordsAndPictures
