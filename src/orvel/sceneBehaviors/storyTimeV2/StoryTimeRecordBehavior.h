#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/uiComponents/PlaybackView.h"
#include "orvel/sceneBehaviors/common/uiComponents/RecordView.h"
#include "orvel/sceneBehaviors/storyTimeV2/StoryTakes.h"
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/TwoCardsView.h"

namespace orvel::storyTimeV2 {

/// A page of a story that the pupil reads aloud, sentence by sentence. Each take is uploaded at
/// once and takes the place of the book's sound in the page's answer.
class StoryTimeRecordBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void onDeactive() override;
    void onReset(const rt::Value& restoreData) override;

private:
    enum class Doing { Nothing, Recording, Uploading, PlayingBack };
    enum Way { Back = -1, Nowhere = 0, On = 1 };

    void initStory();
    void initButtons();
    void initRecordViews();
    void initCards();
    void initLibraryAnswerVO();
    /// Of the page's answer; at first they are the book's own, and what she read on earlier days.
    std::vector<LibraryMP3VO>& soundList(LibraryAnswerVO& answer) const;
    void prepareRecorder();

    RecordSentenceView& card() const { return _cards->centre(); }
    int sentence() const { return _cards->recordIndex(); }
    void enableButtons(bool areEnabled);
    void onMoveButton(Way way);
    void move(Way way);
    void onSlideComplete();
    void leave(Way way);

    void onRecordButton();
    void startTake();
    void stopTake();
    void onTakeFinish(bool isSuccess);
    void upload();
    void onUploadFinish(const rt::Value& result);
    bool updateAnswerVO(const rt::Value& result);
    void restAfterTake();

    void onPlaybackButton();
    void stopPlayback();
    void onPlaybackFinish();
    void afterPlayback(Call action);
    void waitForRecorder() { _recorderLock = rt::TouchLock(mSceneView); }

    plumo::SUContainer::Ptr _panel;
    StoryTimeView::Ptr _story;
    TwoCardsView::Ptr _cards;
    rt::DisplayObject::Ptr _preBtn, _nextBtn, _finishBtn;
    RecordView::Ptr _recordView;
    PlaybackView::Ptr _playbackView;

    StoryTakes _takes;
    Doing _doing = Doing::Nothing;
    /// While the empty card slides in.
    Way _leaving = Nowhere;
    /// The take of this card did not reach the school; leaving the card sends it once more.
    bool _isUnsent = false;
    Call _afterPlayback, _afterSecondUpload;
    rt::TouchLock _recorderLock;
};

}  // namespace orvel::storyTimeV2
