/*
 * Checks that pupils' work survives a full disk, the move from an older file and a reply that has
 * yet to arrive. The tests change a School in memory, save it, and open another on the same
 * temporary folder, which can know only what reached the disk. The constructor writes school.json,
 * which names the pupils, before any school opens.
 */
#include "runtime/base/Directories.h"
#include "runtime/data/Database.h"
#include "schoolserver/server/StudentApi.h"
#include "schoolserver/server/WorkFilms.h"
#include "testing/Testing.h"

#include <QTemporaryDir>

#include <csignal>
#include <sys/resource.h>

using rt::Value;
using testing::ElementsAre;

namespace school {
namespace {

/// A small school that keeps its pupils' work in a folder.
class KeepingTest : public testing::Test {
protected:
    KeepingTest() {
        write("school.json", R"({"pupils": [{"passport_id": "1", "invitations": [5, 6]},
                                            {"passport_id": "2"}]})");
    }

    void write(const QString& file, const QByteArray& content) {
        ASSERT_TRUE(rt::writeFile(folder.filePath(file), content));
    }
    School open() { return School({}, folder.path(), folder.path()); }
    int goldOf(const char* pupil) { return open().pupil(pupil)->gold; }

    static void onAFullDisk(const std::function<void()>& act) {
        // A write past the limit raises SIGXFSZ, which would kill the process; with the signal
        // ignored the write merely fails. Only the soft limit is lowered, since a process without
        // privileges could not raise the hard one again.
        const auto onSignal = std::signal(SIGXFSZ, SIG_IGN);
        rlimit before{};
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit none{0, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
        act();
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, onSignal);
    }

    QTemporaryDir folder;
};

TEST_F(KeepingTest, WhatDidNotFitOnTheDiskIsSavedTheNextTime) {
    School school = open();
    school.pupil("1")->gold = 7;
    testing_support::LogCapture log;
    onAFullDisk([&] { school.save(); });
    EXPECT_THAT(log.lines.join("\n").toStdString(), testing::HasSubstr("work is not saved"));
    EXPECT_EQ(goldOf("1"), 0);
    // Only pupil 2 changes here, but the save must also bring the 7 that did not fit before.
    school.pupil("2")->gold = 8;
    school.save();
    EXPECT_EQ(goldOf("1"), 7);
    EXPECT_EQ(goldOf("2"), 8);
}

TEST_F(KeepingTest, TheFileOfAnOlderSchoolIsTakenOverOnceAndWhole) {
    const QString token = "hers";
    write("pupils.json", R"({"pupils": [{"passport_id": "1", "gold": 7},
                                        {"passport_id": "3", "gold": 9}],
                             "logins": {"sessions": [{"passport_id": "3", "login_token": "hers"}]}})");
    // It was killed, or found no room, before it had taken over anything.
    rt::Database(folder.filePath("pupils.db")).dispose();
    // Pupil 3 stands only in pupils.json, so the 9 has to come from there even while nothing can
    // be written.
    onAFullDisk([&] { EXPECT_EQ(goldOf("3"), 9); });
    {
        School school = open();
        EXPECT_TRUE(school.sessions.withLoginToken("3", "", token));
        school.pupil("1")->gold = 8;
        school.save();
    }
    // Taking the old file over a second time would bring back its 7.
    EXPECT_EQ(goldOf("1"), 8);
    EXPECT_EQ(goldOf("3"), 9);
    EXPECT_TRUE(open().sessions.withLoginToken("3", "", token));
}

TEST_F(KeepingTest, WhatAPupilHasHeardIsSavedWithTheNextCallOfAnybody) {
    School school = open();
    Files files("", folder.path());
    WorkFilms films(files);
    StudentApi api(school, files, films, "");
    const Value ticket =
        Value::object({{"request_token", school.sessions.signIn("1", "tablet").requestToken}});
    const Reply reply = api.answer({.method = "GET",
                                    .path = "/apis/dorvihub_student/get_last_invite_message",
                                    .fields = ticket});
    school.save();
    EXPECT_THAT(open().pupil("1")->invitations, ElementsAre(5, 6));
    // Until this runs the message counts as not heard, which is why the save above kept both.
    reply.onArrival();
    school.save();
    EXPECT_THAT(open().pupil("1")->invitations, ElementsAre(6));
}

}  // namespace
}  // namespace school
