#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "learning/exercise/ExerciseCell.h"
#include "runtime/text/TextField.h"

namespace praxo::interpretationPrep {

/// One tab, whose x is its middle.
class TabCardView : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<TabCardView>;
    /// Bubbles.
    static inline const QString CLICKED = "CLICKED";

    void onCreateComplete() override;

    /// The title is what stands in the first brackets of the question, else the tab's number. It
    /// shrinks to one line.
    void setExerciseCell(const learning::ExerciseCell& cell);
    const learning::ExerciseCell& exerciseCell() const { return _cell; }
    double fontSize() const { return _title->fontSize(); }
    void setFontSize(double size) { _title->setFontSize(size); }
    double titleWidth() const { return _title->textBounds().width(); }
    void setFaceWidth(double width);
    void showNormal() { show(false); }
    void showChosen() { show(true); }

    int index = 0;
    double normalY = 0;

private:
    void show(bool isChosen);

    learning::ExerciseCell _cell;
    rt::TextField::Ptr _title;
};

}  // namespace praxo::interpretationPrep
