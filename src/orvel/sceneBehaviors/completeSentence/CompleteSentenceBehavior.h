#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel::completeSentence {

/// Numbered sentences with covered answers. The pupil completes them aloud, and a button shows
/// what is right.
class CompleteSentenceBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    rt::Sprite::Ptr makeList(bool isQuestion);
    void onToggle();
    void show(const rt::Sprite::Ptr& list);

    rt::Sprite::Ptr _questions, _answers;
    std::shared_ptr<plumo::SUFScrollContainer> _scroller;
    std::shared_ptr<plumo::SUFCheck> _toggle;
};

}  // namespace orvel::completeSentence
