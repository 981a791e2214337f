#pragma once

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/ColouringBoard.h"

namespace orvel::letUsDraw {

/// A picture whose parts are asked for by their sounds, in a random order. Parts that share a sound
/// stand for each other.
class SkBoneContainer : public ColouringBoard {
public:
    static inline const QString DRAW_COMPLETE_EVENT = "draw complete event";

    SkBoneContainer(const QuestionVO& question, plumo::SUSkeletonMovie::Ptr shine,
                    SoundView::Ptr speaker);

protected:
    void onInit() override;
    void restart() override;

private:
    struct Part {
        rt::Armature::Ptr figure;
        PencilDrawCanvas::Ptr canvas;
        QString sound;
    };

    void addPart(const QuestionComponentVO& component);
    const Part& asked() const { return _parts[mShuffleArr[mCurrentIndex]]; }
    void say(const QString& sound, std::function<void()> onEnd = {});
    void silence();
    void ask();
    void judge(const Part& part);
    void reject(const Part& part);
    void bringToLife(const Part& part);
    void askNext();
    void finish();
    void replay(const Part& part);

    plumo::SUSkeletonMovie::Ptr mSkeletionMovie;
    SoundView::Ptr mSoundView;
    std::vector<Part> _parts;
    std::vector<size_t> mShuffleArr;
    size_t mCurrentIndex = 0;
    QString mCurrentSoundToPlay;
    /// The one that sparkles or shakes.
    const Part* _judged = nullptr;
    bool mHasReward = false;
};

}  // namespace orvel::letUsDraw
