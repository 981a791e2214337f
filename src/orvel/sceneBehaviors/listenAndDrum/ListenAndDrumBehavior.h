#pragma once

#include "orvel/sceneBehaviors/listenAndCount/SyllablePage.h"

namespace orvel::listenAndDrum {

/// The pupil beats a drum once for each syllable. A pause ends her try.
class ListenAndDrumBehavior : public listenAndCount::SyllablePage {
protected:
    void initCounting(const QuestionVO& question) override;
    QStringList syllableSoundsOf(const QuestionVO& question) const override;
    void onReset(const rt::Value& restoreData) override;

private:
    void getReady();
    void onTouchAreaTouchedHandler();
    void soundBeat();
    void playHit();
    /// Hides the other one; null hides both.
    void showDrum(const plumo::SUSkeletonMovie::Ptr& shown);

    void showCorrect();
    void showAnswer();

    plumo::SUSkeletonMovie::Ptr mLeftDrum, mRightDrum;
    rt::DisplayObject::Ptr mTouchArea;
    /// For beats beyond the last syllable.
    SoundObject::Ptr mHitSound;
    int _syllables = 0;
    int _beats = 0;
    bool _isJudged = false;
};

}  // namespace orvel::listenAndDrum
