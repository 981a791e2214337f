/*
 * Declares the cloze controller on top of the checked exercise, which decides when the hooks below
 * run. The area lives as long as the module skin, while blocks, passage and gaps are replaced with
 * each exercise. The glide lock is separate from the base class's feedback lock, so either can be
 * released without the other.
 */
#pragma once

#include "praxo/cloze2/ClozeAnswerContainer.h"
#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/ScrollArea.h"

namespace praxo::cloze2 {

/// A passage with a list of options in each gap.
class ClozeBaseController2 : public CheckedExerciseController {
public:
    static constexpr double CONTAINER_WIDTH = 830;

    explicit ClozeBaseController2(LearningBaseApp& app);

    /// In the order of the passage.
    const std::vector<ClozeAnswerContainer::Ptr>& gaps() const { return _gaps; }

protected:
    void initSkin() override;
    // The skin holds the area as a child, so here just the pointer is dropped.
    void releaseSkin() override { _area = nullptr; }
    void buildExercise() override;
    void releaseExercise() override;
    void stopSounds() override;

    bool isRight() override;
    void showVerdict(Verdict verdict) override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    ClozeResources resources() const;
    void addGaps();
    void recoverRightGaps();
    void updateCompletion();
    void showList(const ClozeAnswerContainer& gap);
    void glideTo(double position);

    ScrollArea::Ptr _area;
    text::BlockManager::Ptr _blocks;
    text::GTextFieldRender::Ptr _passage;
    std::vector<ClozeAnswerContainer::Ptr> _gaps;
    rt::TouchLock _glideLock;
};

}  // namespace praxo::cloze2
