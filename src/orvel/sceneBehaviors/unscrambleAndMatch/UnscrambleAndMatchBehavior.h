/*
 * Holds the state of a page that goes from spelling stems to matching them with pictures. The
 * containers serve the first stage and _stage the second, and the check button is passed between
 * them.
 */
#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/SentencePictureStage.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/UnscrambleContainer.h"

namespace orvel::unscrambleAndMatch {

/// The pupil spells every stem from its letters, and then links the stems to their pictures.
class UnscrambleAndMatchBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void addContainers(const UMSceneLayoutHelper& rows);
    void addContainer(const QString& text);
    // True while a letter of any container is in the hand.
    bool isHeld() const;
    void unscrambleCheckDoneHandler();
    void onCheckBtnClickedHandler();
    void onShowAnswerBtnClickedHandler();
    void submitFirstSprite();
    void letTryAgain();

    // In the order of the questions, as the index of a container is also its row.
    std::vector<UnscrambleContainer::Ptr> mUnscrambleContainers;
    rt::Sprite::Ptr mUnscrambleSprite;
    plumo::SUSButton::Ptr mCheckBtn, mShowAnswerBtn;
    SentencePictureStage::Ptr _stage;
};

}  // namespace orvel::unscrambleAndMatch
