/*
 * Connects the exercise player to a running school server, so that takes travel over real requests
 * and tests can disturb them by path. The constructor stores addresses and access parameters in
 * the host, where the player asks for them; this has to happen before run.start. The builders make
 * exercises, the assessment helper fixes the server's answer, and the remaining helpers record,
 * wait and check playback through the pupil.
 */
#pragma once

#include "ane/VocetUtils.h"
#include "praxo/testing/PlayerTest.h"
#include "pupil/exercises/types/Speaking.h"
#include "runtime/media/Recorder.h"
#include "runtime/media/Sound.h"
#include "schoolserver/server/SchoolServer.h"

/// The player with a school that listens, and a host that only hands out its addresses.
class SpeakingTest : public testing_support::PlayerTest {
protected:
    using Fault = school::Fault;
    using Value = rt::Value;
    // The same path serves for the address given to the host, for setting a fault and for looking
    // up requests.
    static inline const QString ASSESS = "/qm/upload/process_audio";
    static inline const QString UPLOAD = "/qm/ugc/upload";

    SpeakingTest() {
        // A key issued for this pupil, passed under both token names; the assessment and upload
        // parameters share the object.
        const QString key = server.school().issueKey(*server.school().pupil("20150001"));
        const Value params = Value::object({{"access_token", key},
                                            {"token", key},
                                            {"passport_id", "20150001"},
                                            {"game_name", "test"}});
        host.answers[Key::A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL] = server.httpUrl(ASSESS);
        host.answers[Key::A2P_LEARN_GET_UPLOAD_URL] = server.httpUrl(UPLOAD);
        host.answers[Key::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS] = params;
        host.answers[Key::A2P_LEARN_GET_UPLOAD_PARAMS] = params;
        // Tells the pupil's pace about requests that are held back, so that waiting doesn't hang
        // on them: no time for one that stays open, the delay for one that is answered late.
        server.onFault = [this](const school::Request& request, const Fault& fault) {
            if (fault.staysOpen) pupil.pace().goOnWithout(request.path, {});
            if (fault.delayMs > 0) pupil.pace().goOnWithout(request.path, fault.delayMs);
        };
        run.config->score_style =
            Value::object({{"sentence", "score"}, {"word", "score"}, {"word_color", "show"}});
    }

    /// Its lines or examples begin with "+" where they are keys.
    static Value spoken(const QString& module, const QString& text, const QStringList& lines = {}) {
        const Value question = Value::object({{"text", text}, {"sound", "sample.mp3"}});
        const Value exercise = scripted::exerciseOf(module, question, lines);
        // Writing through these values changes the exercise that is returned, so the lines get
        // their sound without being put back.
        const Value components = exercise["data"].at(0)["components"];
        for (Value component : components.items())
            component.set("sound", "sample.mp3");
        return exercise;
    }
    /// One that a teacher marks.
    static Value task(const QString& module, learning::SubjectiveStatus status, int questions = 1) {
        Value exercise = spoken(module, "Talk.");
        // Set before the cloning below, so every question gets it. With questions = 2 the loop
        // adds one clone to the question already there.
        exercise["data"].at(0).set("replay_times", 2);
        for (int i = 1; i < questions; ++i)
            exercise["data"].append(exercise["data"].at(0).clone());
        exercise.set("is_subjective", true);
        exercise.set("subjective_status", int(status));
        return exercise;
    }
    /// The school gives this assessment to every take from now on.
    void assessAs(const QString& result, const QString& address = "take.wav") {
        // The result is passed as text and not parsed, so it ends up as JSON inside a JSON string.
        // Setting it replaces any earlier fault on this path.
        const Value answer = Value::object({{"dsr_result", result}, {"upload_result", address}});
        server.setFault(ASSESS, Fault::answer(answer.toJson()));
    }
    /// A silent take, until the microphone has closed.
    void take() {
        // Returns when the recording is over, which can be before the assessment is in; callers
        // that need the result wait for it themselves.
        ways::speakInto(pupil, "");
        pupil.waitUntil("the take ends", [] { return !rt::Recorder::isMicrophoneOpen(); });
    }
    void waitUntilIdle() { pupil.waitToTouch("speaker/btnRecord"); }
    // Needs a current exercise, so it can be asked only after the start.
    bool isOral() const { return run.player->status().getCurtExe()->module() == "RAR_IQ_SECT"; }
    /// Until she may record.
    void hearQuestion() {
        ways::waitForExercise(pupil);
        // The oral type unlocks its record button only after the question has been played or
        // skipped.
        if (isOral()) {
            pupil.tap("btnPlayStatic");
            pupil.tap("btnSkipQuestion");
        }
        waitUntilIdle();
    }
    /// Small children tap twice as a rule.
    void expectADoubleTapPlays(const Thing& button) {
        // Whether the taps are 40 or 200 ms apart, the second must not stop what the first began.
        // After half a second about 4.5 of five seconds remain, and one later tap brings that to
        // zero.
        for (const qint64 pause : {40, 200}) {
            pupil.doubleTap(button, pause);
            pupil.wait(500);
            EXPECT_GT(rt::Sound::timeLeft(), 1000) << "of a take of five seconds";
            pupil.tap(button);
            EXPECT_EQ(rt::Sound::timeLeft(), 0);
        }
    }
    // Only deactivates and waits. The caller has to call onActivate to bring the player back.
    void background(qint64 ms) {
        run.player->onDeactivate();
        pupil.wait(ms);
    }
    bool plays(const QString& sound, const QString& group) const {
        // A sound without a state counts as not playing.
        const auto state = run.player->soundManager()->checkSoundState(sound, group);
        return state && state->isPlaying;
    }

    school::SchoolServer server;
};
