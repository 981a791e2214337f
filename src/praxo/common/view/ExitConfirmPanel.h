#pragma once

#include "praxo/common/view/ChoicePanel.h"
#include "praxo/common/view/ProgressHead.h"

namespace praxo {

/// Shows how far the pupil has come, and asks whether she wants to leave.
class ExitConfirmPanel : public ChoicePanel {
public:
    static inline const QString CHOICE_CONTINUE = "choice_continue";
    static inline const QString CHOICE_EXIT = "choice_exit";

    void onCreateComplete() override;
    void initData(int done, int total, bool isTimedTest);
    void setHead(int avatar) { _progress.setHead(avatar); }

private:
    void placeNumbers(const rt::DisplayObject& head);

    ProgressHead _progress;
    double _totalX = 0;
};

}  // namespace praxo
