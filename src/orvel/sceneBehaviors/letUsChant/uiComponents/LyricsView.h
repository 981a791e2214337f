#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsChant/textEngine/Lyrics.h"
#include "orvel/sceneBehaviors/letUsChant/uiComponents/CountDownView.h"
#include "runtime/display/Touch.h"

namespace orvel::letUsChant {

/// The words of a chant as one scrolling text that follows the song. Times are ms.
class LyricsView : public PageView {
public:
    std::function<void(int startPosition, int endPosition)> onSentenceClickedCallback;

    /// Once it is initialised. Throws Error for a line that does not parse, and stays as it was.
    void setLyrics(const QStringList& lines);
    void updateTime(int curTime);
    /// The grey lines turn black, until the next word.
    void pause();
    void reset();

    void onCreateComplete() override;

protected:
    void onInit() override;

private:
    void addFiller();
    void measureRows();
    void updateCountDown(int time);
    void onTap(const rt::Touch& touch);
    void centreCurrentLine();
    void setToPosition(double target);

    Lyrics mLyrics;
    Lyrics::Place _current;
    /// What the text shows; nothing while it is unplayed.
    std::optional<Lyrics::Place> _shown;
    /// For each line, the empty row that closes it.
    std::vector<int> _separatorRows;
    int mLineHeightWithLeading = 0;

    std::shared_ptr<plumo::SUFScrollContainer> mScrollContainer;
    std::shared_ptr<plumo::SUFTextFieldTextRenderer> mTextRenderer;
    std::shared_ptr<CountDownView> mCountDownView;
    /// Below the text, so that the last line can rise as far as the first.
    rt::DisplayObject::Ptr _filler;
};

}  // namespace orvel::letUsChant
