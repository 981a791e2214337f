/*
 * Saves, finds and marks records through a mapper that takes its table and columns from the Qt
 * properties of a struct, and checks the rows in a real SQLite file. Times come from a clock that
 * tests move by hand, so created and updated stamps can be compared exactly. The fixture's add()
 * saves one record, and found() turns a search into a list of passport ids, which serve as names.
 */
#include "runtime/base/Error.h"
#include "runtime/data/RecordMapper.h"
#include "testing/Testing.h"

#include <QTemporaryDir>

using namespace rt;

// Property names become column names in lower case with underscores: passportId is stored as
// passport_id and level2 as level_2. STORED false keeps the password out of the table, and the
// table has one more column, marked_for_deletion, that the struct lacks.
struct Pupil {
    Q_GADGET
    Q_CLASSINFO("table", "pupils")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(QString passportId MEMBER passportId)
    Q_PROPERTY(QString state MEMBER state)
    Q_PROPERTY(uint level2 MEMBER level2)
    Q_PROPERTY(double score MEMBER score)
    Q_PROPERTY(bool bgSound MEMBER bgSound)
    Q_PROPERTY(QDateTime usedAt MEMBER usedAt)
    Q_PROPERTY(QDateTime createdAt MEMBER createdAt)
    Q_PROPERTY(QDateTime updatedAt MEMBER updatedAt)
    Q_PROPERTY(QString password MEMBER password STORED false)

public:
    // Zero until the first successful save, which fills in the id of the new row.
    int id = 0;
    QString passportId;
    QString state;
    uint level2 = 0;
    double score = 0;
    // Stays true for rows from a table that had no such column.
    bool bgSound = true;
    QDateTime usedAt;
    QDateTime createdAt;
    QDateTime updatedAt;
    QString password;
};

class RecordMapperTest : public testing::Test {
protected:
    int add(const QString& passportId, const QString& state = {}) {
        Pupil pupil;
        pupil.passportId = passportId;
        pupil.state = state;
        // Gives each record an update time of its own, one second apart, which the sorted search
        // relies on.
        clock.advance(1000);
        EXPECT_TRUE(pupils.save(pupil));
        return pupil.id;
    }
    QStringList found(const Query& query) {
        QStringList ids;
        for (const auto& pupil : pupils.findAll(query))
            ids += pupil->passportId;
        return ids;
    }

    ManualClock clock;
    QTemporaryDir folder;
    std::shared_ptr<Database> database = std::make_shared<Database>(folder.filePath("test.db"));
    RecordMapper<Pupil> pupils{database};
};

TEST_F(RecordMapperTest, ASavedRecordComesBackWithAllThatIsStored) {
    Pupil pupil;
    pupil.passportId = "it's \"7\"; 你好";
    // Empty but not null; the two have to stay apart in the table as well.
    pupil.state = "";
    // Above 2,147,483,647, so a signed 32-bit integer on the way would spoil it.
    pupil.level2 = 4'000'000'000;
    pupil.score = 0.1;
    pupil.bgSound = false;
    pupil.usedAt = QDateTime::fromMSecsSinceEpoch(1'234'567'890'123);
    pupil.password = "secret";
    ASSERT_TRUE(pupils.save(pupil));
    const QDateTime created = clock.now();
    EXPECT_EQ(pupil.createdAt, created);
    clock.advance(5000);
    // The record has an id by now, so this updates its row: the creation time stays and the update
    // time moves on by 5000 ms.
    ASSERT_TRUE(pupils.save(pupil));

    const auto stored = pupils.findById(pupil.id);
    ASSERT_TRUE(stored);
    EXPECT_EQ(stored->passportId, pupil.passportId);
    EXPECT_TRUE(stored->state.isEmpty() && !stored->state.isNull());
    EXPECT_EQ(stored->level2, pupil.level2);
    EXPECT_EQ(stored->score, 0.1);
    EXPECT_FALSE(stored->bgSound);
    EXPECT_EQ(stored->usedAt, pupil.usedAt);
    EXPECT_EQ(stored->createdAt, created);
    EXPECT_EQ(stored->updatedAt, clock.now());
    EXPECT_EQ(stored->password, "");
    EXPECT_THAT(database->columns("pupils"),
                testing::UnorderedElementsAre("id", "passport_id", "state", "level_2", "score",
                                              "bg_sound", "used_at", "created_at", "updated_at",
                                              "marked_for_deletion"));
}

TEST_F(RecordMapperTest, AnOlderTableGetsTheColumnsThatItLacks) {
    database->execute("CREATE TABLE pupils (id INTEGER PRIMARY KEY, passport_id TEXT)");
    database->execute("INSERT INTO pupils (passport_id) VALUES ('12')");
    const auto old = pupils.find({});
    ASSERT_TRUE(old);
    EXPECT_EQ(old->passportId, "12");
    EXPECT_TRUE(old->bgSound);
    EXPECT_TRUE(pupils.save(*old));
    EXPECT_EQ(database->execute("SELECT name FROM sqlite_master WHERE name = 'pupil_id_idx_id_idx'")
                  .size(),
              1u);
}

TEST_F(RecordMapperTest, FindsByConditionsSortedAndLimited) {
    const int anna = add("anna", "guest");
    add("ben", "finished");
    add("carl");
    add("dora", "finished");
    auto deleted = pupils.findById(add("emil", "finished"));
    ASSERT_TRUE(pupils.markDeleted(*deleted));

    EXPECT_EQ(found({}), QStringList({"anna", "ben", "carl", "dora"}));
    EXPECT_EQ(found(Query().equal("state", "finished")), QStringList({"ben", "dora"}));
    // Carl has no state at all.
    EXPECT_EQ(found(Query().notEqual("state", "guest")), QStringList({"ben", "dora"}));
    EXPECT_EQ(found(Query().equal("state", QVariant())), QStringList());
    EXPECT_EQ(found(Query().notEqual("id", anna).descending("updatedAt").limit(2)),
              QStringList({"dora", "carl"}));
    EXPECT_EQ(found(Query().equal("state", "finished").withDeleted()),
              QStringList({"ben", "dora", "emil"}));
    EXPECT_TRUE(pupils.findById(deleted->id));
    // A condition has to name a stored property; SQL text fails this, and so does the password.
    EXPECT_THROW(found(Query().equal("id = 1 OR 1", 1)), ArgumentError);
    EXPECT_THROW(found(Query().equal("password", "x")), ArgumentError);
}

TEST_F(RecordMapperTest, AFailedSaveIsToldAndLeavesRowAndRecordAlone) {
    Pupil pupil;
    pupil.passportId = "1";
    ASSERT_TRUE(pupils.save(pupil));
    database->execute("CREATE UNIQUE INDEX passports ON pupils (passport_id)");

    testing_support::LogCapture log(LogLevel::Error);
    Pupil twin;
    twin.passportId = "1";
    EXPECT_FALSE(pupils.save(twin));
    EXPECT_EQ(twin.id, 0);
    Pupil unknown = pupil;
    unknown.id = 99;
    // An id other than zero means an update, and with no row 99 the save fails and inserts
    // nothing.
    EXPECT_FALSE(pupils.save(unknown));
    EXPECT_EQ(log.lines.size(), 2);
    EXPECT_EQ(found({}), QStringList{"1"});
}

#include "RecordMapperTest.moc"
