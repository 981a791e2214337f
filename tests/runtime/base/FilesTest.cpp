/*
 * Exercises file access at its edges: addresses that try to leave the application's folder, writes
 * that fail midway, and archives that are damaged or cut short. The tests expect an all-or-nothing
 * result: a refused address gives an empty path, a failed write keeps the old content, and a
 * broken archive member throws Error.
 */
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/SecretBox.h"
#include "runtime/base/ZipArchive.h"
#include "testing/Testing.h"

#include <QDir>
#include <QFile>
#include <QScopeGuard>

#include <csignal>
#include <sys/resource.h>

using namespace rt;
using testing_support::zipOf;

TEST(Directories, AnAddressLeadsToAFileOfTheAppOrToItself) {
    const QString app = directoryPath(Directory::Application);
    // An empty path stands for a refused address. What follows "?" is dropped before dots are
    // resolved: "ui/..?/../../home.xml" becomes "ui/..", which is the application folder itself
    // and so allowed, while the same steps without "?" would lead out of it.
    const std::pair<const char*, QString> cases[] = {
        {"ui/home.xml?v=2", app + "/ui/home.xml"},
        {"app:/ui/home.xml", app + "/ui/home.xml"},
        {"app:ui/../home.xml", app + "/home.xml"},
        {"app:/", app},
        {"/storage/a b.png", "/storage/a b.png"},
        {"file:///storage/a%20b.png?v=2", "/storage/a b.png"},
        {"http://host/home.xml", ""},
        {"../home.xml", ""},
        {"app:/../home.xml", ""},
        {"app:///..", ""},
        {"ui/../../home.xml", ""},
        {"ui/..?/../../home.xml", app},
    };
    for (const auto& [address, path] : cases)
        EXPECT_EQ(localFile(address), path) << address;
}

TEST(Directories, AWriteThatFailsLeavesTheOldFile) {
    const QString path = directoryPath(Directory::Document) + "/new/words.txt";
    EXPECT_TRUE(writeFile(path, "apple"));
    EXPECT_TRUE(writeFile(path, "pear"));
    // words.txt is a file, so nothing can be created below it and the write has to fail.
    EXPECT_FALSE(writeFile(path + "/below", "plum"));
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_EQ(file.readAll(), "pear");
    // Also shows that no temporary file stays behind beside the target.
    EXPECT_EQ(QFileInfo(path).dir().entryList(QDir::Files), QStringList{"words.txt"});
}

namespace {

/// Bytes that no archive can pack.
QByteArray noiseOf(int size) {
    // A linear congruential generator with a fixed start, so each run gets the same bytes. Its low
    // bits repeat after a few steps (the lowest just alternates), hence the byte is taken from bit
    // 16 upwards. Unsigned overflow wraps and is part of the method.
    QByteArray noise;
    for (unsigned state = 1; noise.size() < size; state = state * 1103515245 + 12345)
        noise += char(state >> 16);
    return noise;
}

}  // namespace

TEST(ZipArchive, GivesWholeMembersOrAnError) {
    const QByteArray noise = noiseOf(5000);
    const QByteArray zip = zipOf({{"noise", noise}, {"a/", ""}, {"a/你.txt", "text"}});
    const auto archive = ZipArchive::fromBytes(zip);
    EXPECT_EQ(archive->entries().size(), 3u);
    EXPECT_EQ(archive->read("noise"), noise);
    EXPECT_EQ(archive->read("a/你.txt"), "text");
    EXPECT_FALSE(archive->read("a/"));
    EXPECT_FALSE(archive->read("NOISE"));
    EXPECT_THROW(archive->require("NOISE"), Error);
    archive->dispose();
    EXPECT_FALSE(archive->read("noise"));

    // The noise does not shrink when packed, so byte 2000 falls within its 5000 bytes of data.
    // Only that member fails; the text in the same archive stays readable.
    QByteArray damaged = zip;
    damaged[2000] = char(damaged[2000] + 1);
    EXPECT_THROW(ZipArchive::fromBytes(damaged)->read("noise"), Error);
    EXPECT_EQ(ZipArchive::fromBytes(damaged)->read("a/你.txt"), "text");
}

TEST(ZipArchive, CutShortAnywhereItIsAnError) {
    // One cut falls exactly behind the inner archive. The remaining bytes then finish with a
    // complete end record, but one that belongs to the inner archive and must not be taken for the
    // outer one's.
    const QByteArray inner = zipOf({{"noise", noiseOf(3000)}});
    const QByteArray zip = zipOf({{"a", "text"}, {"inner.zip", inner}, {"b", "text"}});
    ASSERT_TRUE(zip.contains(inner));
    // Reads each entry as well as the directory, because damage may show only when a member is
    // read.
    const auto readAll = [](const QByteArray& content) {
        const auto archive = ZipArchive::fromBytes(content);
        for (const ZipArchive::Entry& entry : archive->entries())
            archive->read(entry.name);
    };
    EXPECT_NO_THROW(readAll(zip));
    for (int size = 0; size < zip.size(); ++size)
        EXPECT_THROW(readAll(zip.left(size)), Error) << size;
    EXPECT_THROW(ZipArchive::fromFile("/nowhere.zip"), Error);
}

TEST(Directories, AWriteThatDoesNotFitFailsAndLeavesTheOldFile) {
    const QString folder = directoryPath(Directory::Temporary);
    ASSERT_TRUE(writeFile(folder + "/kept", "old"));
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Lowers the soft limit alone. An ordinary process could not raise the hard limit again
    // afterwards.
    const rlimit tiny{10, before.rlim_max};
    // By default SIGXFSZ ends the process at the first write beyond the limit. Ignored, it lets
    // the write return an error that the code under test can handle.
    const auto onSignal = std::signal(SIGXFSZ, SIG_IGN);
    QList<bool> results;
    {
        setrlimit(RLIMIT_FSIZE, &tiny);
        const auto restore = qScopeGuard([&] { setrlimit(RLIMIT_FSIZE, &before); });
        // Up to 16,384 bytes stay in Qt's buffer until the end.
        for (const int size : {11, 16'384, 100'000})
            results += writeFile(folder + "/kept", QByteArray(size, 'x'));
        EXPECT_THROW(SecretBox(folder + "/key"), Error);
    }
    std::signal(SIGXFSZ, onSignal);

    EXPECT_THAT(results, testing::Each(false));
    QFile file(folder + "/kept");
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    EXPECT_EQ(file.readAll(), "old");
    EXPECT_FALSE(QFile::exists(folder + "/key"));
}
