#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/uiComponents/RecordPanel.h"
#include "orvel/sceneBehaviors/wordList/uiComponents/CardSlideManagerView.h"
#include "orvel/sceneBehaviors/wordList/uiComponents/RecordTextView.h"
#include "orvel/views/PageIndicatorView.h"

namespace orvel::wordList {

/// The words of a book, card by card: the pupil hears the word, says it and is told how it was, and
/// the same with its sentence. Only the words count for the score.
class WordListBehavior : public PageBehavior {
public:
    /// For whoever lays the cards out: the edges of the front card and the pivots beside it.
    void addTestLines();

protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void onReset(const rt::Value& restoreData) override;

private:
    const QuestionVO& question() const;
    /// The word or the sentence.
    const QuestionContentVO& toBeSaid() const;
    bool hasSentenceToCome() const;
    bool isLastCard() const;

    void addCarousel();
    void addPageIndicator();
    void addRecordPanel();
    void findItems();

    void startRecord();
    void showRecordText();
    void playExample(bool recordsAfterwards);
    void beginTake();
    void onRecordFinish(bool isSuccess);
    void onResult(const rt::Value& result);
    void showVerdict(bool hasFailed);
    void showGoOn(bool hasPlayback);

    void onNext(bool isFinish);
    void doNext();
    void putRecordingAway();
    void finish();

    bool mRecordWord = true;
    /// Nothing is recorded, and every take is wrong.
    bool _isTestMode = false;

    std::shared_ptr<CardSlideManagerView> _cards;
    PageIndicatorView::Ptr _pageIndicator;
    std::shared_ptr<RecordPanel> _panel;
    std::shared_ptr<RecordTextView> _recordText;
    rt::DisplayObject::Ptr _mask;
    rt::MovieClip::Ptr _feedback;
    rt::TouchLock _moveLock;
};

}  // namespace orvel::wordList
