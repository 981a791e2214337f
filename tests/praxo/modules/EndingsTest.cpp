#include "praxo/common/CheckedExerciseController.h"
#include "pupil/Sight.h"
#include "pupil/exercises/Exercises.h"
#include "pupil/ways/Lobby.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "testing/AppTest.h"

namespace {

using ways::Attempt;

const QString ACCOUNT = "20150001";
const QString COMMIT = "/commit_exercise_results";
constexpr double widestButton = 300;

/// What becomes of the open exercise when its run does not end as planned, for each controller.
class EndingsTest : public testing_support::AppTest, public testing::WithParamInterface<QString> {
protected:
    void SetUp() override {
        ways::signInAtOnce(tablet, ACCOUNT);
        results.clear();
    }

    void aForceQuitSendsOnlyWhatSheHasAnswered();
    void aFailedLoadSendsWhatWaitsForNext();
    void itOutlastsTheBackgroundAndAFailedCommit();
    void whatLeavingDoesNotSendBeginsHerNextRun();
    void aFailedExitCoversNothingThatSheNeeds();

    void startLesson() { ways::startPractice(tablet, package.id, {exerciseId}); }
    /// Stops at the last verdict of a checked exercise, before Next is offered.
    void answerUntilJudged(Attempt attempt, std::function<void()> beforeCheck = {}) {
        const auto controller = ways::waitForExercise(pupil);
        const auto* checked = dynamic_cast<praxo::CheckedExerciseController*>(controller.get());
        if (!checked) return ways::answerExercise(pupil, attempt);
        ways::Sitting sitting{pupil, *controller, controller->curtExe()->exerciseData, attempt, {}};
        for (; !checked->isAnswered(); ++sitting.tryNumber) {
            answering.way(sitting);
            if (checked->isAnswering()) {
                if (beforeCheck) std::exchange(beforeCheck, {})();
                pupil.tap("btnSubmit");
            }
            pupil.waitUntil("the verdict",
                            [&] { return checked->isAnswering() || checked->isAnswered(); });
        }
    }
    /// No button of the exercise may lie under Finish, which comes back with the failure.
    void failToLeave() {
        server.setFault(COMMIT, school::Fault::refuse("not now").once());
        pupil.tap("btnBack");
        pupil.tap("btnExit");
        confirm(praxo::LearningsConst::COMMIT_ERROR_MSG);
        if (!pupil.sees("btnFinish")) return;
        const QRectF finish = pupil.areaOf("btnFinish");
        const auto toolbar = pupil.find("toolbarSkin");
        for (const auto& thing : pupil.all(Thing::answering())) {
            const QRectF area = scripted::sight::areaOf(*thing).value();
            if (area.width() < widestButton && !thing->isInside(*toolbar))
                EXPECT_FALSE(area.intersects(finish)) << scripted::sight::pathOf(*thing);
        }
    }
    void forceQuit() {
        facade().mediator<ISubAppHost>()->forceQuit(
            [this] { tablet.tell(NotificationName::PAGE_BACK); });
        ways::waitForLobby(pupil);
    }
    void confirm(const QString& message) {
        pupil.waitFor(Thing::textWith(message));
        pupil.tap("confirmBtn");
        pupil.waitUntilGone(Thing::textWith(message));
    }
    /// Another one of the package that waits for Next.
    int otherExerciseId() const {
        const auto isFit = [this](const school::Exercise& one) {
            return one.id != exerciseId && one.module() != "PREP_Q_INT";
        };
        return std::ranges::find_if(package.exercises, isFit)->id;
    }
    /// The school forgets it afterwards.
    void expectHeldOnce(Attempt attempt, const char* ending) {
        SCOPED_TRACE(ending);
        const school::Result held = std::exchange(results[exerciseId], {});
        EXPECT_EQ(held.times, 1);
        if (attempt == Attempt::Right)
            EXPECT_GE(held.bestScore, answering.scores.rightAtLeast);
        else
            EXPECT_LE(held.bestScore, answering.scores.wrongAtMost);
    }
    /// The one type that asks nothing of her: only Next tells that she has read it.
    bool isOnlyRead() const { return GetParam() == "EssayTransController"; }
    int firstNotHeld() {
        const auto isNew = [&](const school::Exercise& one) { return results[one.id].times == 0; };
        return int(std::ranges::find_if(package.exercises, isNew) - package.exercises.begin());
    }

    const ways::Answering& answering = ways::Answering::of(GetParam());
    const school::Place place = ways::lessonsOf(server.school().curriculum, GetParam()).at(0).place;
    const school::Package& package = *place.package;
    const int exerciseId = place.exercise->id;
    std::map<int, school::Result>& results = server.school().pupil(ACCOUNT)->results;
};

void EndingsTest::aForceQuitSendsOnlyWhatSheHasAnswered() {
    startLesson();
    ways::waitForExercise(pupil);
    if (isOnlyRead()) ways::answerExercise(pupil, Attempt::Right);
    forceQuit();
    EXPECT_TRUE(server.requests(COMMIT).empty());
    if (isOnlyRead()) return;

    for (const Attempt attempt : {Attempt::Right, Attempt::Wrong}) {
        startLesson();
        answerUntilJudged(attempt);
        forceQuit();
        expectHeldOnce(attempt, "a force quit");
    }
}

void EndingsTest::aFailedLoadSendsWhatWaitsForNext() {
    if (isOnlyRead()) return;
    startLesson();
    ways::answerExercise(pupil, Attempt::Right);
    // A preparation has handed itself in.
    if (const auto player = ways::thePlayer(pupil); player->isOpen()) {
        player->abandonRun(praxo::LearningsConst::ASSETS_ERROR_MSG);
        confirm(praxo::LearningsConst::ASSETS_ERROR_MSG);
    }
    ways::closeReport(pupil);
    expectHeldOnce(Attempt::Right, "a failed load");
}

void EndingsTest::itOutlastsTheBackgroundAndAFailedCommit() {
    server.clearRequests();
    server.setFault(COMMIT, school::Fault::refuse("not now").once());
    startLesson();
    ways::answerExercise(pupil, Attempt::Right);
    pupil.goToBackground();
    pupil.wait(3000);
    pupil.comeBack();
    if (server.requests(COMMIT).empty()) ways::goOn(pupil);
    confirm(praxo::LearningsConst::COMMIT_ERROR_MSG);
    pupil.tap("btnFinish");
    ways::closeReport(pupil);
    expectHeldOnce(Attempt::Right, "a failed commit");
    const auto commits = server.requests(COMMIT);
    EXPECT_EQ(commits.at(1).fields["results"].toJson(), commits.at(0).fields["results"].toJson());
}

void EndingsTest::whatLeavingDoesNotSendBeginsHerNextRun() {
    for (const school::Exercise& earlier : package.exercises) {
        if (earlier.id == exerciseId) break;
        results[earlier.id].times = 1;
    }
    ways::startPractice(tablet, package.id);
    ASSERT_EQ(ways::waitForExercise(pupil)->curtModuleVo()->controllerClazz, GetParam());
    ways::answerExercise(pupil, Attempt::Right);
    pupil.tap("btnBack");
    const int counted = pupil.read("exitConfirmPanel/txtFinish").toInt();
    pupil.tap("btnExit");
    ways::closeReport(pupil);
    ways::waitForLobby(pupil);
    EXPECT_GE(firstNotHeld(), counted);
    EXPECT_LE(results[exerciseId].times, 1);

    ways::startPractice(tablet, package.id);
    EXPECT_EQ(ways::waitForExercise(pupil)->app().status().curtExeIndex(),
              firstNotHeld() % std::ssize(package.exercises));
}

void EndingsTest::aFailedExitCoversNothingThatSheNeeds() {
    enum class Moment { Untouched, Unchecked, Judged };
    for (const Moment moment : {Moment::Untouched, Moment::Unchecked, Moment::Judged}) {
        ways::startPractice(tablet, package.id, {otherExerciseId(), exerciseId});
        ways::answerExercise(pupil, Attempt::Right);
        const auto player = ways::thePlayer(pupil);
        const auto hasGoneOn = [&] { return player->status().curtExeIndex() == 1; };
        if (!pupil.comesTrue(hasGoneOn, 2000)) ways::goOn(pupil);

        ways::waitForExercise(pupil);
        if (moment == Moment::Untouched) failToLeave();
        answerUntilJudged(Attempt::Right, [&] {
            if (moment == Moment::Unchecked) failToLeave();
        });
        // Some types have handed themselves in.
        if (moment == Moment::Judged && player->isOpen()) failToLeave();
        ways::goOn(pupil);
        ways::closeReport(pupil);
        expectHeldOnce(Attempt::Right, "a failed exit");
        results.clear();
    }
}

/// In one test, because starting the app takes longer than all of them.
TEST_P(EndingsTest, HerAnswerArrivesOnceOrSheIsAskedAgain) {
    aForceQuitSendsOnlyWhatSheHasAnswered();
    aFailedLoadSendsWhatWaitsForNext();
    itOutlastsTheBackgroundAndAFailedCommit();
    aFailedExitCoversNothingThatSheNeeds();
    whatLeavingDoesNotSendBeginsHerNextRun();
}

INSTANTIATE_TEST_SUITE_P(Of, EndingsTest, testing::ValuesIn(ways::builtControllers()),
                         [](const auto& row) { return row.param.toStdString(); });

}  // namespace
