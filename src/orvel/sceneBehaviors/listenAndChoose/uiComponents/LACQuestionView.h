#pragma once

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/SkeletonsContainerView.h"
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/SoundContainerView.h"
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordsContainerView.h"

namespace orvel::listenAndChoose {

/// One question: its speaker, its pictures, and its words, which slide in after the pictures.
class LACQuestionView : public PageView {
public:
    /// The first question is done and has made room.
    static inline const QString NEXT_QUESTION = "next_question";

    explicit LACQuestionView(QuestionVO::Ptr question, bool isFirstQuestion = true)
        : mQuestionVO(std::move(question)), mIsFirstQuestion(isFirstQuestion) {}

    std::vector<rt::TextField::Ptr> words() const { return mWords->words(); }

    /// With new options, in new orders.
    void reset();
    void stopSound() { mSoundContainer->stop(); }

protected:
    void onInit() override;

private:
    void addOptions();
    void slideWordsIn();
    void moveUp();

    QuestionVO::Ptr mQuestionVO;
    bool mIsFirstQuestion;
    std::shared_ptr<SoundContainerView> mSoundContainer;
    std::shared_ptr<SkeletonsContainerView> mPictures;
    std::shared_ptr<WordsContainerView> mWords;
};

}  // namespace orvel::listenAndChoose
