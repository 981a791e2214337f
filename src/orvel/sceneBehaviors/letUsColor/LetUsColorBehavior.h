#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LetsColorPaletteContainer.h"

namespace orvel::letUsColor {

/// Colouring by numbers. The picture stays as the pupil left it while the page is cached.
class LetUsColorBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnterTransitionDidFinish() override;

private:
    void addPicture(const QString& path);

    std::shared_ptr<LetsColorPaletteContainer> mPaletteContainer;
};

}  // namespace orvel::letUsColor
