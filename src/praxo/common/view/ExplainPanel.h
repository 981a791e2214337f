#pragma once

#include "learning/exercise/ExerciseData.h"
#include "praxo/common/view/PromptPlayer.h"

namespace praxo {

/// The teacher's explanation of an exercise: a text that scrolls, and perhaps a sound.
class ExplainPanel : public shellui::SUContainer {
public:
    /// Once for each panel.
    void initUI(const learning::Explain& explain, const std::shared_ptr<SoundManager>& sounds);
    void stop();
    void dispose() override;

private:
    void showText(QString text, const QRectF& box);

    std::optional<PromptPlayer> _sound;
};

}  // namespace praxo
