/*
 * Answers exercises in which she speaks: reading aloud, dialogues, flashcards, interpretation and
 * its preparation. The ways share one step that starts a take and says a text, and then wait for
 * what ends it: feedback, a countdown or the next line. Recordings for the teacher are sent at the
 * end if there is a button for it. Where speech is scored, being wrong means saying an unrelated
 * sentence; elsewhere it means silence or a different handling of the page.
 */
#include "pupil/exercises/types/Speaking.h"

#include "praxo/flashCard/FlashCardController.h"
#include "praxo/readAndDialogue/BubbleItem.h"
#include "praxo/speech/SentenceAnalysis.h"

namespace ways {

namespace {

const QString SOMETHING_ELSE = "Tomorrow nobody knows.";
// Limits how long she waits for a countdown to end, here two and a half minutes.
constexpr qint64 LONGEST_COUNTDOWN = 150'000;  // ms

bool mayGoOn(const Pupil& pupil) {
    return pupil.canTouch("btnNext") || pupil.canTouch("btnFinish");
}

void readAloud(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    const praxo::speech::SentenceAnalysis text(sitting.exercise.cell(0).question);
    speakInto(pupil, sitting.isRight() ? text.sentence() : SOMETHING_ELSE);
    if (sitting.isRight()) sitting.look("recording");
    // Being able to go on also ends this wait, in case the feedback is never seen. The picture of
    // the feedback has to come before the second wait.
    pupil.waitUntil("the feedback", [&] { return pupil.sees("feedback") || mayGoOn(pupil); });
    if (!sitting.isRight()) sitting.look("feedback");
    pupil.waitUntil("she may go on", [&] { return mayGoOn(pupil); });
}

void readDialogue(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    bool isFirst = true;
    // Each turn asks for the next line. After two lines the third call returns an empty one,
    // because the results are shown, and the loop ends.
    for (QString line; !(line = waitForHerLine(pupil)).isEmpty();) {
        if (std::exchange(isFirst, false) && sitting.isRight()) sitting.look("her-line");
        speakInto(pupil, sitting.isRight() ? line : SOMETHING_ELSE);
    }
}

void lookAtCard(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    hearCard(pupil);
    // While there is a next card she swipes 300 units to the left. On the last card a right
    // sitting does nothing more, and a wrong one taps it after two seconds.
    if (sitting.controller.app().status().hasNext()) {
        pupil.drag({700, 560}, {400, 560});
    } else if (!sitting.isRight()) {
        pupil.wait(2000);
        pupil.tap("card_bg");
    }
}

void waitForCountdown(Pupil& pupil) {
    // The countdown must have appeared first, or waiting for it to be gone would succeed before it
    // began.
    pupil.waitFor("cdTxt");
    pupil.waitUntilGone("cdTxt", LONGEST_COUNTDOWN);
}

void sendIfAsked(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    if (!pupil.sees("btnSubmit")) return;
    pupil.tap("btnSubmit");
    // What has been uploaded before is sent again only after a confirmation.
    if (sitting.exercise.subjective_status == learning::SubjectiveStatus::UPLOADED)
        pupil.tap("btnYes");
    pupil.waitUntil("the teacher has it", [&] { return mayGoOn(pupil); });
}

/// No machine judges these, so to be wrong she only keeps silent.
void talk(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    if (pupil.sees("btnReports")) return;
    speakInto(pupil, sitting.isRight() ? "I like my school very much." : "");
    pupil.waitFor("cdTxt");
    if (sitting.isRight()) sitting.look("recording");
    // In this module she ends the take herself after three seconds; in the others the countdown
    // runs out.
    if (sitting.exercise.params.module == "RAR_IQ_PFR2") {
        pupil.wait(3000);
        pupil.tap("btnFinish");
    }
    waitForCountdown(pupil);
    sendIfAsked(sitting);
}

void interpret(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    if (pupil.sees("btnReports")) return;
    for (size_t i = 0; i < sitting.exercise.exerciseCells.size(); ++i) {
        pupil.tap("btnPlayStatic");
        if (i == 0 && sitting.isRight()) sitting.look("hearing");
        if (!sitting.isRight()) pupil.tap("btnSkipQuestion");
        speakInto(pupil, sitting.isRight() ? "The library is behind the playground." : "");
        // The take of this cell must be over before she goes on to the next.
        waitForCountdown(pupil);
        goOn(pupil);
    }
    sendIfAsked(sitting);
}

void prepare(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    if (pupil.sees("grey")) pupil.tap(pupil.areaOf("grey").center());
    if (sitting.isRight()) sitting.look("other-tab");
    // Either sign will do: the countdown has left the screen, or it stands at zero.
    pupil.waitUntil(
        "the time is up",
        [&] { return !pupil.sees("countDown") || pupil.read("countDown") == "00:00"; },
        LONGEST_COUNTDOWN);
}

// With 60 and 59 the two ranges do not overlap, so no score passes for both right and wrong.
const Answering sentences({"ReadAloudController", "DsrFlashCardController"}, readAloud,
                          {.rightAtLeast = 60, .wrongAtMost = 59});
const Answering dialogues({"ReadAndDialogueController"}, readDialogue,
                          {.rightAtLeast = 60, .wrongAtMost = 59});
const Answering cards({"FlashCardController"}, lookAtCard, {.wrongAtMost = 100});
const Answering talks({"InterpretationFTController", "InterpretationReadingController"}, talk,
                      {.wrongAtMost = 100});
const Answering questions({"InterpretationOralController"}, interpret, {.wrongAtMost = 100});
const Answering preparations({"InterpretationPrepController"}, prepare, {.wrongAtMost = 100});

}  // namespace

void speakInto(Pupil& pupil, const QString& text) {
    pupil.tap("speaker/btnRecord");
    // An interpretation first tests the microphone, and takes her voice only after its beep.
    pupil.waitFor("speaker/rcBg");
    if (!text.isEmpty()) pupil.say(text);
}

QString waitForHerLine(Pupil& pupil) {
    // Either event ends the wait, so the line after it has to check which one it was.
    pupil.waitUntil("her turn", [&] {
        return pupil.canTouch("speaker/btnRecord") || pupil.sees("playbackContainer");
    });
    if (pupil.sees("playbackContainer")) return {};
    // Bubbles of other lines may have sound buttons too; the touchable one marks her line, and its
    // parent must be the bubble that holds the text.
    const auto button = pupil.waitFor(Thing::of<praxo::readAndDialogue::SoundController>().where(
        "that is live", [](const rt::DisplayObject& object) { return object.touchable(); }));
    return dynamic_cast<praxo::readAndDialogue::BubbleItem&>(*button->parent()).line().text;
}

void hearCard(Pupil& pupil) {
    const auto player = thePlayer(pupil);
    pupil.waitUntil("the card has been heard", [&] {
        // The controller is looked up again at each check. While another one is in place the cast
        // gives null, and the wait simply continues.
        const auto* cards =
            dynamic_cast<praxo::flashCard::FlashCardController*>(player->controller().get());
        // The card must exist before it is asked whether she can touch it, so the order of these
        // checks matters.
        return cards && cards->curtCard() && cards->mayDrag() && pupil.canTouch(cards->curtCard());
    });
}

}  // namespace ways
