#include "pupil/exercises/Exercises.h"
#include "restless/Place.h"

namespace {

const school::Package& packageFor(scripted::Tablet& tablet, unsigned seed) {
    const QStringList styles = ways::courseStyles();
    const auto& curriculum = tablet.server.school().curriculum;
    return *curriculum.find("IM4_IA_VAIM", styles[seed % styles.size()]).package;
}

}  // namespace

/// While the player loads.
PLACE(run_start) {
    ways::signInAtOnce(tablet);
    ways::startPractice(tablet, packageFor(tablet, seed).id);
}

/// With an answer to lose and the exit panel open, as a pupil or as a guest.
PLACE(run_end) {
    ways::signInAtOnce(tablet, seed % 3 ? "20150001" : "");
    ways::startPractice(tablet, packageFor(tablet, seed).id);
    ways::answerExercise(tablet, ways::Attempt::Right);
    ways::goOn(pupil);
    ways::waitForExercise(pupil);
    pupil.tap("btnBack");
}
