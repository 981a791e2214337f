#include "clientlib/preloading/AtfFile.h"
#include "runtime/base/ZipArchive.h"
#include "runtime/display/Texture.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "testing/Testing.h"

#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QPainter>
#include <QProcess>
#include <QTemporaryDir>

using namespace rt;

namespace {

constexpr QRgb GREEN = qRgb(0, 128, 0);

QByteArray contentOf(const QString& path) {
    QFile file(path);
    EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << path;
    return file.readAll();
}

void write(const QString& path, const QByteArray& content) {
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(content);
}

class ArtTest : public testing::Test {
protected:
    /// What the tool complains of; nothing when all went well.
    static QString run(const QStringList& arguments) {
        QProcess tool;
        tool.start(ARTC, QStringList{"--art", FIXTURES} + arguments);
        tool.waitForFinished();
        const QString complaint = QString::fromUtf8(tool.readAllStandardError());
        EXPECT_EQ(tool.exitCode() != 0, !complaint.isEmpty());
        return complaint;
    }

    TextureAtlas::Ptr atlas(int scale) const {
        const QString target = folder.filePath("sheet");
        EXPECT_EQ(run({"--scale", QString::number(scale), "atlas", FIXTURES "/sheet", target}), "");
        const auto texture = Texture::fromImage(QImage(target + ".png"), {double(scale)});
        return std::make_shared<TextureAtlas>(texture,
                                              XmlElement::parse(contentOf(target + ".xml")));
    }

    /// The frame as it lies on the screen, its transparent border included.
    static QImage shown(const Texture& texture) {
        const double scale = texture.scale();
        QImage image(int(texture.width() * scale), int(texture.height() * scale),
                     QImage::Format_ARGB32);
        image.fill(Qt::transparent);
        QPainter(&image).drawImage(texture.content().topLeft() * scale, texture.image());
        return image;
    }

    QTemporaryDir folder;
};

TEST_F(ArtTest, FramesComeBackAsTheyWereDrawn) {
    for (const int scale : {1, 2}) {
        const auto sheet = atlas(scale);
        ASSERT_EQ(sheet->names(), QStringList({"full", "nothing", "spot"}));
        const QImage spot = shown(*sheet->getTexture("spot"));
        EXPECT_EQ(spot.size(), QSize(40, 30) * scale);
        for (const QPoint inside : {QPoint(10, 5) * scale, QPoint(16, 16) * scale - QPoint(1, 1)})
            EXPECT_EQ(spot.pixel(inside), GREEN);
        for (const QPoint outside : {QPoint(10, 5) * scale - QPoint(1, 1), QPoint(16, 16) * scale})
            EXPECT_EQ(qAlpha(spot.pixel(outside)), 0);
        EXPECT_EQ(shown(*sheet->getTexture("nothing")).size(), QSize(50, 12) * scale);
        EXPECT_LT(sheet->getTexture("spot")->content().width(), 10) << "the border takes up room";
    }
}

TEST_F(ArtTest, AFullFrameIsSurroundedByItsOwnColour) {
    const auto sheet = atlas(1);
    const QImage all = sheet->texture()->image();
    const auto corners = sheet->getTexture("full")->corners();
    const QPoint topLeft(qRound(corners[0].x() * all.width()),
                         qRound(corners[0].y() * all.height()));
    for (const QPoint around : {QPoint(-1, 0), QPoint(0, -1), QPoint(20, 7), QPoint(19, 8)})
        EXPECT_EQ(all.pixel(topLeft + around), qRgb(255, 0, 0));
}

TEST_F(ArtTest, AMisspeltNameIsReportedWithItsPlace) {
    const QString drawing = run({"atlas", FIXTURES "/broken", folder.filePath("out")});
    EXPECT_TRUE(drawing.contains("typo.svg") && drawing.contains("rde")) << drawing;
    const QString recipe = run({"sound", FIXTURES "/broken/typo.recipe", folder.filePath("out")});
    EXPECT_TRUE(recipe.contains("typo.recipe: line 2") && recipe.contains("H4")) << recipe;
    EXPECT_TRUE(QDir(folder.path()).isEmpty());
}

TEST_F(ArtTest, TheCopyOfAFolderFollowsIt) {
    QDir(folder.path()).mkpath("from/deep");
    QDir(folder.path()).mkpath("to");
    write(folder.filePath("from/deep/old"), "1");
    write(folder.filePath("from/kept"), "1");
    write(folder.filePath("to/other"), "made by someone else");
    const QStringList copy{"--list", folder.filePath("list"), "files", folder.filePath("from"),
                           folder.filePath("to")};
    EXPECT_EQ(run(copy), "");
    EXPECT_EQ(contentOf(folder.filePath("to/deep/old")), "1");

    QFile::remove(folder.filePath("from/deep/old"));
    write(folder.filePath("from/kept"), "22");
    EXPECT_EQ(run(copy), "");
    EXPECT_FALSE(QFile::exists(folder.filePath("to/deep/old")));
    EXPECT_EQ(contentOf(folder.filePath("to/kept")), "22");
    EXPECT_TRUE(QFile::exists(folder.filePath("to/other")));
}

TEST_F(ArtTest, AnAnimationHasItsPicturesInBothForms) {
    const auto zip = ZipArchive::fromFile(APP_FILES "/skeleton/2x/loading/loading.zip");
    const QImage picture = QImage::fromData(*zip->read("texture.png"));
    const AtfFile texture = AtfFile::read(*zip->read("texture.atf"));
    EXPECT_EQ(texture.picture, picture);
    EXPECT_GT(texture.levels, 1);
}

TEST_F(ArtTest, EveryAnimationMovesAtBothScales) {
    int count = 0;
    QDirIterator files(APP_FILES "/skeleton/1x", {"*.zip"}, QDir::Files,
                       QDirIterator::Subdirectories);
    while (files.hasNext()) {
        const QString path = files.next();
        const auto small = SkeletonFactory::fromPacked(contentOf(path));
        const auto large =
            SkeletonFactory::fromPacked(contentOf(QString(path).replace("/1x/", "/2x/")));
        for (int i = 1; const auto armature =
                            small->buildArmature("armatures/skeleton_movie_" + QString::number(i));
             ++i) {
            ++count;
            const auto twice = large->buildArmature(armature->name());
            ASSERT_FALSE(armature->animation().movementList().isEmpty()) << path;
            EXPECT_GT(armature->display()->width(), 20) << path;
            EXPECT_NEAR(twice->display()->width(), 2 * armature->display()->width(), 4) << path;
            EXPECT_NEAR(twice->display()->height(), 2 * armature->display()->height(), 4) << path;
        }
    }
    EXPECT_GE(count, 4);
}

}  // namespace
