/*
 * Offers leaving or going on, with one set of buttons and message for timed tests and another for
 * the rest. initData() fills in the progress and then lines the numbers up with the head.
 */
#include "praxo/common/view/ExitConfirmPanel.h"

namespace praxo {

void ExitConfirmPanel::onCreateComplete() {
    _progress = ProgressHead(*this);
    _totalX = getItem("txtTotal")->x();
    closeOn("btnContinue", CHOICE_CONTINUE);
    closeOn("btnContinueForOvina", CHOICE_CONTINUE);
    closeOn("btnExit", CHOICE_EXIT);
    closeOn("btnExitForOvina", CHOICE_EXIT);
}

void ExitConfirmPanel::initData(int done, int total, bool isTimedTest) {
    setShown({"btnContinue", "btnExit", "msg"}, !isTimedTest);
    setShown({"btnContinueForOvina", "btnExitForOvina", "msgForOvina"}, isTimedTest);
    _progress.setProgress(done, total);
    setText("txtFinish", QString::number(done));
    setText("txtTotal", (_progress.head() ? "" : "/") + QString::number(total));
    if (_progress.head()) placeNumbers(*_progress.head());
}

// Needs the head already moved. A head at 100, 60 wide, puts a number 20 wide at 120; the total
// then starts at 140 or at its built place, whichever is further right.
void ExitConfirmPanel::placeNumbers(const rt::DisplayObject& head) {
    const auto done = getItem("txtFinish");
    done->setX(head.x() + (head.width() - done->width()) / 2);
    getItem("txtTotal")->setX(std::max(_totalX, done->x() + done->width()));
}

}  // namespace praxo
