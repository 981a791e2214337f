#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/Count2CheckContainer.h"
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/Count2MainView.h"

namespace orvel::letUsCount2 {

/// Groups of things are counted in one picture, and the number of each is chosen on its card.
class LetUsCount2Behavior : public PageBehavior {
public:
    /// The 2 of "mc-2-bee"; 0 for a name that has no group.
    static int getIndexByArmatureName(const QString& name);

protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void count(int group);
    void finish();

    std::shared_ptr<Count2CheckContainer> mCount2CheckContainer;
    std::shared_ptr<Count2MainView> mCount2MainView;
};

}  // namespace orvel::letUsCount2
