/*
 * Checks that a change at the school reaches the lobby by way of the periodic /hold_on request.
 * The tests sign a pupil in, alter the simulated school or send it a result, wait for the next
 * /hold_on and then start a business run. The requests of that run, or the flags it sets, show
 * what the heartbeat has marked as stale. The request log is cleared before each wait, so that an
 * earlier heartbeat can't end it.
 */
#include "LobbyTest.h"
#include "schoolserver/server/Grades.h"
#include "shell/core/model/service/ServiceProxy.h"

using HeartbeatTest = LobbyTest;

TEST_F(HeartbeatTest, TellsTheLobbyWhatHasChangedAtSchool) {
    const std::pair<const char*, const char*> changes[] = {
        {"errorbank", "/get_all_error_info"},
        {"homework", "/homework_course_list"},
        {"clazz_message", "/get_last_invite_message"},
    };
    const auto timesAsked = [this](const char* call) { return server.requests(call).size(); };
    enterLobby();
    signIn(WANG);
    for (const auto& [name, itsCall] : changes) {
        SCOPED_TRACE(name);
        server.clearRequests();
        server.school().pupil(WANG)->outdated = {name, "something new"};
        // The log tells only that the request was made, so a further second is left for its answer
        // to take effect before the run starts.
        ASSERT_TRUE(passUntil([&] { return timesAsked("/hold_on") > 0; }, 70'000));
        pass(1000);
        business().startBusinessProcess();
        pass(2000);
        // All three calls are counted, so a heartbeat that marks too much fails as well: for
        // "homework", /homework_course_list must come once and the other two not at all. Comparing
        // the pointers is enough, as both come from the same array.
        for (const auto& [other, call] : changes)
            EXPECT_EQ(timesAsked(call), call == itsCall ? 1u : 0u) << call;
    }
}

TEST_F(HeartbeatTest, TellsOfHomeworkThatIsGivenWhileTheLobbyIsOpen) {
    school::School& school = server.school();
    school::Pupil& wang = *school.pupil(WANG);
    // Full marks for every exercise leave her without open homework, which the ASSERT_FALSE below
    // relies on.
    for (const school::Homework& homework : school.homeworkOf(wang))
        for (const school::HomeworkUnit& unit : homework.units)
            for (const school::Package& package : unit.unit->packages)
                for (const school::Exercise& exercise : package.exercises)
                    school::grade(wang, exercise, {100, 100}, {}, {unit.id, school.now()});
    enterLobby();
    signIn(WANG);
    ASSERT_FALSE(business().curtHasNewHomework);

    // A week later the school has given new homework.
    school.clockOffsetMs += 7 * 24 * 3600 * 1000;
    server.clearRequests();
    ASSERT_TRUE(passUntil([&] { return !server.requests("/hold_on").empty(); }, 70'000));
    pass(1000);
    business().startBusinessProcess();
    EXPECT_TRUE(passUntil([this] { return business().curtHasNewHomework; }));
}

TEST_F(HeartbeatTest, TellsOfTheMistakesInAHomework) {
    school::Pupil& wang = *server.school().pupil(WANG);
    wang.results.clear();
    const school::HomeworkUnit unit = server.school().homeworkOf(wang).front().units.front();
    enterLobby();
    signIn(WANG);
    ASSERT_FALSE(business().hasErrorBankData());

    const auto wrong = rt::Value::object(
        {{"eid", unit.unit->packages.front().exercises.front().id}, {"correct", 0}});
    facade().proxy<ServiceProxy>()->finishHomework(
        rt::Value::object({{"id", unit.id}, {"results", rt::Value::list({wrong})}}), unit.unit->id,
        {});
    server.clearRequests();
    ASSERT_TRUE(passUntil([&] { return !server.requests("/hold_on").empty(); }, 70'000));
    pass(1000);
    business().startBusinessProcess();
    EXPECT_TRUE(passUntil([this] { return business().hasErrorBankData(); }));
}
