/*
 * Tests where packages and downloaded files end up on the tablet and what the storage knows of
 * them after a start. Some tests put files in place, start the storage anew with restart() and
 * compare its counts and sizes with what is on the disk. Others turn addresses into local paths,
 * unpack archives directly or ask for permission to download. What is shipped lies in the app
 * directory, and what the app writes lies in the storage directory beside it.
 */
#include "PackagesTest.h"
#include "runtime/base/Device.h"
#include "runtime/base/Directories.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/PackageFiles.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QDir>

using testing_support::zipOf;

namespace {

class PackageStorageTest : public PackagesTest {
protected:
    /// Puts packages among the app's own files.
    void ship(const std::vector<std::pair<int, QByteArray>>& packages) {
        for (const auto& [id, content] : packages) {
            const QString name = "app/packages/" + QString::number(id) + ".zip";
            ASSERT_TRUE(rt::writeFile(folder.filePath(name), content));
        }
        rt::setDirectories(folder.filePath("app"), folder.path());
    }
    // Lists two packages for unit 1101 of course 11, each with its hash. A listed package is not
    // yet a shipped one: its file comes from ship(), and the first test leaves 110102 out to show
    // the difference.
    static rt::Value shipped() {
        const rt::Value ids = rt::Value::list({110101, 110102});
        return rt::Value::object(
            {{"local_dlc", rt::Value::object({{"110101", "a"}, {"110102", "b"}})},
             {"course_unit_package_hash",
              rt::Value::object({{"11", rt::Value::object({{"1101", ids}})}})}});
    }
};

}  // namespace

TEST_F(PackageStorageTest, ShippedPackagesAreCopiedOnceForEachVersionOfTheApp) {
    ship({{110101, "first"}});
    restart(shipped());
    EXPECT_EQ(stored(packageOf(110101)), "first");
    EXPECT_EQ(storage().getDlcHashInfo(110101), "hash: a");
    EXPECT_FALSE(storage().checkDlcExist(110102));
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloaded, 1);

    // The app's version is the same, so the new shipped file is passed over and the first copy
    // stays.
    ship({{110101, "second"}});
    restart(shipped());
    EXPECT_EQ(stored(packageOf(110101)), "first");
    const QString version = std::exchange(ServiceProxy::VERSION_CODE, "vorizeviz_9.9.9");
    restart(shipped());
    // The version is static and shared with later tests, so it is put back as soon as the restart
    // is done.
    ServiceProxy::VERSION_CODE = version;
    EXPECT_EQ(stored(packageOf(110101)), "second");
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloaded, 1);
    // Six is the length of "second"; the five bytes of the replaced "first" no longer count.
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloadedSize, 6);
}

TEST_F(PackageStorageTest, WhatTheAppComesWithIsWhatTheSchoolOffers) {
    QFile file(APP_FILES "/configs/course.json");
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    const rt::Value config = rt::Value::fromJson(file.readAll());
    const rt::Value offered = storage().course_data();
    EXPECT_EQ(config["course_data"].size(), offered.size());
    for (const auto& [id, entry] : offered.members())
        for (const auto& [name, value] : entry.members())
            EXPECT_EQ(config["course_data"][id][name].toText(), value.toText()) << id << name;

    storage().initDataCfg(config, nullptr);
    bool isListThere = false;
    storage().initDlcState(11, [&] { isListThere = true; }, {});
    ASSERT_TRUE(finish([&] { return isListThere; }));
    EXPECT_TRUE(storage().checkUnitDlcDownloaded(11, 1101));
    EXPECT_FALSE(storage().checkUnitDlcNeedUpdate(11, 1101));
}

TEST_F(PackageStorageTest, APackageWhoseFileIsLostIsMissing) {
    ship({{110101, "one"}, {110102, "two"}});
    restart(shipped());
    // The file vanishes without the storage's doing. The next start finds it gone and counts one
    // package with the three bytes of "one".
    ASSERT_TRUE(QFile::remove(folder.filePath("storage/" + packageOf(110102))));
    restart();
    EXPECT_TRUE(storage().checkDlcExist(110101));
    EXPECT_FALSE(storage().checkDlcExist(110102));
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloaded, 1);
    EXPECT_EQ(storage().getCourseVoById(11)->assetsDownloadedSize, 3);
}

TEST_F(PackageStorageTest, UnpackedPackagesAreReplacedAsAWhole) {
    // With this switch off, packages lie unpacked under dlc_assets, one directory for each id.
    useEnvironment(rt::Value::object({{"useZipResource", false}}));
    const PackageFiles files(storage());
    ASSERT_TRUE(files.write(7, zipOf({{"7/a.txt", "old"}, {"7/b/c.txt", "old"}})));
    ASSERT_TRUE(files.write(7, zipOf({{"7/a.txt", "new"}})));
    EXPECT_EQ(stored("dlc_assets/7/a.txt"), "new");
    EXPECT_FALSE(QFile::exists(folder.filePath("storage/dlc_assets/7/b")));
    EXPECT_EQ(files.size(7), 3);

    ASSERT_TRUE(files.write(8, zipOf({{"8/a.txt", "eight"}})));
    // Refused are data that is no archive, files of package 8 offered as 7, a path that climbs out
    // after a good first entry, and a path that starts in 7 and leaves it. The good first entry
    // shows that 7 is not touched before the whole archive is accepted.
    for (const QByteArray& bad :
         {QByteArray("no zip"), zipOf({{"8/a.txt", "other"}}),
          zipOf({{"7/a.txt", "bad"}, {"../../escaped", "x"}}), zipOf({{"7/../../8/a.txt", "x"}})})
        EXPECT_FALSE(files.write(7, bad));
    EXPECT_EQ(stored("dlc_assets/7/a.txt"), "new");
    EXPECT_EQ(stored("dlc_assets/8/a.txt"), "eight");
    EXPECT_FALSE(QFile::exists(folder.filePath("storage/escaped")));
    // Exactly 7 and 8 may remain, so a refused archive leaves no half-unpacked directory behind.
    EXPECT_EQ(QDir(folder.filePath("storage/dlc_assets"))
                  .entryList(QDir::AllEntries | QDir::NoDotAndDotDot),
              QStringList({"7", "8"}));
    files.remove(7);
    EXPECT_FALSE(files.exists(7));
}

TEST_F(PackageStorageTest, FilesOfTheContentHostsHaveTheirPlaces) {
    const auto pathOf = [&](const QString& path) {
        return storage().getLocalPath(server.httpUrl(path));
    };
    EXPECT_EQ(pathOf("/app/dorvi/course/12/1024x768/cover.png"), "12/1024x768/cover.png");
    EXPECT_EQ(pathOf("/app/dorvi/third_party/abc/1024x768/logo.png"),
              "thirdParty/abc/1024x768/logo.png");
    EXPECT_EQ(pathOf("/app/dorvi/category/3/2048x1536/cover.png"),
              "category/3/2048x1536/cover.png");
    EXPECT_EQ(pathOf("/resources/library-package-output/88_2x.bin"), "library_package/88.bin");
    // Only the first scale mark is taken out: a_2x.b_2x.png becomes a.b_2x.png.
    EXPECT_EQ(pathOf("/app/dorvi/course/1/a_2x.b_2x.png"), "1/a.b_2x.png");
    EXPECT_TRUE(storage().getLocalPath({}).isNull());
    EXPECT_TRUE(
        storage().getWrapperModulesUrl().endsWith("/app/dorvi/modules/vorizeviz_1.0.5.json"));
}

TEST_F(PackageStorageTest, NoAddressReachesTheAppsOwnFiles) {
    const QString host = server.httpUrl("/ugcasset/");
    // These names climb out of the storage, mean a directory or meet names that the app keeps for
    // itself, whether in capitals or not. An empty path says that there is no place for them.
    for (const char* path :
         {"", "../x.mp4", "a/../../x.mp4", "/etc/passwd", "dorvi.db", "DORVI.db-journal",
          "./dorvi.db.key", "dlc_zip/110101.zip", "dlc_assets/1/a", "course.update.json",
          "x_1x.png/../../y", "templates.txt", ".", "running"})
        EXPECT_TRUE(storage().getLocalPath(host + path).isEmpty()) << path;

    // An unknown host still gets a place, under other_hosts and with the ending kept; two
    // different addresses must not share one.
    const QString strange = storage().getLocalPath("http://elsewhere/../../a.mp4");
    EXPECT_TRUE(strange.startsWith("other_hosts/")) << strange;
    EXPECT_TRUE(strange.endsWith(".mp4")) << strange;
    EXPECT_NE(strange, storage().getLocalPath("http://elsewhere/b.mp4"));

    store("11/kept", "");
    LocalStorageProxy::deleteLocalStoreFile("");
    // Like the empty name, this one resolves to the storage directory itself, and deleting that
    // would take 11/kept along.
    LocalStorageProxy::deleteLocalStoreFile("11/..");
    EXPECT_TRUE(LocalStorageProxy::checkLocalStoreFile("11/kept"));
    EXPECT_FALSE(LocalStorageProxy::checkLocalStoreFile(""));
}

TEST_F(PackageStorageTest, ThePupilIsAskedWhenThereIsLittleSpace) {
    QString answer;
    const auto ask = [&] {
        notes->all.clear();
        storage().checkBeforeDownload([&] { answer = "go on"; }, [&] { answer = "cancel"; });
    };
    ask();
    EXPECT_EQ(answer, "go on");
    EXPECT_TRUE(notes->all.isEmpty());

    // A place whose free space nobody can tell.
    rt::setDirectories(APP_FILES, "/proc/self/fdinfo");
    const rt::Device device = rt::device();
    rt::device().manufacturer = "Linux";
    rt::device().os = "Linux";
    ask();
    // Device and directories are global, so they are restored before the ASSERT, which would leave
    // the test at once.
    rt::device() = device;
    rt::setDirectories(APP_FILES, folder.path());
    ASSERT_EQ(notes->all, QStringList("SHOW_MSG_PANEL"));
    const auto panel = std::dynamic_pointer_cast<MessageVo>(notes->lastBody);
    EXPECT_EQ(panel->infoBody, LocalStorageProxy::MSG_NO_ENOGH_SPACE);
    // Neither callback has run so far; the panel's two answers are called directly, and each must
    // lead to its own.
    panel->cancelCallBack({});
    EXPECT_EQ(answer, "cancel");
    panel->conformCallback({});
    EXPECT_EQ(answer, "go on");
}
