#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/DrawScreen.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/EndScreen.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/QuestionScreen.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RecordScreen.h"
#include "orvel/views/PageIndicatorView.h"

namespace orvel::rebus {

/// The story maker. Every question but the last is a gap, which the pupil fills by choosing, typing
/// or drawing and then reads aloud. The last is the story, whose picture goes to the school.
class RebusBehavior : public PageBehavior {
public:
    /// For the host's description of a device whose album is known to fail.
    static bool hidesAlbumOn(const rt::Value& deviceInfo);

protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void onReset(const rt::Value& restoreData) override;

private:
    int gapCount() const { return int(exercise().questions.size()) - 1; }
    const QuestionVO::Ptr& question() const { return exercise().questions[mCurrentIndex]; }

    void listenToViews();
    void addPageIndicator();
    void addRecordScreen();
    void showQuestion();

    void onMorePicture();
    void addDrawScreen();
    void onDrawComplete(const QImage& drawing);
    void showDrawScreen(bool isShown);
    void onNextStep(const std::optional<Answer>& answer);
    void onRecordComplete(const std::optional<LibraryMP3VO>& record);
    void nextQuestion();
    void addEndScreen();

    void onFinish(const EndScreen::Work& work);
    void upload(const EndScreen::Work& work, const std::shared_ptr<LibraryAnswerVO>& answer);
    void finish();

    void showAlert(const QString& message);
    void showCloseButton(bool isShown);

    int mCurrentIndex = 0;
    Answers mAnswerDictionary;
    Records mRecords;
    bool isHideAlbum = false;

    std::shared_ptr<QuestionScreen> _questionScreen;
    PageIndicatorView::Ptr _pageIndicator;
    std::shared_ptr<DrawScreen> _drawScreen;
    std::shared_ptr<RecordScreen> _recordScreen;
    std::shared_ptr<EndScreen> _endScreen;
};

}  // namespace orvel::rebus
