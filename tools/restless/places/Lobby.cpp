/*
 * Begins at the start, in the opened app, or with a login for one of five accounts just sent off.
 */
#include "pupil/ways/SigningIn.h"
#include "restless/Place.h"

PLACE(start) {
    tablet.start();
}

PLACE(lobby_guest) {
    ways::openApp(tablet);
}

PLACE(lobby_pupil) {
    const QStringList accounts{"20150001", "20150005", "20150007", "20150003", "20150008"};
    ways::openApp(tablet);
    ways::openLogin(pupil);
    ways::fillLogin(pupil, accounts[seed % accounts.size()]);
    // Nothing waits for the outcome, so she may fidget while the login is under way.
    pupil.tap("btnLogin");
}
