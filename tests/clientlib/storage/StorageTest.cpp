/*
 * Exercises file storage on the real disk: paths, writing, streams, archives and copying. Each
 * test starts from an empty storage directory, runs operations on it, and compares their results
 * with what read(), list() or a further call finds there. Failures are expected as false, null or
 * 0, in some cases with a logged warning; a storage type out of range throws.
 */
#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Device.h"
#include "runtime/base/Error.h"
#include "testing/Testing.h"

#include <QDir>
#include <QFile>

using namespace testing_support;
using Storage = LocalStorageUtil;

namespace {

constexpr int STORAGE = StorageDirectory::APPLICATION_STORAGE;

class StorageTest : public testing::Test {
protected:
    // Clears what the test before left; nothing is removed afterwards.
    StorageTest() { QDir(root()).removeRecursively(); }
    // One test changes the shared device description, so it is put back here even when that test
    // fails.
    ~StorageTest() override { rt::device() = rt::describeThisMachine(); }

    static QString root() { return Storage::getFileByPath("", STORAGE).filePath(); }
    static void write(const QString& path, const QByteArray& content) {
        // A failed ASSERT leaves just this helper; the calling test goes on.
        ASSERT_TRUE(Storage::writeByteArrayToFile(content, path, STORAGE));
    }
    static QByteArray read(const QString& path) {
        const auto file = Storage::getFileStream(path, STORAGE);
        return file ? file->readAll() : "none";
    }
    /// All files and folders below the storage directory.
    static QStringList list(const QDir& folder = root(), const QString& prefix = {}) {
        QStringList names;
        // Hidden entries are listed too, or names that begin with a dot, such as "...zip", would
        // be missing on Unix.
        for (const QFileInfo& entry : folder.entryInfoList(
                 QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot, QDir::Name)) {
            names += prefix + entry.fileName() + (entry.isDir() ? "/" : "");
            if (entry.isDir()) names += list(entry.filePath(), names.last());
        }
        return names;
    }
};

}  // namespace

TEST_F(StorageTest, PathsStayInsideTheirBaseDirectory) {
    for (const int type : {-1, 7})
        EXPECT_THROW(Storage::getFileByPath("a", type), rt::Error);
    EXPECT_EQ(Storage::getFileByPath("a", 6), Storage::getFileByPath("a", 6));
    EXPECT_TRUE(Storage::checkFileExist("", STORAGE));
    EXPECT_GT(Storage::getSpaceAvailable("", STORAGE), 0);
    EXPECT_EQ(Storage::getSpaceAvailable("missing", STORAGE), 0);

    EXPECT_FALSE(Storage::checkFileExist("..", STORAGE));
    // The path goes down into a, then up twice, and ends beside the base directory. It has to be
    // resolved as a whole, since its start looks harmless.
    EXPECT_FALSE(Storage::writeByteArrayToFile("x", "a/../../b", STORAGE));
    EXPECT_FALSE(Storage::getFileStream("../b", STORAGE, true, true));
    EXPECT_FALSE(QFile::exists(root() + "/../b"));
}

TEST_F(StorageTest, WritesAFileWholeOrLeavesTheOldOne) {
    write("deep/down/a.txt", "first");
    LogCapture log(rt::LogLevel::Warn);
    EXPECT_FALSE(Storage::writeByteArrayToFile("second", "deep/down/a.txt", STORAGE, false));
    EXPECT_EQ(log.lines.size(), 1);
    EXPECT_EQ(read("deep/down/a.txt"), "first");
    write("deep/down/a.txt", "third");
    EXPECT_EQ(read("deep/down/a.txt"), "third");
    EXPECT_FALSE(Storage::writeByteArrayToFile("x", "deep", STORAGE)) << "a folder";
}

TEST_F(StorageTest, OpensOnlyWhatIsThereOrMayBeMade) {
    EXPECT_FALSE(Storage::getFileStream("new/a", STORAGE));
    EXPECT_FALSE(Storage::getFileStream("new/a", STORAGE, true));
    const auto stream = Storage::getFileStream("new/a", STORAGE, true, true);
    ASSERT_TRUE(stream);
    stream->write("text");
    // The stream is still open here, so its text must reach the file without waiting for a close.
    EXPECT_EQ(read("new/a"), "text");
    // Opening to write empties an existing file, even if nothing is written.
    Storage::getFileStream("new/a", STORAGE, true);
    EXPECT_EQ(read("new/a"), "");
}

TEST_F(StorageTest, UnpacksAnArchiveAndTheArchivesInside) {
    const QByteArray innermost = zipOf({{"c.txt", "c"}});
    const QByteArray inner = zipOf({{"b.txt", "b"}, {"deeper.zip", innermost}});
    const QByteArray outer =
        zipOf({{"empty/", ""}, {"x/a.txt", "a"}, {"x/in.zip", inner}, {"B.ZIP", inner}});
    std::vector<double> progress;
    // The 1 allows one level of archives inside: in.zip becomes the folder in, but deeper.zip
    // stays packed. B.ZIP stays too, since the ending is matched by case. Progress counts the four
    // outer entries, 0.25 each.
    EXPECT_TRUE(Storage::saveAndUnzipFile(outer, "p.zip", STORAGE, "out", STORAGE, false, 1,
                                          [&](double share) { progress.push_back(share); }));
    EXPECT_THAT(progress, testing::ElementsAre(0.25, 0.5, 0.75, 1));
    EXPECT_EQ(list(), QStringList({"out/", "out/B.ZIP", "out/empty/", "out/x/", "out/x/a.txt",
                                   "out/x/in/", "out/x/in/b.txt", "out/x/in/deeper.zip"}));

    write("p.zip", outer);
    EXPECT_FALSE(Storage::unzipFileToDirectory("p.zip", STORAGE, "no", STORAGE, false, -1));
    EXPECT_TRUE(Storage::unzipFileToDirectory("p.zip", STORAGE, "flat", STORAGE, true));
    // With true the inner archive is kept as it is. Unlike saveAndUnzipFile, this call also leaves
    // p.zip in place.
    EXPECT_EQ(read("flat/x/in.zip"), inner);
    EXPECT_TRUE(Storage::checkFileExist("p.zip", STORAGE));
    EXPECT_FALSE(Storage::checkFileExist("no", STORAGE));
}

TEST_F(StorageTest, AHostileArchiveCannotReachOutOfItsFolder) {
    const QByteArray inner = zipOf({{"evil.txt", "x"}});
    const QByteArray hostile = zipOf({{"../evil.txt", "x"},
                                      {"a/../../evil.txt", "x"},
                                      {"../evil/", ""},
                                      {"...zip", inner},
                                      {"/good.txt", "ok"}});
    LogCapture log(rt::LogLevel::Warn);
    // The first four entries cost one warning each and make the result false, yet the rest is
    // unpacked. "...zip" is written as a file, but the folder for its content, the name without
    // ".zip", would be "..". "/good.txt" loses its slash and lands in out.
    EXPECT_FALSE(Storage::saveAndUnzipFile(hostile, "p.zip", STORAGE, "out", STORAGE, false, 1));
    EXPECT_EQ(log.lines.size(), 4);
    EXPECT_EQ(list(), QStringList({"out/", "out/...zip", "out/good.txt"}));
}

TEST_F(StorageTest, ADamagedArchiveIsReportedAndGone) {
    // The saved archive is deleted on failure as well, and no folder out remains.
    EXPECT_FALSE(Storage::saveAndUnzipFile("no archive", "p.zip", STORAGE, "out", STORAGE));
    EXPECT_FALSE(Storage::saveAndUnzipFile("", "q.zip", STORAGE, "out", STORAGE));
    EXPECT_EQ(list(), QStringList());
}

TEST_F(StorageTest, PicksOneMemberOfAnArchive) {
    write("p.zip", zipOf({{"a/", ""}, {"a/b.txt", "text"}}));
    EXPECT_EQ(Storage::pickFileByteArrayFromZip("a/b.txt", "p.zip", STORAGE), "text");
    EXPECT_FALSE(Storage::pickFileByteArrayFromZip("a/", "p.zip", STORAGE));
    EXPECT_FALSE(Storage::pickFileByteArrayFromZip("A/b.txt", "p.zip", STORAGE));
    EXPECT_FALSE(Storage::pickFileByteArrayFromZip("a/b.txt", "q.zip", STORAGE));
}

TEST_F(StorageTest, CopiesFoldersAndOverwritesWhereItMay) {
    write("from/a.txt", "new");
    write("from/deep/b.txt", "b");
    write("to/a.txt", "old");
    EXPECT_FALSE(Storage::copyFile("missing", STORAGE, "x", STORAGE));

    rt::device().manufacturer = "Maker";
    // With this manufacturer, false keeps the old file. Under the machine's own description the
    // folder copy below replaces a.txt despite the same false.
    EXPECT_FALSE(Storage::copyFile("from/a.txt", STORAGE, "to/a.txt", STORAGE, false));
    EXPECT_EQ(read("to/a.txt"), "old");
    rt::device() = rt::describeThisMachine();
    EXPECT_TRUE(Storage::copyFile("from", STORAGE, "to", STORAGE, false));
    EXPECT_EQ(read("to/a.txt"), "new");
    EXPECT_EQ(read("to/deep/b.txt"), "b");

    // The target lies inside the source. Copying must not pick up its own output, or
    // from/deep/deep would gain another deep, and so on without end.
    EXPECT_TRUE(Storage::copyFile("from", STORAGE, "from/deep", STORAGE));
    EXPECT_FALSE(Storage::checkFileExist("from/deep/deep/deep", STORAGE));
}
