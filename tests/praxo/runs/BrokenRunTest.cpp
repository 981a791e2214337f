/*
 * Disturbs practice runs with unusable exercise lists, spoilt records, lacking or damaged files
 * and messages that cut in, then checks what the pupil is told and which scores the school keeps.
 * A fault is set on the server, in an exercise record or among the stored files before the run
 * that is to meet it starts. The helpers of RunTest then act as the pupil: play() answers and
 * moves on, confirm() waits for a message and closes it, endInLobby() finishes the run. Records
 * are changed in place, so the fixture first gives the test its own copies.
 */
#include "RunTest.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "clientlib/storage/StorageDirectory.h"
#include "pupil/exercises/Writing.h"
#include "shell/core/model/navigation/MessageVo.h"

using rt::Value;

namespace {

const QString NOT_READY = "题目还没准备好哦";
const QString NOT_LOADED = "加载题目出错，请重试！";

class BrokenRunTest : public RunTest {
protected:
    // The base class has already bound package, so the const_cast reaches the exercises of this
    // test's school. Without the clones, a record spoilt here would stay spoilt for later tests.
    BrokenRunTest() {
        // The schools of all tests share their records.
        for (const school::Exercise& shared : package.exercises)
            const_cast<school::Exercise&>(shared).data = shared.data.clone();
    }

    /// The school's own record, to be spoilt.
    Value record(size_t index) const { return exercise(index).data; }
    // The returned Value still refers to the exercise's contents, so set() on it changes the
    // exercise itself.
    Value cellOf(size_t index) const { return record(index)["data"].at(0); }
    int downloads() { return int(server.requests(school::packagePath(package.id, 1)).size()); }
};

}  // namespace

TEST_F(BrokenRunTest, WithoutAnythingToPlaySheIsToldAndLedBack) {
    // The cases run from a list that is empty or no list at all, over entries without usable
    // params, to a module that the other tests do play but with no data.
    for (const char* exercises : {"[]", "7", "{}", R"([null, "x", {"params": {}}])",
                                  R"([{"params": {"module": "NONE"}, "data": []}])",
                                  R"([{"params": {"module": "IM4_IA_VAIM"}, "data": []}])"}) {
        SCOPED_TRACE(exercises);
        // The status stays true, so the request itself succeeds and the list alone is at fault.
        server.setFault("/exercise_list",
                        Fault::answer(QString(R"({"status": true, "info": %1})").arg(exercises)));
        startRun();
        confirm(NOT_READY);
        ways::waitForLobby(pupil);
    }
}

TEST_F(BrokenRunTest, WhenTheExercisesDoNotComeSheIsToldAndLedBack) {
    server.setFault("/exercise_list", Fault::httpStatus(502));
    startRun();
    confirm("服务器");
    ways::waitForLobby(pupil);
}

TEST_F(BrokenRunTest, AMalformedExerciseIsPassedOver) {
    // The clone is needed because record(1) refers to the contents that set() changes below;
    // without it there would be nothing sound to put back.
    const Value sound = record(1).clone();
    const std::pair<const char*, const char*> faults[] = {
        {"params", "null"},
        {"params", R"({"module": 5})"},
        {"data", "[]"},
        {"data", R"([{"id": 1}])"},
        {"data", R"([{"id": 1, "question": {}, "components": "none"}])"}};
    for (const auto& [key, json] : faults) {
        SCOPED_TRACE(json);
        // Scores from the round before would add up: held() writes an exercise that counted twice
        // as "100+100".
        server.school().pupil(ACCOUNT)->results.clear();
        record(1).set(key, Value::fromJson(json));
        startRun();
        // Two attempts are enough for three exercises, as the second is skipped: Right goes to the
        // first and Wrong to the third. Hence "100 - 0", where "-" means never counted and 0 means
        // counted with a wrong answer.
        play({Attempt::Right, Attempt::Wrong});
        endInLobby();
        EXPECT_EQ(held(), "100 - 0");
        record(1).set(key, sound[key]);
    }
}

TEST_F(BrokenRunTest, APictureOrSoundThatNobodyLoadsIsLeftOut) {
    record(0).set("preload", Value::list());
    record(1).set("explain", Value::object({{"sound", "sounds/none.mp3"}}));
    cellOf(2)["question"].set("sound", 17);
    cellOf(2)["components"].at(0).set("image", nullptr);
    startRun();
    play({Attempt::Right});
    // Answered without play(), which would go on at once; the explanation has to be opened first,
    // to show that its absent sound does not block the panel.
    ways::answerExercise(tablet, Attempt::Right);
    pupil.tap("btnExplain");
    pupil.waitFor("explainPanel");
    ways::goOn(pupil);
    play({Attempt::Right});
    endInLobby();
    EXPECT_EQ(held(), "100 100 100");
}

TEST_F(BrokenRunTest, AFileThatThePackageLacksEndsTheRunButKeepsItsAnswers) {
    // The third exercise names the file, yet the run ends after the first, so the second gets no
    // score either.
    record(2)["preload"].append("sounds/none.mp3");
    // The refusal holds for one commit, so btnFinish below can send the same answers again with
    // success.
    server.setFault(COMMIT, Fault::refuse("not now").once());
    startRun();
    play({Attempt::Right});
    confirm(NOT_LOADED);
    confirm("提交成绩失败，请重试！");
    pupil.tap("btnFinish");
    endInLobby();
    EXPECT_EQ(held(), "100 - -");

    startRun();
    // One request for each start: the package found incomplete is fetched anew, not reused.
    EXPECT_EQ(downloads(), 2);
}

TEST_F(BrokenRunTest, ADamagedPackageIsFetchedAgain) {
    startRun();
    leave();
    // The first run has stored the package by now. The rubbish replaces it, the next run stops
    // with a message, and the one after that plays again.
    LocalStorageUtil::writeByteArrayToFile("PK rubbish", QString("dlc_zip/%1.zip").arg(package.id),
                                           StorageDirectory::APPLICATION_STORAGE);
    startRun();
    confirm(NOT_LOADED);
    ways::waitForLobby(pupil);
    startRun();
    play({Attempt::Right});
}

TEST_F(BrokenRunTest, APackageThatEndsWithACodeNobodyPlaysKeepsItsAnswers) {
    const school::Place last = server.school().curriculum.find("CLZ_IQ_PCLZ", "tots");
    // Takes the exercise just before the unplayable one, so that one may not be the first of its
    // package: an index of 0 would wrap round in size_t.
    const int before = last.package->exercises.at(size_t(last.index) - 1).id;
    ways::startPractice(tablet, last.package->id, {before, last.exercise->id});
    play({Attempt::Right});
    confirm(NOT_READY);
    endInLobby();
    EXPECT_EQ(server.school().pupil(ACCOUNT)->results[before].bestScore, 100);
}

TEST_F(BrokenRunTest, TheCommonSkinDoesWithoutASoundButNotWithoutItsPictures) {
    const QString folder = "sub_app/mobile_learning/";
    files.remove(folder + "sound/snd_right.mp3");
    files.remove(folder + "sound/snd_complete.mp3");
    startRun();
    play({Attempt::Right});
    leave();
    endInLobby();

    for (const char* file : {"textures/1x/common/app_common_kids.png", "cfg/common_kids_cfg.xml"}) {
        SCOPED_TRACE(file);
        // The file stays in place, but its contents are neither a picture nor well-formed XML.
        files.replace(folder + file, "<rubbish");
        startRun();
        confirm(NOT_LOADED);
        ways::waitForLobby(pupil);
    }
}

TEST_F(BrokenRunTest, TheKeyboardGivesWayToAMessageAndComesBackAfterIt) {
    // The wait leaves the message up for two seconds, time in which the exercise behind it could
    // bring up its keyboard.
    const auto readMessage = [&](const QString& text) {
        tablet.tell(NotificationName::SHOW_MSG_PANEL,
                    std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, text));
        pupil.wait(2000);
        confirm(text);
    };
    const ways::Lesson lesson =
        ways::lessonsOf(server.school().curriculum, "EssayTNController").front();
    ways::startPractice(tablet, lesson.place.package->id, {lesson.place.exercise->id});
    readMessage("before the exercise opens the keyboard");
    ways::waitForExercise(pupil);
    // Leaves an entry half typed, so the second message interrupts it and the full answer
    // afterwards has to cope with the "a".
    ways::typeInto(pupil, ways::inputsOnScreen(pupil).front(), "a");
    readMessage("while she types");
    ways::answerExercise(tablet, Attempt::Right);
    ways::goOn(pupil);
    endInLobby();
}
