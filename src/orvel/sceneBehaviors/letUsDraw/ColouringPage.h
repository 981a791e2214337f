#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/ColouringBoard.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/PencilContainer.h"

namespace orvel::letUsDraw {

/// A board under the pencil tray. Unlike other pages it keeps its state when it is left, and goes
/// on where it was; only its reset button starts it again.
class ColouringPage : public PageBehavior {
protected:
    const QuestionVO& question() const { return *exercise().questions.at(0); }
    /// The picture "bg" that comes with the stem's; null without one.
    rt::Texture::Ptr stemBackground() const;
    plumo::SUSkeletonMovie::Ptr shine() const;

    /// Adds the reset button, the board and the tray to the module view.
    void setUp(ColouringBoard::Ptr board, const QString& colorNames, const QString& inUseItem);
    /// The page's own part of a restart.
    virtual void onRestart() {}

    /// Ends the page's steps and begins that one.
    void proceed(Bookmark::Step step);
    /// For await().
    std::function<void(rt::Steps::Done)> hidingTray();
    /// The last step. The view is locked meanwhile.
    void playReward(const rt::DisplayObject::Ptr& locked);

    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;

    std::shared_ptr<PencilContainer> _tray;
    rt::DisplayObject::Ptr _resetButton;

private:
    void addTray(const QString& colorNames, const QString& inUseItem);
    void onResetButton();
    void restart();

    ColouringBoard::Ptr _board;
    Bookmark _bookmark;
    bool _hasBegun = false;
    bool _wasLeft = false;
};

}  // namespace orvel::letUsDraw
