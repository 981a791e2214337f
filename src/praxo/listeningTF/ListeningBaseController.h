#pragma once

#include "praxo/common/view/PromptPlayer.h"
#include "praxo/listeningTF/ItemContainer.h"
#include "praxo/listeningTF/JudgingController.h"

namespace praxo::listeningTF {

/// A recording, and statements about it. A list that is too long shows its end first, and rolls to
/// its top before the recording begins.
class ListeningBaseController : public JudgingController {
public:
    explicit ListeningBaseController(LearningBaseApp& app);

protected:
    void registerUiBuilder() override { registerItem<ItemContainer>("ItemContainer"); }
    void initSkin() override;
    void releaseSkin() override;

    bool isPlayable() const override { return !exercise().cell(0).components.empty(); }
    void buildExercise() override;
    Views slidingViews() const override { return {_container}; }
    void onArrived() override;
    void stopSounds() override;
    rt::DisplayObject::Ptr answerArea() const override { return _container; }

private:
    std::shared_ptr<ItemContainer> _container;
    std::optional<PromptPlayer> _recording;
    rt::TouchLock _rollUpLock;
    rt::Lifetime _rollUpLife;
};

}  // namespace praxo::listeningTF
