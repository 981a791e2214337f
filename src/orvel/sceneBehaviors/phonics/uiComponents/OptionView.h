#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"
#include "orvel/sceneBehaviors/phonics/uiComponents/Item.h"
#include "orvel/sceneBehaviors/phonics/uiComponents/WordView.h"

namespace orvel::phonics {

/// A card: a picture, and a plate with its word and a horn. The first of its sounds is the word,
/// the others are the word's parts.
class OptionView : public Item {
public:
    using Ptr = std::shared_ptr<OptionView>;

    enum State { STATE_DEFAULT, STATE_WITHOUT_QUESTION, STATE_WITHOUT_QUESTION_AND_IMG };
    static QSizeF plateOf(State state);

    // To be set before init().
    QuestionComponentVO::Ptr componentVO;
    State uiState = STATE_DEFAULT;
    int fontSize = 35;

    /// The picture plays on.
    void stopSound() override;
    void dispose() override;

protected:
    void onInit() override;
    void onHornStarted() override;
    void onHornStopped() override;

private:
    void initWordView();
    void initImage(const QString& path);
    void onPlayLetterSoundHandler(int part);
    void stopPart();

    rt::DisplayObject::Ptr _plate;
    std::shared_ptr<WordView> _word;
    SkeletonView::Ptr _picture;
    QStringList _soundPaths;
    OneAtATime _partSound;
};

}  // namespace orvel::phonics
