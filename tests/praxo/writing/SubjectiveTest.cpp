/*
 * Plays exercises with free text, whose answers go to the host in a request of their own, apart
 * from the one that finishes the exercise. startWith() makes the host accept that request, marks
 * the exercise as subjective and stores an earlier answer if there is one. The tests then type,
 * check() and compare what sent() returns with what is finally committed.
 */
#include "WritingTest.h"

namespace {

class SubjectiveTest : public testing_support::WritingTest {
protected:
    const QString SEND = Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE;

    void startWith(const Value& exercise, int status, const QString& style,
                   const Value& stored = {}) {
        host.answers[SEND] = true;
        const Value flagged =
            with(with(exercise, "is_subjective", true), "subjective_status", status);
        start({with(flagged, "student_answer", stored)}, style);
    }
    static Value composition() { return passage("CLZ_IQ_PTFT", {{"Write."}}); }
    static Value questions() { return passage("CLZ_IQ_PTS", {{"Read."}, {"<_> and <=>"}}); }
    // Looks at the latest request, so at least one must have been sent before; failed ones count
    // too.
    Value sent() const { return host.sent(SEND).back().data["choice"]; }
};

TEST_F(SubjectiveTest, AFailedUploadKeepsTheTextSafeAndIsRepeated) {
    startWith(composition(), 2, "kids");
    pupil.tap("tScroll");
    // Blanks at the edges are dropped and double ones inside become one, so " a  <b" is sent as "a
    // <b". Unlike in a gap, "<" stays as it is.
    type(" a  <b");
    pupil.goToBackground();
    pupil.comeBack();
    host.failing.insert(SEND);
    check();
    // After a failed upload the text is locked: it can be neither erased nor edited, only sent
    // again.
    EXPECT_FALSE(pupil.canTouch("btnErase") || pupil.canTouch("btnFinish"));
    pupil.tap("tScroll");
    EXPECT_FALSE(ways::isKeyboardOpen());

    host.failing.clear();
    check();
    EXPECT_EQ(sent().text(), "a <b");
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    ways::goOn(pupil);
    host.failing.clear();
    ways::goOn(pupil);
    EXPECT_EQ(committedTexts(), QStringList{"a <b"});
}

TEST_F(SubjectiveTest, ATextThatDidNotArriveIsHandedToTheHostWhenTheRunIsEnded) {
    startWith(composition(), 2, "kids");
    pupil.tap("tScroll");
    type("abc");
    host.failing.insert(SEND);
    check();
    run.player->forceQuit();
    // One request is the failed one from check(), the other comes from forceQuit(), which hands
    // over the text although the host still refuses it.
    ASSERT_EQ(host.sent(SEND).size(), 2);
    EXPECT_EQ(sent().text(), "abc");
}

TEST_F(SubjectiveTest, AnEditAfterDecliningCanStillBeSent) {
    startWith(composition(), 3, "teens", "old");
    pupil.tap("btnSubmit");
    // With status 3 sending is confirmed first. "No" sends nothing and leaves the text open for
    // editing, so one request is counted at the end.
    pupil.tap("btnNo");
    EXPECT_TRUE(pupil.canTouch("btnFinish"));
    pupil.tap("tScroll");
    type("er");
    check();
    pupil.tap("btnYes");
    EXPECT_EQ(host.sent(SEND).size(), 1);
    EXPECT_EQ(sent().text(), "older");
}

TEST_F(SubjectiveTest, AnUnknownStatusSendsNothingAndErasingAsksFirst) {
    startWith(composition(), 9, "teens", "old");
    pupil.tap("tScroll");
    pupil.type(QString("line\n").repeated(20));
    pupil.wait(1000);
    expectInSight(pupil.areaOf("caret"));
    pupil.tap("btnErase");
    pupil.tap("btnNo");
    EXPECT_TRUE(pupil.canTouch("btnFinish"));
    pupil.tap("btnErase");
    pupil.tap("btnYes");
    EXPECT_TRUE(pupil.sees("tapHere"));
    // Without text there is nothing to finish, and with this status no button for sending is shown
    // at all.
    EXPECT_FALSE(pupil.canTouch("btnFinish") || pupil.sees("btnSubmit"));
}

TEST_F(SubjectiveTest, StoredMarkupShiftsNoAreaAndAnswersKeepTheirQuestion) {
    startWith(questions(), 2, "kids", Value::list({"&lt;<"}));
    ways::closeKeyboard(pupil);
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    ways::typeInto(pupil, ways::inputsOnScreen(pupil)[1], "a b");
    check();
    // The stored "&lt;" is plain text and stays untouched, while the real "<" becomes "(". The
    // order of the list keeps each answer with its field.
    EXPECT_EQ(sent().toJson(), Value::list({"&lt;(", "a b"}).toJson());
    EXPECT_TRUE(shownText().contains("&lt;("));
    ways::goOn(pupil);
    EXPECT_EQ(run.committed().at(0)["raw"].at(0)["qid"].toInt(), 2);
}

TEST_F(SubjectiveTest, AScrollingFingerOpensNoKeyboard) {
    startWith(composition(), 2, "kids", QString("line\n").repeated(30));
    pupil.drag(QPointF(700, 500), QPointF(700, 250));
    pupil.wait(3000);
    EXPECT_FALSE(ways::isKeyboardOpen());
}

TEST_F(SubjectiveTest, ADoubleTapOpensTheKeyboardForGood) {
    startWith(composition(), 2, "kids");
    pupil.doubleTap("tScroll");
    EXPECT_TRUE(ways::isKeyboardOpen());
}

}  // namespace
