#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"

namespace orvel::common {

/// The stem of a question: speaker, picture and text in one strip, which centres itself on the
/// page. What the stem lacks, or what is not loaded, is left out. Its sound takes the page's
/// oneSound().
class QuestionView : public PageView {
public:
    using Ptr = std::shared_ptr<QuestionView>;

    /// A tap has started the sound; it has ended or a tap has stopped it.
    static inline const QString SOUND_START = "QUESTION_VIEW_SOUND_START";
    static inline const QString SOUND_COMPLETE = "QUESTION_VIEW_SOUND_COMPLETE";
    /// The same for the picture. A tap while it plays only starts it anew.
    static inline const QString ANIMATION_START = "QUESTION_VIEW_ANIMATION_START";
    static inline const QString ANIMATION_COMPLETE = "QUESTION_VIEW_ANIMATION_COMPLETE";

    explicit QuestionView(QuestionStemVO::Ptr stem) : mStem(std::move(stem)) {}

    /// The speaker's frame at rest; set it before init().
    int soundViewStopIndex = 0;

    bool hasText() const { return mTextField != nullptr; }
    bool hasImage() const { return mImage != nullptr; }
    bool hasSound() const { return mSoundView != nullptr; }
    SoundObject::Ptr soundObject() const { return mStem ? soundOf(mStem->soundPath) : nullptr; }
    bool isSoundPlaying() const { return mSpeaker.isPlaying(); }

    // None of these sends an event, but a sound that plays to its end does.
    void playSound() { mSpeaker.play(); }
    void stopSound() { mSpeaker.stop(); }
    void stopImage();
    void stopAll();

protected:
    static constexpr double GAP = 20;
    /// Of a picture with a speaker to its left.
    static constexpr double IMAGE_X = 165;

    void onInit() override;
    // Each makes its part; onInit() adds it and listens to it.
    virtual void initText(const QString& text);
    virtual void initImage(const QString& path);
    virtual void initSound();
    virtual void layout();
    virtual void layoutText();
    virtual void layoutImage();
    virtual void layoutSound();
    virtual void onImageTouchHandler();
    virtual void onAnimationCompleteHandler();
    /// After the tap has started or stopped the sound.
    virtual void onSoundClickedHandler();
    virtual void onSoundCompleteHandler();

    /// Fits the text into the strip from x on, and cuts its box to what it takes.
    void fitTextFrom(double x);
    void centreVertically(rt::DisplayObject& part) const;

    double mBaseWidth = 750;
    double mBaseHeight = 200;
    double mBaseY = 165;
    quint32 mTextColor = 0;
    int mTextSize = 45;
    double mImageSize = 200;

    QuestionStemVO::Ptr mStem;
    rt::TextField::Ptr mTextField;
    SkeletonView::Ptr mImage;
    SoundView::Ptr mSoundView;
    Speaker mSpeaker;

private:
    void addImage();
    void addSpeaker();

    bool _isImagePlaying = false;
};

}  // namespace orvel::common
