/*
 * Fills in the login; only seeds such as 1, 5 and 9 also send it, so 20150001 is not sent.
 */
#include "pupil/ways/SigningIn.h"

#include "restless/Place.h"

PLACE(login) {
    ways::openApp(tablet);
    ways::openLogin(pupil);
    ways::fillLogin(pupil, seed % 2 ? "13800000004" : "20150001");
    if (seed % 4 == 1) pupil.tap("btnLogin");
}
