/*
 * Checks how a SQLite database file holds up against damage, a second writer, a full disk, failed
 * transactions and a killed process. Each test works in a temporary folder of its own. Each call
 * of open() makes a new connection to the same path, so a test can hold two at once or reopen the
 * file to see what was really saved.
 */
#include "runtime/base/Error.h"
#include "runtime/data/Database.h"
#include "testing/Testing.h"

#include <QFile>
#include <QTemporaryDir>

#include <csignal>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace rt;
using testing::HasSubstr;

class DatabaseTest : public testing::Test {
protected:
    std::shared_ptr<Database> open(int loggingLevel = 0) {
        return std::make_shared<Database>(path, loggingLevel);
    }
    QByteArray content() const {
        QFile file(path);
        file.open(QFile::ReadOnly);
        return file.readAll();
    }
    void write(const QByteArray& bytes) const {
        QFile file(path);
        file.open(QFile::WriteOnly);
        file.write(bytes);
    }
    /// A database of a few pages.
    QByteArray filledDatabase() {
        auto database = open();
        database->execute("CREATE TABLE words (word TEXT)");
        for (int i = 0; i < 100; ++i)
            database->execute("INSERT INTO words VALUES (?)", {QString(50, QChar('a' + i % 26))});
        // Closing the last connection moves what is still in the write-ahead log into the main
        // file, which content() reads.
        database->dispose();
        return content();
    }
    // The database opened here is dropped at once, so a successful try leaves no connection
    // behind.
    QString refusal() {
        try {
            open();
        } catch (const Error& error) {
            return error.message();
        }
        return "opened";
    }

    QTemporaryDir folder;
    QString path = folder.filePath("test.db");
};

TEST_F(DatabaseTest, RefusesADamagedFileAndLeavesItAlone) {
    const QByteArray good = filledDatabase();
    QByteArray scratched = good;
    // The length and the header stay intact, so the damage shows only when later pages are read.
    scratched.replace(2048, 1024, QByteArray(1024, '\x7f'));
    for (const QByteArray& bytes : {QByteArray("Dear diary,\n").repeated(200), scratched,
                                    good.left(good.size() / 2), good.left(50)}) {
        write(bytes);
        EXPECT_THAT(refusal().toStdString(), HasSubstr("cannot open the database")) << bytes.size();
        EXPECT_EQ(content(), bytes);
    }
}

TEST_F(DatabaseTest, RefusesAFileThatAnotherProgramIsWriting) {
    auto other = open();
    other->execute("CREATE TABLE words (word TEXT)");
    other->transaction([&] {
        // The insert takes the write lock, so it has to run before the second open is tried.
        other->execute("INSERT INTO words VALUES ('tree')");
        EXPECT_THAT(refusal().toStdString(), HasSubstr("locked"));
    });
    EXPECT_EQ(refusal(), "opened");
    EXPECT_EQ(other->execute("SELECT * FROM words").size(), 1u);
}

TEST_F(DatabaseTest, AFullDiskKeepsNobodyFromReadingAndFreeingSpace) {
    filledDatabase();
    // Without this the first write over the limit would end the process with a signal; ignored, it
    // turns into a write error.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit drops to zero; the hard one stays, or the old limit could not be set
    // again.
    const rlimit none{0, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
    const auto free = qScopeGuard([&] { setrlimit(RLIMIT_FSIZE, &before); });

    auto database = open();
    EXPECT_EQ(database->execute("SELECT * FROM words").size(), 100u);
    const auto add = [&] { database->execute("INSERT INTO words VALUES ('new')"); };
    EXPECT_THROW(add(), Error);
    setrlimit(RLIMIT_FSIZE, &before);
    add();
    database->dispose();
    EXPECT_EQ(open()->execute("SELECT * FROM words").size(), 101u);
}

TEST_F(DatabaseTest, OnlyTheOwnerMayReadTheFiles) {
    // An empty file counts as a new database, so its permissions can be set too wide before it is
    // opened.
    write({});
    QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner | QFile::ReadOther);
    auto database = open();
    database->execute("CREATE TABLE words (word TEXT)");
    for (const QString& file : {path, path + "-wal"})
        EXPECT_EQ(QFile::permissions(file) & (QFile::ReadGroup | QFile::ReadOther), 0) << file;
}

TEST_F(DatabaseTest, AnErrorUndoesItsOwnTransactionOnly) {
    auto database = open();
    database->execute("CREATE TABLE words (word TEXT)");
    const auto add = [&](const QString& word) {
        database->execute("INSERT INTO words VALUES (?)", {word});
    };
    database->transaction([&] {
        add("kept");
        // The error is caught inside the outer transaction, which therefore goes on and commits
        // kept; undone was already inserted when the bad statement failed, and is rolled back.
        EXPECT_THROW(database->transaction([&] {
            add("undone");
            database->execute("no SQL");
        }),
                     Error);
    });
    EXPECT_THROW(database->transaction([&] {
        add("undone too");
        throw std::runtime_error("stop");
    }),
                 std::runtime_error);
    const auto rows = database->execute("SELECT word FROM words");
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0]["word"].toString(), "kept");
}

TEST_F(DatabaseTest, TheLogShowsStatementsWithoutTheirValues) {
    auto database = open(2);
    testing_support::LogCapture log;
    database->execute("SELECT ? AS token", {"secret"});
    EXPECT_EQ(log.lines.value(0), "debug: SELECT ? AS token");
    EXPECT_THAT(log.lines.value(1).toStdString(),
                testing::MatchesRegex("debug: SQL Execute Time: [0-9]+ ms"));
    EXPECT_EQ(log.lines.size(), 2);
}

TEST_F(DatabaseTest, AKilledWriterLosesNothingThatItHadSaved) {
    // This connection is closed before the fork, because a SQLite connection must not be carried
    // into a child process.
    open()->execute("CREATE TABLE counts (number INTEGER)");
    int progress[2];
    ASSERT_EQ(pipe(progress), 0);
    const pid_t writer = fork();
    if (writer == 0) {
        Database database(path);
        for (int number = 1;; ++number) {
            // Each pair adds up to zero, so a half-saved transaction would show in the sum.
            database.transaction([&] {
                database.execute("INSERT INTO counts VALUES (?)", {number});
                database.execute("INSERT INTO counts VALUES (?)", {-number});
            });
            // Reports a number only after its commit, so whatever the parent reads was saved.
            // _exit keeps the child from running the parent's cleanup.
            if (::write(progress[1], &number, sizeof number) < 0) _exit(1);
        }
    }
    int saved = 0;
    while (saved < 500)
        ASSERT_EQ(::read(progress[0], &saved, sizeof saved), int(sizeof saved));
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    ::close(progress[1]);
    // Reads on to the last number reported. It ends only because both write ends are closed; with
    // the parent's still open it would wait forever.
    while (::read(progress[0], &saved, sizeof saved) > 0) {
    }
    ::close(progress[0]);

    const QVariantMap row =
        open()->execute("SELECT max(number) AS last, sum(number) AS sum FROM counts").front();
    // May be greater by one, as the writer can be killed between the commit and the report.
    EXPECT_GE(row["last"].toInt(), saved);
    EXPECT_EQ(row["sum"].toInt(), 0);
}
