/*
 * Shows moments of the speaking exercises that an ordinary right answer passes by, such as help,
 * silence, the exchange of roles, sending and a marked result. Each of these scenes starts its own
 * practice and leaves it through the exit panel and the report, so the next one finds no practice
 * open. Delays on the server stretch states that would otherwise be over too soon for a picture.
 */
#include "pupil/exercises/types/Speaking.h"

#include "tour/Tour.h"

namespace {

/// What the speaking exercises show beside their usual course, in one style.
class SpeakingWalk {
public:
    SpeakingWalk(scripted::Tablet& tablet, const QString& style)
        : _tablet(tablet), _pupil(tablet.pupil), _style(style) {}

    void keepSilent() {
        start("RA_IQA_SRA");
        _pupil.tap("help");
        look("help");
        _pupil.tap("quit");
        // The delay must be set before the pupil speaks, so that the wait for the assessment can
        // be seen. The silent recording then leads to the too-soft message.
        _tablet.server.setFault("/process_audio", school::Fault::delay(3000).once());
        ways::speakInto(_pupil, "");
        lookAt("waitCycle", "assessing");
        lookAt("fail_soft", "too-soft");
        leave();
    }

    void changeRoles() {
        start("RA_IQA_DRA");
        while (!_pupil.sees("btnExchange")) {
            ways::speakInto(_pupil, ways::waitForHerLine(_pupil));
            // After a line, either the exchange button comes or the microphone is ready for the
            // next line. Waiting for the microphone alone would never end after the last line.
            _pupil.waitUntil("the dialogue goes on", [this] {
                return _pupil.sees("btnExchange") || _pupil.canTouch("speaker/btnRecord");
            });
        }
        look("exchange");
        leave();
    }

    void pageOn() {
        start("FC_APQT_VFC2");
        ways::answerExercise(_tablet, ways::Attempt::Right);
        _pupil.tap("btnNext");
        _pupil.waitToTouch("speaker/btnRecord");
        look("second-card");
        leave();
    }

    void send() {
        start("RAR_IQ_PFR2", true);
        ways::speakInto(_pupil, "I like it.");
        _pupil.wait(2000);
        _pupil.tap("btnFinish");
        // Set only now, just before the submit, so that the one delayed upload is the one in the
        // picture.
        _tablet.server.setFault("/ugc/upload", school::Fault::delay(3000).once());
        _pupil.tap("btnSubmit");
        lookAt("uploadProgress", "sending");
        lookAt("success", "sent");
        leave();
    }

    void seeMarked() {
        const int id = place("RAR_IQ_SECT").exercise->id;
        // The mark has to be on the server before the practice starts, so that the exercise opens
        // as a marked one.
        _tablet.server.school().pupil("20150001")->results[id].subjectiveStatus =
            school::Result::Marked;
        start("RAR_IQ_SECT", true);
        look("marked");
        leave();
    }

private:
    school::Place place(const QString& module) const {
        return _tablet.server.school().curriculum.find(module, _style);
    }
    // Starts a practice with a part of the package: every exercise of the module, or with isAlone
    // just the one that the curriculum found. That one is recognised by its address, which works
    // because the loop goes through the package itself by reference.
    void start(const QString& module, bool isAlone = false) {
        const school::Place found = place(module);
        std::vector<int> ids;
        for (const school::Exercise& exercise : found.package->exercises)
            if (isAlone ? &exercise == found.exercise : exercise.module() == module)
                ids.push_back(exercise.id);
        ways::startPractice(_tablet, found.package->id, ids);
        ways::waitForExercise(_pupil);
    }
    void look(const QString& moment) { _pupil.look("speaking-" + _style + "-" + moment); }
    void lookAt(const char* thing, const QString& moment) {
        _pupil.waitFor(thing);
        look(moment);
    }
    void leave() {
        _pupil.tap("btnBack");
        _pupil.tap("btnExit");
        ways::closeReport(_pupil);
    }

    scripted::Tablet& _tablet;
    scripted::Pupil& _pupil;
    const QString _style;
};

}  // namespace

TOUR(Speaking, "speaking-") {
    ways::signInAtOnce(tablet);
    for (const char* style : {"kids", "teens"}) {
        SpeakingWalk walk(tablet, style);
        walk.keepSilent();
        walk.changeRoles();
        walk.pageOn();
    }
    // The recording that is sent and the marked one are shown in another pair of styles than the
    // scenes above, with only kids in both.
    for (const char* style : {"kids", "vorizeviz"}) {
        SpeakingWalk walk(tablet, style);
        walk.send();
        walk.seeMarked();
    }
}
