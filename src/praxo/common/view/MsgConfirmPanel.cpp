/*
 * Ties the two buttons to their choices, and can exchange their x positions; a second exchange
 * restores them.
 */
#include "praxo/common/view/MsgConfirmPanel.h"

namespace praxo {

void MsgConfirmPanel::onCreateComplete() {
    closeOn("btnYes", CHOICE_YES);
    closeOn("btnNo", CHOICE_NO);
}

void MsgConfirmPanel::swapX() {
    const auto yes = getItem("btnYes");
    const auto no = getItem("btnNo");
    const double x = yes->x();
    yes->setX(no->x());
    no->setX(x);
}

}  // namespace praxo
