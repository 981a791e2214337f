#pragma once

#include "praxo/common/LearningBaseApp.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/ScrollArea.h"
#include "praxo/interpretationPrep/TabCardView.h"
#include "runtime/controls/TextRenderer.h"

namespace praxo::interpretationPrep {

/// A panel with a tab for each cell of an exercise: its sound, its question and, below a line, the
/// texts of its components.
class MultiTabView : public shellui::SUContainer {
public:
    /// Once, before anything else.
    void setApp(LearningBaseApp& app);
    void setExerciseCells(const std::vector<learning::ExerciseCell>& cells);
    void showAtIndex(int index);
    void stopSound() { _sound->stop(); }
    void dispose() override;

private:
    void placeTabs();
    void stackTabs(int chosen);
    void showContent(const learning::ExerciseCell& cell);
    /// Answers where the two end; 0 without either.
    double showQuestion(const learning::Question& question);

    LearningBaseApp* _app = nullptr;
    std::vector<TabCardView::Ptr> _tabs;
    int _chosen = -1;
    std::shared_ptr<rt::NativeTextRenderer> _question, _body;
    ScrollArea::Ptr _bodyArea;
    std::optional<PromptPlayer> _sound;
};

}  // namespace praxo::interpretationPrep
