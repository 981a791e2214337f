#pragma once

#include "praxo/common/view/ChoicePanel.h"

namespace praxo {

/// A question with yes and no.
class MsgConfirmPanel : public ChoicePanel {
public:
    static inline const QString CHOICE_YES = "choice_yes";
    static inline const QString CHOICE_NO = "choice_no";

    void onCreateComplete() override;
    void initData(const QString& message) { setText("msg", message); }
    /// The two buttons change places.
    void swapX();
};

}  // namespace praxo
