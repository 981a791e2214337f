/*
 * Checks the school server from outside, through real replies: spoiled and late answers,
 * certificates, files, the Date header and what a restart keeps. The tests on the fixture use its
 * server and its manual clock. The last test makes its own servers, because it has to end one and
 * start another in the same folder.
 */
#include "SchoolTest.h"

using rt::Value;

namespace school {

using ServerTest = SchoolTest;

TEST_F(ServerTest, AnswersCanBeSpoiled) {
    const QString login = server.httpsUrl("/apis/dorvihub_student/login");
    const QString file = server.httpUrl("/app/dorvi/course/vorizeviz_all_in_one.conf.json");
    const QByteArray whole = fetch("GET", file).body;

    // With once a fault spoils a single answer, so the second request gets the usual 200. The
    // faults below have no once and stay until the next setFault for the same key or clearFaults.
    server.setFault("/login", Fault::httpStatus(503).once());
    EXPECT_EQ(fetch("POST", login).status, 503);
    EXPECT_EQ(fetch("POST", login).status, 200);

    server.setFault("/login", Fault::code("001"));
    EXPECT_EQ(refusalOf(Value::fromJson(fetch("POST", login).body)), "001");
    server.setFault("/login", Fault::answer("<html>Welcome to our hotel</html>"));
    EXPECT_EQ(fetch("POST", login).body, "<html>Welcome to our hotel</html>");
    server.setFault("/login", Fault::answer(R"({"success": true})"));
    EXPECT_THAT(fetch("POST", login).headers,
                testing::Contains(testing::Pair(testing::_, "application/json")));
    server.setFault("/login", Fault::cut());
    EXPECT_EQ(fetch("POST", login).error, QNetworkReply::RemoteHostClosedError);

    // A part of the path is enough as the key. The reply ends in an error, with fewer bytes than
    // the whole file that was read at the start.
    server.setFault(".conf.json", Fault::cut(300));
    const Received part = fetch("GET", file);
    EXPECT_NE(part.error, QNetworkReply::NoError);
    EXPECT_LT(part.body.size(), whole.size());
    server.clearFaults();
    EXPECT_EQ(fetch("GET", file).body, whole);
}

TEST_F(ServerTest, SlowAnswersComeWhenTheClockSaysSo) {
    server.setFault("/slow", Fault::delay(30000));
    server.setFault("/silent", Fault::silence());
    const auto slow = send("GET", server.httpUrl("/slow"));
    const auto silent = send("GET", server.httpUrl("/silent"));
    // Both requests must have arrived before the clock moves; a delay that began after the advance
    // would end later than the test expects.
    ASSERT_TRUE(testing_support::waitUntil([&] { return server.requests().size() == 2; }));
    clock.advance(29999);
    EXPECT_FALSE(testing_support::waitUntil([&] { return slow->isFinished(); }, 100));
    clock.advance(1);
    EXPECT_TRUE(testing_support::waitUntil([&] { return slow->isFinished(); }));
    EXPECT_FALSE(silent->isFinished());
}

TEST_F(ServerTest, OnlyTheSchoolsAuthorityMakesItTrusted) {
    const QString path = "/app/dorvi/vorizeviz_android.version.txt";
    EXPECT_EQ(fetch("GET", server.httpsUrl(path)).status, 200);
    EXPECT_EQ(fetch("GET", server.httpsUrl(path).replace("127.0.0.1", "localhost")).status, 200);
    // This manager has not been given the school's authority, so the handshake fails and no HTTP
    // status comes.
    QNetworkAccessManager stranger;
    const std::unique_ptr<QNetworkReply> reply(
        stranger.get(QNetworkRequest(QUrl(server.httpsUrl(path)))));
    ASSERT_TRUE(testing_support::waitUntil([&] { return reply->isFinished(); }));
    EXPECT_EQ(reply->error(), QNetworkReply::SslHandshakeFailedError);
}

TEST_F(ServerTest, ServesFilesFromItsFoldersOnly) {
    server.files().put("/app/dorvi/abTest.json", "{}");
    // The first file is found in spite of its query. The last two paths write a dot as %2e or a
    // slash as %2f to climb out of the folder, and get 404 like a missing file.
    const std::pair<const char*, int> paths[] = {
        {"/app/dorvi/abTest.json?t=1", 200},
        {"/app/dorvi/modules/vorizeviz_1.0.5.json", 200},
        {"/studentreport/subjective_homework?passport_id=1", 200},
        {"/app/dorvi/course/99/1024x768/cover.png", 404},
        {"/%2e%2e/files.stamp", 404},
        {"/..%2fcertificates/server.key", 404},
    };
    for (const auto& [path, status] : paths)
        EXPECT_EQ(fetch("GET", server.httpUrl(path)).status, status) << path;
    EXPECT_EQ(fetch("GET", server.httpUrl("/app/dorvi/abTest.json")).body, "{}");
}

TEST_F(ServerTest, TellsTheSchoolsTime) {
    // Two days after Wednesday the 16th is Friday the 18th. The hour is not compared, as the clock
    // is set in local time and the header is in GMT.
    server.school().clockOffsetMs = 2 * 24 * 3600 * 1000;
    const Received answer = fetch("GET", server.httpUrl("/"));
    const auto date =
        std::ranges::find(answer.headers, "Date", &QNetworkReply::RawHeaderPair::first);
    ASSERT_NE(date, answer.headers.end());
    EXPECT_TRUE(date->second.startsWith("Fri, 18 Sep 2015 ")) << date->second.toStdString();
}

TEST(SchoolProgram, ARestartedSchoolKnowsWhatThePupilsDid) {
    const QTemporaryDir folder;
    QString token;
    {
        // The block ends the first server before the second opens the same folder, so gold,
        // homework and login token can only come from there.
        SchoolServer server({.folder = folder.path()});
        token = server.school().sessions.signIn("20150001", "tablet").loginToken;
        server.school().pupil("20150001")->gold = 777;
        server.school().save();
    }
    SchoolServer server({.folder = folder.path()});
    EXPECT_EQ(server.school().pupil("20150001")->gold, 777);
    EXPECT_FALSE(server.school().pupil("20150001")->homework.empty());
    EXPECT_TRUE(server.school().sessions.withLoginToken("20150001", "tablet", token));
}

}  // namespace school
