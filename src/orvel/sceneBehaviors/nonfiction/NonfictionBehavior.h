#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/nonfiction/NonfictionText.h"
#include "orvel/sceneBehaviors/nonfiction/uiComponents/BubbleItemView.h"
#include "text/render/GTextFieldRender.h"

namespace orvel::nonfiction {

/// A picture to find things out from. A touched sentence is read aloud, and the hotspots open into
/// bubbles. It counts as finished once it has been opened.
class NonfictionBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    static constexpr int NONE = -1;

    int calFontSize(const QString& text) const;
    void addText(const QString& html);
    void layOutText();
    void initBubbles(const QuestionVO& question);
    void initSounds(const QuestionStemVO& stem);
    void addPicture(const QString& path);
    void addHomeButton();

    /// The first character of each sentence.
    std::vector<int> getIndexArr() const;
    void onQuestionTextTouchHandler(const rt::Touch& touch);
    void setQuestionColorAndPlaySound(int sentence);
    void markSentence(int sentence);
    void stopQuestionSound();

    void onBubbleItemsTouchHandler(const BubbleItemView::Ptr& bubble, const rt::Touch& touch);
    void onOpenBubbleTouched(BubbleItemView& bubble, BubbleItemView::Part part);
    void closeBubbles();

    text::BlockManager::Ptr mBlockManager;
    text::GTextFieldRender::Ptr mQuestionTextRender;
    std::vector<int> mIndexArr;
    /// The red sentence.
    int mCurrentIndex = NONE;
    const std::shared_ptr<NonfictionSoundGroup> mSoundGroup =
        std::make_shared<NonfictionSoundGroup>();
    std::vector<BubbleItemView::Ptr> mBubbleItems;
    BubbleItemView::Ptr mCurrentbubbleItem;
};

}  // namespace orvel::nonfiction
