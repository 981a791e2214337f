/*
 * Leads the pupil from the lobby into the error bank and on to its history, and names the monsters
 * and tiles to look for there. Entering ends on the button that openHistory taps first, so the two
 * can follow each other directly.
 */
#include "pupil/ways/ErrorBank.h"

#include "pupil/ways/Lists.h"
#include "shell/errorBank/component/ErrorPackItemView.h"

namespace ways {

void forgetAnswers(Tablet& tablet, const QString& account) {
    tablet.server.school().pupil(account)->results.clear();
}

void openErrorBank(Pupil& pupil) {
    pupil.tap("errorbank");
    waitForErrorBank(pupil);
}

void waitForErrorBank(Pupil& pupil) {
    pupil.waitToTouch("btnHistoryErrorBank");
}

Thing monster(int slot) {
    return "monster" + QString::number(slot);
}

void openHistory(Pupil& pupil) {
    const Thing back = "historyErrorbankList/btnBack";
    pupil.tap("btnHistoryErrorBank");
    // On a first visit the help may keep the back button from being touched, so either sign ends
    // this wait.
    pupil.waitUntil("the history stands",
                    [&] { return pupil.canTouch(back) || pupil.sees("btnOK"); });
    if (pupil.sees("btnOK")) {
        pupil.look("errorbank-history-help");
        pupil.tap("btnOK");
    }
    pupil.waitToTouch(back);
}

Thing historyTile(const QString& unitName) {
    return onScreen(Thing::of<ErrorPackItemView>())
        .where(unitName, [unitName](const rt::DisplayObject& tile) {
            // The cast relies on Thing::of selecting ErrorPackItemView objects.
            return static_cast<const ErrorPackItemView&>(tile).unitName == unitName;
        });
}

}  // namespace ways
