/*
 * Plays through a pupil's lessons by the calls that a tablet makes: practice, homework, the error
 * bank, marked texts, downloads and uploads. Many tests sign in, commit results made by answers(),
 * and compare the reply with what the lists show afterwards or with the Pupil in the server's own
 * school. The tests of homework plans open further schools on a temporary folder instead. The
 * tests move the clock forward themselves, so weeks of homework or the time a teacher needs for
 * marking pass at once.
 */
#include "SchoolTest.h"
#include "runtime/base/Directories.h"
#include "runtime/base/ZipArchive.h"
#include "schoolserver/server/Grades.h"

#include <QCryptographicHash>

#include <set>

using rt::Value;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace school {

class LearningTest : public SchoolTest {
protected:
    /// The answers to all exercises of a package, the first `right` of them right.
    Value answers(int packageId, int right) {
        Value results = Value::list();
        for (const Exercise& exercise : server.school().curriculum.package(packageId)->exercises) {
            // The size is the number of answers made so far: 6 right of 8 gives six times 100,
            // then two times 0. A number above the package's size, such as 100, makes all of them
            // right.
            const int correct = results.size() < right ? 100 : 0;
            results.append(Value::object(
                {{"eid", QString::number(exercise.id)}, {"correct", correct}, {"score", correct}}));
        }
        return results;
    }
    int gold() { return get("/avatar")["avatar"]["gold"].toInt(); }

    /// The homework units of a pupil in class 1 when her school opens with these plans.
    QStringList given(const Curriculum& lessons, const QByteArray& plans) {
        rt::writeFile(
            folder.filePath("school.json"),
            R"({"pupils": [{"passport_id": "1", "clazzs": [1]}], "homework": [)" + plans + "]}");
        // Each call opens a new school on the same folder, so it starts from what the call before
        // has saved; only the plans in school.json are replaced.
        School school(lessons, folder.path(), folder.path());
        QStringList units;
        for (const Homework& homework : school.homeworkOf(*school.pupil("1")))
            for (const HomeworkUnit& unit : homework.units)
                units += QString("%1: %2").arg(unit.id).arg(unit.unit->id);
        school.save();
        return units;
    }

    QTemporaryDir folder;
};

TEST_F(LearningTest, PracticePaysOnceAndFillsTheErrorBank) {
    signIn("20150007");
    const Value unit = Value::object({{"unit_id", Value::list({1102})}});
    const Value commit = Value::object({{"results", answers(110201, 6)}});

    const Value report = post("/commit_exercise_results", commit);
    // Six right answers pay 6, and 600 / 8 gives the average of 75. The same commit again pays
    // nothing.
    EXPECT_EQ(report["gold"].toInt(), 6);
    EXPECT_EQ(report["package_avg_score"].toInt(), 75);
    EXPECT_EQ(post("/commit_exercise_results", commit)["gold"].toInt(), 0);
    EXPECT_EQ(gold(), 6);

    const Value package = post("/package_list", unit)["1102"]["packages"].at(0);
    // Two answers were wrong, but all eight exercises were done, and that is what this rate
    // counts.
    EXPECT_EQ(package["finish_rate"].toInt(), 100);
    EXPECT_EQ(package["exes"].size(), 8);
    EXPECT_EQ(get("/get_all_error_info").at(0)["amount"].toInt(), 2);

    const Value wrong = get("/get_unit_error_info", Value::object({{"unit_id", 1102}}))["data"];
    ASSERT_EQ(wrong.size(), 2);
    EXPECT_EQ(wrong.at(0)["package_id"].toInt(), 110201);
    // Kept for comparison: corrections for the error bank must not count as another run of the
    // package.
    const Value times = package["exes"].at(0)["finished_times"];
    post("/commit_error_exercise",
         Value::object({{"unit_id", 1102}, {"results", answers(110201, 8)}}));
    EXPECT_EQ(post("/package_list", unit)["1102"]["packages"].at(0)["exes"].at(0)["finished_times"],
              times);
    EXPECT_EQ(get("/get_all_error_info").size(), 0);
    const Value history =
        get("/get_current_course_error_bank").at(0)["course_unit_error_banks"].at(0);
    EXPECT_EQ(history["corrected_exercise_count"].toInt(), 2);
}

TEST_F(LearningTest, OnePupilOverfillsTheWheelAndAPageOfTheHistory) {
    signIn("20150005");
    // Nothing is committed here. The numbers rest on the errors that this pupil has as soon as the
    // server opens.
    EXPECT_GT(get("/get_all_error_info").size(), 7);
    const Value courses = get("/get_current_course_error_bank");
    ASSERT_EQ(courses.size(), 2);
    EXPECT_GE(courses.at(0)["course_unit_error_banks"].size(), 9);
    const Value units = courses.at(1)["course_unit_error_banks"];
    EXPECT_TRUE(units.at(0)["all_mobile_on"].toFlag());
    EXPECT_FALSE(units.at(units.size() - 1)["all_mobile_on"].toFlag());
}

TEST_F(LearningTest, TheOtherAnswersCountWhenAnExerciseWasReplacedMeanwhile) {
    signIn("20150001");
    Pupil& pupil = *server.school().pupil("20150001");
    const HomeworkUnit unit = server.school().homeworkOf(pupil).front().units.front();
    const Package& package = unit.unit->packages.front();
    Value results = answers(package.id, 100);
    // The unknown exercise is wrong on purpose: if it were counted, the rate would fall below 100,
    // and if it were kept, there would be one result too many.
    results.append(Value::object({{"eid", 999}, {"correct", 0}}));
    for (const char* path :
         {"/commit_exercise_results", "/commit_homework_results", "/commit_error_exercise"}) {
        // Results left over from the path before would hide a path that keeps nothing.
        pupil.results.clear();
        const Value report = post(path, Value::object({{"id", unit.id}, {"results", results}}));
        EXPECT_EQ(report["correct_rate"].toInt(), 100) << path;
        EXPECT_EQ(pupil.results.size(), package.exercises.size()) << path;
    }
}

TEST_F(LearningTest, ARunIsReportedAsItWentAndTheListsKeepTheBest) {
    signIn("20150001");
    const Pupil& pupil = *server.school().pupil("20150001");
    const HomeworkUnit unit = server.school().homeworkOf(pupil).front().units.front();
    const Package& package = unit.unit->packages.front();
    const int all = int(package.exercises.size());
    const auto reported = [&](const char* path, const Value& results) {
        const Value run = Value::object({{"id", unit.id}, {"results", results}});
        return post(path, run)["package_avg_score"].toInt();
    };
    // With 8 exercises the reports would be 100, then 100 / 8 = 12, then 700 / 8 = 87. In the last
    // run the seven exercises she did not reach count with the 100 of the first run, not with the
    // 0 of the second.
    for (const char* path : {"/commit_exercise_results", "/commit_homework_results"}) {
        EXPECT_EQ(reported(path, answers(package.id, all)), 100) << path;
        EXPECT_EQ(reported(path, answers(package.id, 1)), 100 / all) << path;
        // She leaves after the first, which is wrong.
        const Value first = Value::list({answers(package.id, 0).at(0)});
        EXPECT_EQ(reported(path, first), 100 * (all - 1) / all) << path;
    }
    EXPECT_EQ(progressOf(pupil, package).score, 100);
    EXPECT_EQ(progressOf(pupil, unit, package).score, 100);
}

TEST_F(LearningTest, OnlyItsOwnRunsTellWhereAHomeworkGoesOn) {
    signIn("20150001");
    Pupil& pupil = *server.school().pupil("20150001");
    const HomeworkUnit unit = server.school().homeworkOf(pupil).front().units.front();
    const Package& package = unit.unit->packages.front();
    // The id of the homework unit goes with every commit, so only the path tells a homework run
    // from the others.
    const auto commit = [&](const char* path, const Value& results) {
        post(path, Value::object({{"id", unit.id}, {"results", results}}));
    };
    // A single number in the set means that all exercises were finished equally often.
    const auto timesFinished = [&] {
        std::set<int> times;
        const Value list =
            get("/homework_package_list", Value::object({{"homework_unit_id", unit.id}}));
        const Value exercises = list["packages"].at(0)["exes"];
        for (const Value& exercise : exercises.items())
            times.insert(exercise["finished_times"].toInt());
        return times;
    };
    const Value all = answers(package.id, 3), first = Value::list({all.at(0)});
    commit("/commit_exercise_results", first);
    EXPECT_EQ(timesFinished(), std::set{0});
    commit("/commit_homework_results", all);
    commit("/commit_exercise_results", first);
    commit("/commit_error_exercise", first);
    EXPECT_EQ(timesFinished(), std::set{1});
    // Results that the school has kept from before it counted these runs.
    pupil.homework[unit.id].times.clear();
    // With the counts gone, the kept results still have to show one run.
    EXPECT_EQ(timesFinished(), std::set{1});
    commit("/commit_homework_results", first);
    // The first exercise goes on from that 1 to 2, and the others stay at 1.
    EXPECT_EQ(timesFinished(), (std::set{1, 2}));
}

TEST_F(LearningTest, ADeveloperGetsTheExercisesOfAUnitWithoutSigningIn) {
    // There is no signIn() before these calls. The id comes from the first reply, so both lists
    // must use the same numbers.
    const Value units =
        post("/dev_package_list", Value::object({{"unit_id", Value::list({1102})}}));
    const Value id = units["1102"]["packages"].at(0)["exes"].at(0)["id"];
    const Value list = post("/dev_exercise_list", Value::object({{"exe_id", Value::list({id})}}));
    ASSERT_EQ(list.size(), 1);
    EXPECT_EQ(list.at(0)["code"].toInt(), id.toInt());
}

TEST_F(LearningTest, HomeworkOfThisWeekCanBeDoneAndRewarded) {
    signIn("20150001");
    const Value page = get("/all_homework_list", Value::object({{"page_size", 5}}));
    const Value newest = page["homeworks"].at(0);
    EXPECT_EQ(newest["created_at"].text(), "2015-09-16 08:00:00");
    EXPECT_EQ(page["unfinished_count"].toInt(), 2);
    EXPECT_EQ(page["homeworks"].at(2)["finish_rate"].toInt(), 100);
    EXPECT_GT(page["homeworks"].at(2)["rank"].size(), 0);
    EXPECT_TRUE(get("/homework_course_list").at(0)["new"].toFlag());

    // The homework whose id is sent comes first on the next page: the fifth ends one page and
    // opens the other.
    const Value fifth = page["homeworks"].at(4);
    const Value next =
        get("/all_homework_list", Value::object({{"page_size", 5}, {"id", fifth["id"]}}));
    EXPECT_EQ(next["homeworks"].at(0)["id"].toInt(), fifth["id"].toInt());

    const Value unit = newest["homework_units"].at(0);
    // The reward is asked for by the result_id, while the packages and commits below go by the id
    // of the unit.
    const Value chest = Value::object({{"id", unit["result_id"]}});
    EXPECT_EQ(refusalOf(call("GET", "/gain_homework_reward", chest)), "the score is too low");
    const Value packages = get("/homework_package_list",
                               Value::object({{"homework_unit_id", unit["id"]}}))["packages"];
    for (const Value& package : packages.items())
        post("/commit_homework_results",
             Value::object({{"id", unit["id"]},
                            {"package_id", package["id"]},
                            {"results", answers(package["id"].toInt(), 100)}}));
    // Read after the runs, so that gold they may have paid is not taken for the reward.
    const int before = gold();
    EXPECT_EQ(get("/gain_homework_reward", chest)["gold"].toInt(), 20);
    // Asking again gives the same answer, but the balance below shows that the gold is added just
    // once.
    EXPECT_EQ(get("/gain_homework_reward", chest)["gold"].toInt(), 20);
    EXPECT_EQ(gold(), before + 20);
    EXPECT_EQ(get("/homework_rewards_list")["rewards"].at(0).at(0).text(), "2015-09-16");

    clock.advance(7 * 24 * 3600 * 1000LL);
    EXPECT_FALSE(get("/get_daily_homework_finished")["finished"].toFlag());
}

TEST_F(LearningTest, WhatWasGivenStaysWhenPlansAndCoursesChange) {
    // The closing brace is left off so that further fields, such as units_taught, can be added
    // behind.
    const QByteArray plan = R"({"clazz_id": 1, "course_id": 11, "weekdays": [1, 3])";
    const Curriculum& lessons = server.school().curriculum;
    const QStringList before = given(lessons, plan + "}");
    // Two days a week for four weeks, with two units each, make 16.
    ASSERT_EQ(before.size(), 16);
    // Schools that did not keep what they gave have results under these numbers.
    EXPECT_TRUE(before.front().startsWith("45728200: "));

    EXPECT_EQ(given(lessons, R"({"clazz_id": 2, "course_id": 21, "weekdays": [3]}, )" + plan + "}"),
              before);
    EXPECT_EQ(given(lessons, plan + R"(, "units_taught": 5})"), before);
    Curriculum longer = lessons;
    // The course gets one more unit at its end, a copy of the first under another id. `longer` is
    // itself a copy, so the server's curriculum keeps its length.
    std::vector<Unit>& units = std::ranges::find(longer.courses, 11, &Course::id)->units;
    units.push_back(units.front());
    units.back().id = 1;
    EXPECT_EQ(given(longer, plan + "}"), before);
    EXPECT_EQ(given(lessons, ""), before);
    EXPECT_EQ(given(lessons, plan + "}"), before);

    clock.advance(7 * 24 * 3600 * 1000LL);
    // The newest come first. The week adds two homeworks, or 4 units, at the front and pushes the
    // oldest 4 out, so behind the new ones stand the first 12 of before.
    EXPECT_EQ(given(lessons, plan + "}").mid(4), before.first(12));
}

TEST_F(LearningTest, APlanGivesNothingForDaysBeforeItBeganOrChanged) {
    const auto unitsAfter = [&](int days, const QByteArray& weekdays) {
        clock.advance(days * 24 * 3600 * 1000LL);
        const QByteArray plan = R"({"clazz_id": 1, "course_id": 11, "weekdays": [)" + weekdays;
        return given(server.school().curriculum, weekdays.isEmpty() ? "" : plan + "]}").size();
    };
    // It is a Wednesday. A homework has two units, and is shown for four weeks.
    EXPECT_EQ(unitsAfter(0, "1, 3"), 16);
    EXPECT_EQ(unitsAfter(2, ""), 16);
    // The 4 units are those of the first Wednesday and the Monday before it. The lesson days since
    // then passed without a plan and give nothing, although the plan is back.
    EXPECT_EQ(unitsAfter(22, "1, 3"), 4) << "Saturday after the holidays";
    // Those two homeworks have dropped out by this day, and only yesterday's is left.
    EXPECT_EQ(unitsAfter(3, "1, 3"), 2) << "Tuesday";
    // Thursday and Friday were already over when the plan took them up, so Monday's two units stay
    // alone.
    EXPECT_EQ(unitsAfter(5, "1, 4, 5"), 2) << "Sunday, with other days from now on";
    EXPECT_EQ(unitsAfter(1, "1, 4, 5"), 4) << "Monday";
}

TEST_F(LearningTest, ANewSchoolHasHomeworkToDoWheneverItOpens) {
    rt::writeFile(folder.filePath("school.json"), R"({
        "pupils": [{"passport_id": "1", "clazzs": [1], "skill": 100}],
        "homework": [{"clazz_id": 1, "course_id": 11, "weekdays": [1, 3]}]})");
    // Fourteen steps of 12 hours lead through a whole week, so a school opens on every weekday.
    // Nothing is saved in between, so each turn starts afresh.
    for (int halfDay = 0; halfDay < 14; ++halfDay) {
        School school(server.school().curriculum, folder.path());
        const Pupil& pupil = *school.pupil("1");
        const std::vector<Homework> given = school.homeworkOf(pupil);
        const auto isOpen = [&](const Homework& homework) {
            return progressOf(pupil, homework).finishRate == 0;
        };
        const auto open = std::ranges::count_if(given, isOpen);
        EXPECT_TRUE(isOpen(given.front()) && open <= 2) << qPrintable(school.now().toString());
        clock.advance(12 * 3600 * 1000);
    }
}

TEST_F(LearningTest, WhoImprovesAGoodHomeworkKeepsHerPlace) {
    const Homework given = server.school().homeworkOf(*server.school().pupil("20150001")).front();
    const auto workThrough = [&](const QString& pupil, int wrong) {
        signIn(pupil);
        for (const HomeworkUnit& unit : given.units)
            for (const Package& package : unit.unit->packages) {
                // exchange() hands the mistakes to the first package and leaves 0 for the rest, so
                // 1 means a single wrong answer in the whole homework.
                const int right = int(package.exercises.size()) - std::exchange(wrong, 0);
                post("/commit_homework_results",
                     Value::object({{"id", unit.id}, {"results", answers(package.id, right)}}));
            }
        // The minute keeps the runs apart in time, so that their order is clear.
        clock.advance(60'000);
    };
    // Her first run is the earliest but has a mistake, and the other pupil then makes none. Her
    // improvement comes last and must not cost her the earlier place.
    workThrough("20150006", 1);
    workThrough("20150002", 0);
    workThrough("20150006", 0);
    const Value ranks = get("/all_homework_list")["homeworks"].at(0)["rank"];
    ASSERT_EQ(ranks.size(), 2);
    EXPECT_EQ(ranks.at(0)["passport_id"].text(), "20150006");
}

TEST_F(LearningTest, WhatTheTeacherMarksHasNoOtherScoreInPracticeAndInHomework) {
    const Place essay = server.school().curriculum.find("CLZ_IQ_PTS", "kids");
    // The homework takes in as many units as the course has, so that the unit of the essay is
    // among them. The find() below is used unchecked and relies on this.
    const int everyUnit = int(essay.course->units.size());
    server.school().homeworkBook =
        HomeworkBook({{1, essay.course->id, {3}, 80, everyUnit, 0, "homework"}});
    const Homework given = server.school().homeworkOf(*server.school().pupil("20150002")).front();
    const int unitId = std::ranges::find(given.units, essay.unit, &HomeworkUnit::unit)->id;
    signIn("20150002");
    for (const Exercise& exercise : essay.package->exercises)
        post(
            "/commit_subjective_exercise",
            Value::object({{"results", Value::object({{"eid", exercise.id}, {"choice", "Hi."}})}}));

    // Both replies are about the same package, but the homework lists all packages of the unit, so
    // its place among them is needed.
    const int place = int(essay.package - essay.unit->packages.data());
    const auto expectScore = [&](int score) {
        const Value homework =
            get("/homework_package_list", Value::object({{"homework_unit_id", unitId}}));
        const Value practice =
            post("/unit_package_info",
                 Value::object({{"unit_id", essay.unit->id}, {"package_id", essay.package->id}}));
        EXPECT_EQ(homework["packages"].at(place)["avg_score"].toInt(), score);
        EXPECT_EQ(practice["package"]["avg_score"].toInt(), score);
    };
    // The tablet rates one of the two texts 100, and the other 0.
    const Value run = Value::object({{"id", unitId}, {"results", answers(essay.package->id, 1)}});
    post("/commit_homework_results", run);
    // Before the texts are marked, the tablet's own rating counts: (100 + 0) / 2.
    expectScore(50);
    clock.advance(11 * 60'000);
    // Once the marks are there they replace that rating, and the same run committed again must not
    // bring back the 50.
    expectScore(90);
    post("/commit_homework_results", run);
    expectScore(90);
}

TEST_F(LearningTest, TheStudyReportShowsHerMarkedWorkToHerParentsOnly) {
    const auto reportFor = [&](const QString& passportId, const Value& loginToken) {
        const Value fields =
            Value::object({{"passport_id", passportId}, {"login_token", loginToken}});
        return fetch("GET", server.httpsUrl("/studentreport/subjective_homework"), fields)
            .body.toStdString();
    };
    const auto newToken = [&] { return get("/generate_qm_login_token")["qm_logon_token"]; };
    const Exercise& essay = *server.school().curriculum.find("CLZ_IQ_PTS", "vorizeviz").exercise;
    signIn("20150001");
    const QString recording = server.files().keepWork("20150001", "sound", "wav");
    // The < shows whether her text is escaped in the page. The recording is sent as a full URL,
    // but the report has to name it by its path alone.
    const Value answer = Value::list({"I <3 dogs.", server.httpsUrl(recording)});
    post("/commit_subjective_exercise",
         Value::object({{"results", Value::object({{"eid", essay.id}, {"choice", answer}})}}));
    // The work is not marked yet, so even the right pupil with a good token sees nothing of it.
    EXPECT_THAT(reportFor("20150001", newToken()), Not(HasSubstr("dogs")));

    clock.advance(11 * 60'000);
    const Value hers = newToken();
    EXPECT_THAT(reportFor("20150001", hers),
                AllOf(HasSubstr("The ____."), HasSubstr("I &lt;3 dogs."),
                      HasSubstr("src=\"" + recording.toStdString()), HasSubstr("90 分"),
                      HasSubstr("2015年9月16日")));
    signIn("20150002");
    // Her passport_id comes with somebody else's token and with none; her own token comes with
    // another passport_id and with an empty one.
    const std::pair<const char*, Value> strangers[] = {
        {"20150001", newToken()}, {"20150001", ""}, {"20150002", hers}, {"", hers}};
    for (const auto& [passportId, token] : strangers)
        EXPECT_THAT(reportFor(passportId, token), Not(HasSubstr("dogs"))) << passportId;
}

TEST_F(LearningTest, PackagesHoldEveryFileThatTheirExercisesName) {
    signIn("20150001");
    for (int scale : {1, 2}) {
        const Value units = post("/package_bin_resource_list",
                                 Value::object({{"course_id", 11}, {"scale_factor", scale}}));
        ASSERT_EQ(units.size(), std::ssize(server.school().curriculum.course(11)->units));
        for (const auto& [unitId, packages] : units.members())
            for (const auto& [id, info] : packages.members()) {
                const Received zip = fetch("GET", server.httpUrl(packagePath(id.toInt(), scale) +
                                                                 "?" + info["md5"].text()));
                EXPECT_EQ(QCryptographicHash::hash(zip.body, QCryptographicHash::Md5).toHex(),
                          info["md5"].text().toLatin1());
                const auto archive = rt::ZipArchive::fromBytes(zip.body);
                const Package* package = server.school().curriculum.package(id.toInt());
                const QString scaled = scale == 1 ? "/1024x768/" : "/2048x1536/";
                // A .zip name stands for a folder with an archive for each scale: at scale 2,
                // a.zip is looked for as a/2048x1536/skeleton.zip under the package's id. `file`
                // is a copy because replace() changes it.
                for (QString file : package->files())
                    EXPECT_TRUE(
                        archive->has(id + "/" + file.replace(".zip", scaled + "skeleton.zip")))
                        << file;
            }
    }
}

TEST_F(LearningTest, AWorkCanBeUploaded) {
    signIn("20150001");
    Value work = Value::object({{"passport_id", "20150001"},
                                {"image_content", QString(QByteArray("picture").toBase64())},
                                {"file_ext", "jpg"},
                                {"validate_key", "stolen"}});
    const QString upload = server.httpsUrl("/qm/ugc/upload");
    EXPECT_EQ(refusalOf(Value::fromJson(fetch("POST", upload, work).body)), "invalid upload token");
    // Only the key is replaced and the rest of the upload stays the same, so the key alone
    // decides.
    work.set("validate_key", get("/generate_upload_token")["upload_token"]);
    const Value kept = Value::fromJson(fetch("POST", upload, work).body);
    // The picture is sent as base64 and has to come back as plain bytes.
    EXPECT_EQ(fetch("GET", kept["info"].text()).body, "picture");
}

}  // namespace school
