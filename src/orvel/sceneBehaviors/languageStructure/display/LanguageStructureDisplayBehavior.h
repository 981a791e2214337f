#pragma once

#include "orvel/sceneBehaviors/languageStructure/LanguageStructureBehavior.h"

namespace orvel::languageStructure {

/// A whole dialogue, whose bubbles fly in whenever the page is shown.
class LanguageStructureDisplayBehavior : public LanguageStructureBehavior {
protected:
    void onReady() override;
    void onEnter() override;
    void onEnterTransitionDidFinish() override;

private:
    std::vector<BubbleVO> initBubbleVOs() const;
    void setBubblesVisible(bool isVisible);
};

}  // namespace orvel::languageStructure
