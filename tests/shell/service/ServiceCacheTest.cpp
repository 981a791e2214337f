/*
 * Checks which answers about units and packages the service keeps, and when it lets go of them.
 * Each test scripts answers by path, makes calls, and tells a kept answer from a fetched one by
 * the number of requests or by a text that only one of them could give. Delayed answers are held
 * until the test moves the clock, which leaves room for a commit, a reset or another pupil in
 * between.
 */
#include "ServiceTest.h"

using rt::Value;

namespace {

class ServiceCacheTest : public ScriptedTest {
protected:
    Value unitList(int courseId = 11) {
        return ask([&](auto... callbacks) { service->getUnitList(courseId, callbacks...); });
    }
    Value packages(int unitId) {
        return ask([&](auto... callbacks) {
            service->getUnitPackages(Value::list({unitId}), callbacks...);
        });
    }
};

}  // namespace

TEST_F(ServiceCacheTest, AKeptAnswerSavesTheWay) {
    answerWith("/unit_list", R"({"info":[{"id":4}]})");
    // The caller changes the value it was given; the 4 expected below shows that the kept answer
    // does not share the change.
    unitList().at(0).set("id", 5);
    rt::device().hasNetwork = false;
    clock.advance(30'000);
    EXPECT_EQ(unitList().at(0)["id"].toInt(), 4);
    EXPECT_TRUE(panels->texts.isEmpty());
    rt::device().hasNetwork = true;
    clock.advance(30'000);
    // Course 12 has not been asked for yet, so it needs its own request. One for 11 and one for 12
    // make 2, so the call without a network sent none.
    unitList(12);
    EXPECT_EQ(timesAsked("/unit_list"), 2);
}

TEST_F(ServiceCacheTest, WhatIsNoAnswerOrThatOfAnotherPupilIsNotKept) {
    answerWith("/unit_list", "<html>Welcome to our hotel</html>");
    EXPECT_TRUE(unitList().isUndefined());

    answerWith("/unit_list", R"({"info":["Amy's"]})", 1000);
    service->getUnitList(11, done(), failed());
    // The reset has to come while the request is on its way, so wait until the server has it. It
    // is the second one because the HTML answer was not kept.
    ASSERT_TRUE(testing_support::waitUntil([&] { return timesAsked("/unit_list") == 2; }));
    service->dirtyAllReqCacheByType();
    clock.advance(1000);
    ASSERT_TRUE(hasOutcomes(2));
    // The caller still gets the late answer, but it must not be kept, or the next call would
    // return Amy's again.
    EXPECT_EQ(answer.toText(), "Amy's");

    answerWith("/unit_list", R"({"info":["Ben's"]})");
    EXPECT_EQ(unitList().toText(), "Ben's");
}

TEST_F(ServiceCacheTest, ACommitMakesListsStaleThatWereReadMeanwhile) {
    answerWith("/commit_homework_results", R"({"info":{"gold":1}})", 1000);
    answerWith("/package_list", R"({"info":{}})");
    bool isCommitted = false;
    service->finishHomework(Value::object(), 4, [&](const Value&) { isCommitted = true; });
    packages(4);
    packages(5);
    EXPECT_EQ(timesAsked("/package_list"), 2);
    clock.advance(1000);
    ASSERT_TRUE(testing_support::waitUntil([&] { return isCommitted; }));
    packages(4);
    packages(5);
    // Two requests came before the commit ended and just one after it: the commit names unit 4, so
    // the list of unit 5 stays kept.
    EXPECT_EQ(timesAsked("/package_list"), 3);
}

TEST_F(ServiceCacheTest, TheResultsOfAnExerciseArePutIntoTheKeptLists) {
    answerWith("/unit_list", R"({"info":[{"id":3},{"id":4,"finish_rate":10}]})");
    answerWith("/package_list", R"({"info":{"4":{"packages":[{"id":8},{"id":9,"exes":"old"}]}}})");
    answerWith("/commit_exercise_results", R"({"info":{}})");
    const auto patch = [&] {
        ask([&](auto... callbacks) { service->getUnitPackageInfo(11, 4, 9, callbacks...); });
    };
    // Reads both lists as a caller would, from what is kept or else from the server, whose
    // scripted lists go on saying 10 and old. So 50 and new can only come from a patch.
    const auto state = [&] {
        return unitList().at(1)["finish_rate"].toText() + " " +
               packages(4)["4"]["packages"].at(1)["exes"].toText();
    };
    patch();
    EXPECT_EQ(timesAsked("/unit_package_info"), 0);
    EXPECT_EQ(state(), "10 old");

    ask([&](auto... callbacks) { service->commmitExercise(Value::object(), callbacks...); });
    answerWith("/unit_package_info",
               R"({"info":{"unit":{"finish_rate":50},"package":{"exes":"new"}}})");
    patch();
    patch();
    EXPECT_EQ(timesAsked("/unit_package_info"), 1);
    EXPECT_EQ(state(), "50 new");
    EXPECT_EQ(timesAsked("/unit_list"), 1);

    // Without the new results the lists have to be fetched again.
    ask([&](auto... callbacks) { service->commmitExercise(Value::object(), callbacks...); });
    answerWith("/unit_package_info", R"({"status":false})");
    patch();
    EXPECT_EQ(state(), "10 old");
    EXPECT_EQ(timesAsked("/unit_list"), 2);

    // They are not the next pupil's.
    answerWith("/unit_package_info", R"({"info":{"unit":{"finish_rate":50}}})", 1000);
    bool isPatched = false;
    service->getUnitPackageInfo(11, 4, 9, [&](const Value&) { isPatched = true; });
    ASSERT_TRUE(testing_support::waitUntil([&] { return timesAsked("/unit_package_info") == 3; }));
    service->setSession({BEN, "token"});
    clock.advance(1000);
    ASSERT_TRUE(testing_support::waitUntil([&] { return isPatched; }));
    EXPECT_EQ(state(), "10 old");
}

TEST_F(ServiceCacheTest, ResultsThatWereAskedForBeforeTheCommitArrivedDoNotStay) {
    answerWith("/unit_list", R"({"info":[{"id":4,"finish_rate":10}]})");
    answerWith("/unit_package_info", R"({"info":{"unit":{"finish_rate":10}}})");
    answerWith("/commit_exercise_results", R"({"info":{}})", 1000);
    unitList();
    bool isCommitted = false;
    service->commmitExercise(Value::object(), [&](const Value&) { isCommitted = true; });
    ASSERT_TRUE(testing_support::waitUntil([&] { return timesAsked("/commit_exercise_results"); }));
    // Asked while the commit is still held back, so its 10 is from before. If it counted as the
    // new result, the last call would read 10 from the kept list instead of 50.
    ask([&](auto... callbacks) { service->getUnitPackageInfo(11, 4, 9, callbacks...); });
    clock.advance(1000);
    ASSERT_TRUE(testing_support::waitUntil([&] { return isCommitted; }));

    answerWith("/unit_list", R"({"info":[{"id":4,"finish_rate":50}]})");
    EXPECT_EQ(unitList().at(0)["finish_rate"].toInt(), 50);
}
