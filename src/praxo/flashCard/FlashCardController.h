#pragma once

#include "clientlib/shellui/scrolling/SlidePageManager.h"
#include "praxo/common/AllInOneBaseController.h"
#include "praxo/common/view/TapOrHold.h"
#include "praxo/flashCard/CardEffects.h"
#include "praxo/flashCard/CardView.h"

#include <list>

namespace praxo::flashCard {

/// Each exercise is a card, and three views serve them all. She drags a card away once she has
/// heard it. A tap turns it over or, in a skin without "overturn", shows an effect.
class FlashCardController : public AllInOneBaseController {
public:
    using AllInOneBaseController::AllInOneBaseController;

    /// Null until the first card has come up.
    const CardView::Ptr& curtCard() const { return _curtCard; }
    bool mayDrag() const { return _panGesture->slop != NO_DRAG; }
    void recordOpenAnswer() override;

protected:
    void registerUiBuilder() override;
    void initModuleUI() override;
    void releaseModuleUI() override;
    LoadWindows loadWindows() const override { return {1, 1, 2, 2}; }
    void startExercise() override;
    void doExercise(const ExerciseQueueCell::Ptr& cell) override;
    BaseAnswer::Ptr createNewRecord() override;
    void btnNextClickHandler() override;
    void stopSounds() override { clearCurtSound(); }
    void onExitPanelOpening() override {}
    void onExitConfirmed() override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

    /// Whether she has done something with the current card that its record lacks.
    virtual bool owesRecord() const;
    /// The current card stands in the middle, and its sound plays if it has one.
    virtual void onCardArrived() {}
    virtual void btnPlayClickHandler();
    /// The sound has been heard to its end. It begins again while a finger stays on the button.
    virtual void soundComplete(bool isRepeated);
    virtual void cardClickHandler(QPointF point);
    /// In pixels; negative to the left.
    virtual void onPanUpdate(double offset) { _oldOffset += offset; }

    void playSound();
    void clearCurtSound();
    bool isSoundPlaying() const { return bool(_curtSoundObj); }
    bool isMoving() const { return !_moveLocks.empty(); }
    void allowDrag(bool isAllowed);

    CardView::Ptr _curtCard;
    /// Also true for a card that was heard earlier in this run.
    bool _hasTurnOverOnce = false;

private:
    static constexpr int card_count = 3;
    static constexpr double NO_DRAG = std::numeric_limits<double>::max();

    void bindCard(const CardView::Ptr& card);
    void bindDrag(const rt::DisplayObject::Ptr& area);
    void loadResComplete();
    void refreshView();
    void updateCard(const CardView::Ptr& card, int index);
    void onSoundEnd();
    void overTurn();

    void beginMove();
    void onPanBegan();
    void applyDrag();
    void onPanEnded(bool isCancelled);
    void onSlideComplete();
    void btnCompleteHandler();

    std::vector<CardView::Ptr> _cardList;
    std::optional<shellui::SlidePageManager> _cardSlideMgr;
    std::optional<CardEffects> _effects;
    std::shared_ptr<rt::PanGesture> _panGesture;
    std::vector<rt::Gesture::Ptr> _cardTapGestures;
    std::list<TapOrHold> _playButtons;
    SoundObject::Ptr _curtSoundObj;

    double _oldOffset = 0;
    /// One more than the highest index whose sound has ended.
    int _finishedCount = 0;
    bool _needOverturn = false;
    bool _cardEnable = false;
    bool _longPress = false;
    bool _finishExe = false;
    /// She has finished the run once.
    bool _isHandedIn = false;
    rt::TouchLock _turnLock;
    std::vector<rt::TouchLock> _moveLocks;
    rt::Lifetime _soundLife;
    rt::Lifetime _dragLife;
};

}  // namespace praxo::flashCard
