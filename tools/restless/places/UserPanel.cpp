/*
 * Leads to the user panel, her code, a feedback with its text typed in, or the network test.
 */
#include "pupil/ways/UserPanel.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

PLACE(user_panel) {
    ways::signInAtOnce(tablet, seed % 3 ? "20150001" : "");
    ways::openUserPanel(pupil);
    // Seed 3 opens this tab without the account 20150001, seed 1 with it.
    if (seed % 2) ways::openTab(pupil, "about");
}

PLACE(user_code) {
    ways::signInAtOnce(tablet);
    ways::openUserPanel(pupil);
    pupil.tap("btnQRCode");
}

PLACE(feedback) {
    ways::signInAtOnce(tablet);
    ways::openUserPanel(pupil);
    ways::openFeedback(pupil);
    pupil.fill("suggestInput", "More books, please");
}

PLACE(network_test) {
    ways::signInAtOnce(tablet);
    // Set before the test opens, so that its first request meets the delay; even seeds get a delay
    // of 0.
    tablet.server.setFault("/crossdomain.xml", school::Fault::delay(seed % 2 ? 5000 : 0));
    ways::openNetworkTest(pupil);
}
