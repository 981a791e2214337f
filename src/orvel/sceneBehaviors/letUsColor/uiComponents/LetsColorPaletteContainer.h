#pragma once

#include "orvel/sceneBehaviors/letUsColor/uiComponents/LCQuestionSkeletonAnimation.h"
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LCTubeSkeletonAnimation.h"
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LetsColorPaletteView.h"
#include "runtime/display/Touch.h"

namespace orvel::letUsColor {

/// The palettes, their tubes and the brush, and the rules of painting. Nothing resets it.
class LetsColorPaletteContainer : public PageView {
public:
    /// One for each palette; to be set before it is initialised.
    std::vector<QuestionVO::Ptr> mQuestions;
    void setQuestionSkeletonPlayer(std::unique_ptr<LCQuestionSkeletonAnimation> picture);

    /// Takes the brush from the table; from then on it follows the finger. Once.
    void onBrushClickHandler();
    bool isFinished() const { return _brushState == Brush::PutAway; }

    void dispose() override;

protected:
    void onInit() override;
    void onStageChanged(bool isOnStage) override;

private:
    enum class Brush { OnTable, InHand, PutAway };

    void addPalettes();
    void makeTubes();
    void followFinger(const rt::Touch& touch);

    void onPaletteClickHandler(const LetsColorPaletteView::Ptr& palette);
    void showTubes();
    void takeTubesOff();
    void onTubeTouchHandler(size_t tube);
    void onArmatureSelected(const QString& areaName);
    void paint();
    void splash();
    void lockFor(int ms, std::function<void()> then);

    std::unique_ptr<LCQuestionSkeletonAnimation> mQSPlayer;
    std::shared_ptr<LetsColorBrush> mBrush;
    LetsColorPaletteView::Ptr mCurrentPaletteView;
    std::array<LCTubeSkeletonAnimation, 2> _tubes;
    LCFailSkeletonAnimation _splash;
    Brush _brushState = Brush::OnTable;
    rt::TouchLock _lock;
    rt::Lifetime _onStage;
};

}  // namespace orvel::letUsColor
