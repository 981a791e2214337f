/*
 * Checks the account database on a real SQLite file: how it is created, migrated, written and
 * recovered after a kill. Shell wires a DBProxy into a facade, so building another Shell on the
 * same dbFile stands for a restart. The tests act through DBProxy and look at the result through
 * it or through a separate Database on the same file, which also serves to plant rows and
 * triggers. Two tests fork a child that plays the app and kill it; the parent opens the file again
 * only after the child has been reaped.
 */
#include "StorageTest.h"
#include "runtime/base/Error.h"
#include "shell/core/model/courses/CourseVo.h"
#include "shell/core/model/database/MigrationManager.h"
#include "shell/core/model/packages/DLC.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QElapsedTimer>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using rt::Database;
using rt::Error;
using testing::HasSubstr;

namespace {

/// The shell as far as the database needs it.
struct Shell {
    // Construction is the whole start: the Error of a bad migration leaves this constructor, which
    // is what failureOf catches.
    explicit Shell(const std::shared_ptr<DBConfigProxy>& config,
                   const rt::XmlElement::Ptr& migrations)
        : db(std::make_shared<DBProxy>(migrations)) {
        facade.registerProxy(config);
        facade.registerProxy(db);
    }
    rt::Facade facade;
    std::shared_ptr<DBProxy> db;
};

class DatabaseTest : public StorageTest {
protected:
    // Works on the same dbFile each time, so a bare start() whose result is dropped is a full
    // start followed by an exit.
    Shell start() { return Shell(config(), shippedMigrations()); }

    // The user is not stored yet; that is left to exchangeUser or updateUser. The name is derived
    // from the id, so pupil("4") is called 小4.
    static User::Ptr pupil(const QString& passportId, const QString& state = "guide_finished") {
        const auto user = std::make_shared<User>();
        user->passportId = passportId;
        user->state = state;
        user->avatarName = "小" + passportId;
        return user;
    }
    QStringList passportIds(const std::vector<User::Ptr>& users) {
        QStringList ids;
        for (const auto& user : users)
            ids += user->passportId;
        return ids;
    }
    // Only rt::Error becomes text. Another exception passes through and fails the test, and a
    // start that succeeds yields "none".
    QString failureOf(const std::function<void()>& start) {
        try {
            start();
        } catch (const Error& error) {
            return error.message();
        }
        return "none";
    }
    // Reads through a connection of its own. There is no ORDER BY, so ElementsAre also depends on
    // the order in which SQLite hands out the rows.
    std::vector<int> appliedVersions() {
        std::vector<int> versions;
        for (const auto& row : Database(dbFile).execute("SELECT version FROM migration"))
            versions.push_back(row["version"].toInt());
        return versions;
    }
    /// The file as an app left it whose last migration was this one.
    void makeDatabaseOfVersion(int version) {
        QDir().mkpath(folder.filePath("storage"));
        // QFile::copy refuses to overwrite, so without this the file of the former round would
        // stay.
        QFile::remove(dbFile);
        QFile::copy(APP_FILES "/configs/migrations/firstTimeDbWithGoodData.db", dbFile);
        const auto database = std::make_shared<Database>(dbFile);
        MigrationManager manager(database);
        for (const auto& element : shippedMigrations()->childrenNamed("migration")) {
            // Relies on ascending ids, as the loop ends at the first one beyond the version. With
            // version 0 no migration is added at all.
            if (element->integer("id") > version) break;
            Migration& migration = manager.migrations.emplace_back(element->integer("id"));
            for (const auto& sql : element->childrenNamed("sql"))
                migration.appendSqlStatement(sql->attribute("content"));
        }
        manager.migrate();
        const auto run = [&](const char* sql) { database->execute(sql); };
        run("CREATE TABLE keychain (id INTEGER PRIMARY KEY AUTOINCREMENT, key TEXT, value TEXT,"
            " created_at DATE, updated_at DATE, marked_for_deletion BOOLEAN)");
        // Both tokens are stored readable, and the second one has no matching row in users. The
        // upgrade must not leave either of them in plain text.
        run("INSERT INTO keychain VALUES (1, '20150001', 'plain-token', 5, 5, 0),"
            " (2, '20150009', 'plain-token of a login that failed later', 5, 5, 0)");
        run("INSERT INTO users (id, passport_id, avatar_name, gold, state, record_pw, bg_sound,"
            " created_at, updated_at, marked_for_deletion)"
            " VALUES (7, '20150001', '王小雨', 120, 'guide_finished', 1, 0, 5, 5, 0)");
        run("INSERT INTO dlc (name, pack_download, hash, marked_for_deletion)"
            " VALUES ('11', 1, 'abc', 0)");
        // Refers to the users row with id 7 inserted above, the one that findLastUser has to come
        // up with after the upgrade.
        run("UPDATE appconfig SET last_user = 7");
        // The two tables below are filled from version 1 on; laterRows in the upgrade test mirrors
        // this condition and must change with it.
        if (version < 1) return;
        run("INSERT INTO course (created_at, name, course_id, marked_for_deletion)"
            " VALUES (5, 'Hello', 11, 0)");
        run("INSERT INTO local_store (created_at, name, type, downloaded, marked_for_deletion)"
            " VALUES (5, 'song', 'mv', 1, 0)");
    }
};

}  // namespace

TEST_F(DatabaseTest, EveryEarlierVersionIsBroughtUpToDateWithoutLoss) {
    // 0 is the shipped file without an applied migration; 6 already has them all, so that start
    // must add none.
    for (int version = 0; version <= 6; ++version) {
        SCOPED_TRACE(version);
        makeDatabaseOfVersion(version);
        {
            const Shell shell = start();
            DBProxy& db = *shell.db;
            db.findLastUser();
            ASSERT_TRUE(db.currentUser());
            EXPECT_EQ(db.currentUser()->avatarName, "王小雨");
            EXPECT_EQ(db.currentUser()->gold, 120);
            EXPECT_TRUE(db.currentUser()->recordPw);
            EXPECT_FALSE(db.currentUser()->bgSound);
            EXPECT_EQ(db.getSecret("20150001"), "plain-token");
            ASSERT_EQ(db.getDlcList().size(), 1u);
            EXPECT_EQ(db.getDlcList()[0]->hash, "abc");
            const size_t laterRows = version < 1 ? 0 : 1;
            EXPECT_EQ(db.getCourseList().size(), laterRows);
            EXPECT_EQ(db.getLocalStoreByType("mv").size(), laterRows);
            // Writing the user back shows that the upgraded table also accepts changes, not just
            // reads.
            db.currentUser()->setLastMvInfo("11", "song");
            EXPECT_TRUE(db.updateUser(db.currentUser()));
        }
        EXPECT_THAT(appliedVersions(), testing::ElementsAre(1, 2, 3, 4, 5, 6));
        // Searches the raw bytes instead of running a query, so remains of an overwritten or
        // deleted row in unused parts of the file count too. The shell above has gone out of scope
        // by now.
        QFile file(dbFile);
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        EXPECT_FALSE(file.readAll().contains("plain-token"));
    }
}

TEST_F(DatabaseTest, AMigrationIsAppliedOnceThoughTheClockWentBack) {
    makeDatabaseOfVersion(3);
    // Versions 4 to 6 are recorded after this reset, so the recorded times say nothing about which
    // migrations the file already has.
    clock.setWallTime(1000);
    start();
    EXPECT_THAT(appliedVersions(), testing::ElementsAre(1, 2, 3, 4, 5, 6));
    // A row for a version that the shipped list does not contain, with a time of 500, before the
    // clock's 1000. The next start must neither trip over it nor apply 1 to 6 again.
    Database(dbFile).execute("INSERT INTO migration VALUES (9, 500)");
    start();
    EXPECT_THAT(appliedVersions(), testing::ElementsAre(1, 2, 3, 4, 5, 6, 9));
}

TEST_F(DatabaseTest, AFailingMigrationChangesNothingAndStopsTheStart) {
    const auto migrations = [](const char* text) { return rt::XmlElement::parse(text); };
    const QString failure = failureOf([&] {
        Shell(config(),
              migrations("<root>"
                         "<migration id='1'><sql content='CREATE TABLE one (id)'/></migration>"
                         "<migration id='2'><sql content='CREATE TABLE two (id)'/>"
                         "<sql content='CREATE TABLE two (id);'/></migration>"
                         "<migration id='3'><sql content='CREATE TABLE three (id)'/></migration>"
                         "</root>"));
    });
    // Migration 2 creates its table twice, so its second statement fails. The first one must be
    // rolled back with it, while migration 1, already complete, stays, and 3 is not reached.
    EXPECT_THAT(failure.toStdString(), HasSubstr("two"));
    EXPECT_THAT(appliedVersions(), testing::ElementsAre(1));
    Database database(dbFile);
    EXPECT_TRUE(database.hasTable("one"));
    EXPECT_FALSE(database.hasTable("two") || database.hasTable("three"));

    // The file is still at version 1, so migration 2 is due again. Its sql element has no content,
    // which is reported before anything runs, with nothing after the colon.
    EXPECT_EQ(failureOf([&] {
                  Shell(config(), migrations("<root><migration id='2'><sql/></migration></root>"));
              }),
              "illegal sql statement: ");
    EXPECT_EQ(failureOf([] { MigrationManager(nullptr).migrate(); }), "No SQLConnection provided");
}

TEST_F(DatabaseTest, AFirstStartThatWasKilledAtAnyMomentIsMadeGoodByTheNext) {
    int done[2];
    ASSERT_EQ(pipe(done), 0);
    qint64 whole = 0;  // µs that a start takes
    // The first round, 10, finds whole at 0, waits for the child's mark and so measures a full
    // start. The later rounds kill after a share of that time: with 50000 µs measured, round 3
    // kills after 15000 and round 0 at once.
    for (int tenth = 10; tenth >= 0; --tenth) {
        SCOPED_TRACE(tenth);
        // Without this only the first round would be a first start; the others would find a
        // finished database.
        QDir(folder.filePath("storage")).removeRecursively();
        QElapsedTimer timer;
        timer.start();
        const pid_t app = fork();
        // The child must not leave this block, or it would go on running the tests as a second
        // copy of the parent. It waits in pause() for the kill, and _exit skips the destructors
        // and exit handlers inherited from the parent.
        if (app == 0) {
            const Shell shell = start();
            shell.db->exchangeUser(pupil("1"));
            if (::write(done[1], "!", 1) == 1) pause();
            _exit(1);
        }
        char mark;
        if (whole != 0)
            usleep(whole * tenth / 10);
        else if (::read(done[0], &mark, 1) == 1)
            whole = timer.nsecsElapsed() / 1000;
        kill(app, SIGKILL);
        // Returns once the child is gone, so its locks on the file are released before the parent
        // opens it.
        waitpid(app, nullptr, 0);

        const Shell shell = start();
        const int accounts = shell.db->quantityOfUsers();
        // In round 10 the mark came after exchangeUser, so the account must be there. An earlier
        // kill may fall before or after that save, so none or one is right, but no more.
        EXPECT_TRUE(tenth == 10 ? accounts == 1 : accounts <= 1) << accounts;
        EXPECT_TRUE(shell.db->updateUser(pupil("2")));
        EXPECT_EQ(shell.db->quantityOfUsers(), accounts + 1);
    }
    ::close(done[0]);
    ::close(done[1]);
}

TEST_F(DatabaseTest, AKilledAppLosesNothingThatItHadSaved) {
    // Creates and migrates the file beforehand, so that the kill hits ordinary saving and not a
    // first start.
    start();
    int progress[2];
    ASSERT_EQ(pipe(progress), 0);
    const pid_t app = fork();
    if (app == 0) {
        const Shell shell = start();
        // One object serves all rounds, so the saves update a single row and one account is
        // expected at the end.
        const auto user = pupil("1");
        for (int i = 1;; ++i) {
            user->gold = i;
            shell.db->exchangeUser(user);
            shell.db->saveAndUpdateSecret("1", "token" + QString::number(i));
            shell.db->saveAndUpdateKeychainVo("setting", QString::number(i));
            // Reported only after all three saves have returned, so a number that reaches the
            // parent stands for data that must survive.
            if (::write(progress[1], &i, sizeof i) < 0) _exit(1);
        }
    }
    ::close(progress[1]);
    int saved = 0;
    while (saved < 100)
        ASSERT_EQ(::read(progress[0], &saved, sizeof saved), int(sizeof saved));
    kill(app, SIGKILL);
    waitpid(app, nullptr, 0);
    // Reads what the child had still put into the pipe, so saved ends as its last report. The loop
    // can end because the child is dead and the parent has closed its own write end; otherwise
    // read would block.
    while (::read(progress[0], &saved, sizeof saved) > 0) {
    }
    ::close(progress[0]);

    const Shell shell = start();
    shell.db->findLastUser();
    ASSERT_EQ(shell.db->currentUserPassportId(), "1");
    // At least, not exactly: the child may have been killed in the next round. After a last report
    // of 137, gold may be 138 while the token is still token137.
    EXPECT_GE(shell.db->currentUser()->gold, saved);
    EXPECT_GE(shell.db->getSecret("1").mid(5).toInt(), saved);
    EXPECT_GE(shell.db->getKeychainValue("setting").toInt(), saved);
    EXPECT_EQ(shell.db->quantityOfUsers(), 1);
}

TEST_F(DatabaseTest, TheKeychainKeepsOneValueForEachKey) {
    ServiceProxy::VERSION_CODE = "vorizeviz_1.0.0";
    const QString& versionKey = DBProxy::KEY_COURSE_ASSETS_VERSION;
    {
        const Shell shell = start();
        DBProxy& db = *shell.db;
        EXPECT_EQ(db.getKeychainValue(versionKey), "vorizeviz_1.0.0");
        // A null string means that the key has no row, whereas a stored empty value comes back
        // empty but not null. Callers can tell the two apart only by isNull().
        EXPECT_TRUE(db.getKeychainValue("new").isNull());
        EXPECT_TRUE(db.saveAndUpdateKeychainVo("new", ""));
        EXPECT_FALSE(db.getKeychainValue("new").isNull());
        EXPECT_TRUE(db.saveAndUpdateSecret("1", "secret-token"));
        EXPECT_TRUE(db.saveAndUpdateSecret("2", ""));
        EXPECT_EQ(db.getSecret("1"), "secret-token");
        EXPECT_EQ(db.getSecret("2").isNull(), false);
        EXPECT_TRUE(db.getSecret("3").isNull());
    }
    ServiceProxy::VERSION_CODE = "vorizeviz_1.0.1";
    EXPECT_EQ(start().db->getKeychainValue(versionKey), "vorizeviz_1.0.1");
    const auto rows = Database(dbFile).execute("SELECT value FROM keychain ORDER BY id");
    // By id these are the version key, "new" and the secrets of "1" and "2". The second version
    // replaced the first in its row, and rows[2] is the secret that must not be readable.
    ASSERT_EQ(rows.size(), 4u);
    EXPECT_FALSE(rows[2]["value"].toString().contains("secret-token"));
}

TEST_F(DatabaseTest, ListsTheAccountsOfThisTablet) {
    const Shell shell = start();
    DBProxy& db = *shell.db;
    EXPECT_EQ(db.getUsedUserListStr(), "\n此设备无账号信息");
    // Pupils 1, 3 and 4 belong in the lists. The guest and number 5, whose state is null, are left
    // out of them but still count in quantityOfUsers.
    const std::pair<const char*, const char*> accounts[] = {{"1", "guide_finished"},
                                                            {"2", "guest"},
                                                            {"3", ""},
                                                            {"4", "guide_finished"},
                                                            {"5", nullptr}};
    for (const auto& [id, state] : accounts) {
        // Gives each save a time of its own; with equal times the order by update date would be
        // undefined.
        clock.advance(1000);
        db.exchangeUser(pupil(id, QString(state)));
    }
    clock.advance(1000);
    // Saving pupil 1 again makes it the latest, so the order by date becomes 1, 4, 3.
    db.updateUser(db.checkPassportIdExistence("1"));
    const User::Ptr fourth = db.checkPassportIdExistence("4");
    EXPECT_EQ(passportIds(db.findUsersByUpdateDate()), QStringList({"1", "4", "3"}));
    EXPECT_EQ(passportIds(db.findUsersByUpdateDate(1)), QStringList("1"));
    // This text runs 4, 3, 1 although pupil 1 was updated last, so it does not follow the order of
    // findUsersByUpdateDate.
    EXPECT_EQ(db.getUsedUserListStr(), "小4【4】\n小3【3】\n小1【1】");
    EXPECT_EQ(db.quantityOfUsers(), 5);

    // Makes the pupil the remembered last user before deleting it, so that findLastUser meets a
    // reference to a missing row.
    db.exchangeUser(fourth);
    db.deleteUser(fourth);
    EXPECT_FALSE(db.findUser(fourth->id) || db.checkPassportIdExistence("4"));
    db.findLastUser();
    EXPECT_FALSE(db.currentUser());
}

TEST_F(DatabaseTest, AnUnsavedUserIsNotRememberedAsNobody) {
    const Shell shell = start();
    const auto first = pupil("1");
    shell.db->exchangeUser(first);
    // From here on each INSERT into users fails while an UPDATE still works, which imitates a full
    // disk for new accounts only.
    Database(dbFile).execute(
        "CREATE TRIGGER full BEFORE INSERT ON users"
        " BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    testing_support::LogCapture log(rt::LogLevel::Error);
    shell.db->exchangeUser(pupil("2"));
    // The pupil becomes current in memory although the insert failed, and the failure shows as one
    // logged error.
    EXPECT_EQ(shell.db->currentUserPassportId(), "2");
    EXPECT_EQ(log.lines.size(), 1);
    EXPECT_FALSE(shell.db->saveAndUpdateVoList({pupil("3"), first}));
    // Drops back to what the file remembers. That is still pupil 1, because the failed save did
    // not overwrite the last user.
    shell.db->findLastUser();
    EXPECT_EQ(shell.db->currentUserPassportId(), "1");
}

TEST_F(DatabaseTest, SavesWaitingRecordsOfAllTablesTogether) {
    const Shell shell = start();
    DBProxy& db = *shell.db;
    const auto course = std::make_shared<CourseVo>();
    course->courseId = 11;
    const auto package = std::make_shared<DLC>();
    package->courseId = 11;
    // The course is queued twice on purpose: the same object must end up as one row, not two.
    db.addToBatchSave({course, package, course});
    EXPECT_TRUE(db.getCourseList().empty());
    EXPECT_TRUE(db.doBatchSave());
    // With nothing left waiting, a further save succeeds and adds no rows.
    EXPECT_TRUE(db.doBatchSave());
    EXPECT_EQ(db.getCourseList().size(), 1u);
    EXPECT_EQ(db.getDlcListByCourseId(11).size(), 1u);
    EXPECT_TRUE(db.getDlcListByCourseId(12).empty());
    db.addToBatchSave({std::make_shared<CourseVo>()});
    db.resetSavingList();
    db.doBatchSave();
    EXPECT_EQ(db.getCourseList().size(), 1u);
    EXPECT_FALSE(db.saveAndUpdateLocalStore(nullptr));
}

TEST_F(DatabaseTest, AnUnfinishedFirstCopyIsMadeAgain) {
    QFile shipped(APP_FILES "/configs/migrations/firstTimeDbWithGoodData.db");
    ASSERT_TRUE(shipped.open(QFile::ReadOnly));
    // An empty file, one cut inside SQLite's 100-byte header, and one that has the header but only
    // the first 2048 bytes. peek leaves the read position alone, so each piece begins at byte 0.
    for (const int length : {0, 50, 2048}) {
        ASSERT_TRUE(rt::writeFile(dbFile, shipped.peek(length)));
        EXPECT_EQ(start().db->quantityOfUsers(), 0) << length;
        EXPECT_GE(QFileInfo(dbFile).size(), shipped.size()) << length;
    }
}
