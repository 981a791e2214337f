/*
 * Signs in and opens the error bank, or its history beyond that, in variants that follow from the
 * seed.
 */
#include "pupil/ways/ErrorBank.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

PLACE(error_bank) {
    // Has to come before signing in. Seed 5 forgets and also delays x.zip below; seed 10 only
    // forgets.
    if (seed % 5 == 0) ways::forgetAnswers(tablet, ways::OFTEN_WRONG);
    ways::signInAtOnce(tablet, ways::OFTEN_WRONG);
    ways::openErrorBank(pupil);
    if (seed % 2) tablet.server.setFault("x.zip", school::Fault::delay(3000));
}

PLACE(error_history) {
    if (seed % 5 == 0) ways::forgetAnswers(tablet, ways::OFTEN_WRONG);
    ways::signInAtOnce(tablet, ways::OFTEN_WRONG);
    ways::openErrorBank(pupil);
    ways::openHistory(pupil);
    if (seed % 2) tablet.server.setFault("x.zip", school::Fault::delay(3000));
}
