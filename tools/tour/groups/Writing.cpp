#include "pupil/exercises/Writing.h"

#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

/// What a pupil finds of her earlier work: a marked answer, a sent one, and gaps that were right.
TOUR(Writing, "writing-") {
    const school::Curriculum& curriculum = tablet.server.school().curriculum;
    ways::signInAtOnce(tablet, "20150006");
    ways::startPractice(tablet, curriculum.find("CLZ_IQ_PTFT", "kids").package->id);
    for (const QString picture : {"writing-marked", "writing-sent"}) {
        ways::waitForExercise(pupil);
        ways::closeKeyboard(pupil);
        pupil.look(picture);
        ways::answerExercise(pupil, ways::Attempt::Right);
        ways::goOn(pupil);
    }
    ways::closeReport(pupil);

    ways::startErrorBank(tablet, curriculum.find("CLZ_IQ_TLG2", "kids").unit->id);
    for (const QString picture : {"writing-essay-again", "writing-cloze-again"}) {
        ways::waitForExercise(pupil);
        pupil.look(picture);
        ways::answerExercise(pupil, ways::Attempt::Right);
        ways::goOn(pupil);
    }
    ways::closeReport(pupil);
}
