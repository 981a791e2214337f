/*
 * Runs the art tool as a separate process on a temporary folder and inspects what it writes:
 * atlases, layouts, sounds and copied files. The fixture fills `art` with the shared fixtures; a
 * test adds its own sources with write(), calls build(), and reads the results through out() or
 * builtAtlas(). An empty string from build() means success, so most tests check that before they
 * look at any output. Some tests need no build of their own and check the app's finished pictures
 * and animations, or the script that checks the settings.
 */
#include "clientlib/preloading/AtfFile.h"
#include "runtime/base/Directories.h"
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

class ArtTest : public testing::Test {
protected:
    // Each test starts from a fresh folder with the same base sources, so nothing that one test
    // writes can reach another.
    ArtTest() {
        for (const QString& name : QDir(FIXTURES).entryList(QDir::Files))
            write("art/" + name, contentOf(FIXTURES "/" + name));
        write("art/sound/instruments.txt", "block 0.001 0.1 1x1");
        copy("components", "components");
    }

    void write(const QString& path, const QByteArray& content) const {
        ASSERT_TRUE(writeFile(folder.filePath(path), content));
    }

    // Takes only the files directly inside the fixture folder, not those of its subfolders.
    void copy(const QString& fixtures, const QString& path) const {
        for (const QFileInfo& file : QDir(FIXTURES "/" + fixtures).entryInfoList(QDir::Files))
            write("art/" + path + "/" + file.fileName(), contentOf(file.filePath()));
    }

    /// What the tool complains of; nothing when all went well.
    QString build() const {
        QProcess tool;
        tool.setWorkingDirectory(folder.path());
        // The paths are relative to the temporary folder, the cache included, so the tool neither
        // uses nor changes a cache outside the test.
        tool.start("env", {"KIDORA_CACHE=cache", ARTC, "--art", "art", "--list", "list", "app",
                           "files", "out"});
        tool.waitForFinished();
        const QString complaint = QString::fromUtf8(tool.readAllStandardError());
        // Exit code and error output must agree: a failure without a message, or a message with
        // exit code 0, fails the test that called build().
        EXPECT_EQ(tool.exitCode() != 0, !complaint.isEmpty());
        return complaint;
    }

    QString out(const QString& path) const { return folder.filePath("out/" + path); }

    // The scale goes into the texture, so sizes read from the atlas are in layout units: a frame
    // 80 pixels wide at scale 2 has a width of 40.
    TextureAtlas::Ptr builtAtlas(const QString& path, int scale) const {
        const auto texture = Texture::fromImage(QImage(out(path + ".png")), {double(scale)});
        return std::make_shared<TextureAtlas>(texture,
                                              XmlElement::parse(contentOf(out(path + ".xml"))));
    }

    TextureAtlas::Ptr atlas(int scale) const {
        copy("sheet", "textures/sheet");
        EXPECT_EQ(build(), "");
        return builtAtlas(QString("textures/%1x/sheet").arg(scale), scale);
    }

    /// The frame as it lies on the screen, its transparent border included.
    static QImage shown(const Texture& texture) {
        const double scale = texture.scale();
        // Width and height are those of the whole frame in units, so they are multiplied back to
        // pixels. The stored content may be smaller and is drawn at its own offset.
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
        // The spot reaches from (10, 5) up to, but not including, (16, 16) in units. At scale 2
        // the last green pixel is therefore (31, 31), and (32, 32) is already transparent.
        for (const QPoint inside : {QPoint(10, 5) * scale, QPoint(16, 16) * scale - QPoint(1, 1)})
            EXPECT_EQ(spot.pixel(inside), GREEN);
        for (const QPoint outside : {QPoint(10, 5) * scale - QPoint(1, 1), QPoint(16, 16) * scale})
            EXPECT_EQ(qAlpha(spot.pixel(outside)), 0);
        EXPECT_EQ(shown(*sheet->getTexture("nothing")).size(), QSize(50, 12) * scale);
        // The frame is 40 units wide but the green part only 6, so a content width below 10 shows
        // that the transparent border was cut off before packing.
        EXPECT_LT(sheet->getTexture("spot")->content().width(), 10) << "the border takes up room";
    }
}

TEST_F(ArtTest, AFullFrameIsSurroundedByItsOwnColour) {
    const auto sheet = atlas(1);
    const QImage all = sheet->texture()->image();
    const auto corners = sheet->getTexture("full")->corners();
    // The corners are fractions of the whole atlas, so they are multiplied by its size and rounded
    // to find the frame's first pixel.
    const QPoint topLeft(qRound(corners[0].x() * all.width()),
                         qRound(corners[0].y() * all.height()));
    // These points lie just left of, above, right of and below a frame of 20 by 8 pixels. They
    // must repeat its red, or smoothing at the edge would blend in whatever lies next to it in the
    // atlas.
    for (const QPoint around : {QPoint(-1, 0), QPoint(0, -1), QPoint(20, 7), QPoint(19, 8)})
        EXPECT_EQ(all.pixel(topLeft + around), qRgb(255, 0, 0));
}

TEST_F(ArtTest, AMistakeIsReportedWithItsPlace) {
    // Each case holds a path below `art`, the faulty source, and a part of the complaint that must
    // name the place. In part.svg the fault is a misspelt parameter, so the complaint names the
    // included part. In twice.xml both values of `n` give the name `x`, hence two sources for one
    // output.
    const std::array<const char*, 3> cases[] = {
        {"textures/a/typo.svg", "<svg fill='{{rde}}'/>", "typo.svg: nothing is named {{rde}}"},
        {"textures/a/part.svg", R"(<include part="spot" sise="2"/>)", "spot.svg: it has no param"},
        {"textures/a/flat.svg", "<svg width='0' height='0'/>", "textures/a: flat: the drawing"},
        {"textures/a/face.svg", R"(<svg width="9" height="9" font-family="Arial_B"/>)",
         "face: there is no font \"Arial_B\""},
        {"sound/typo.recipe", "step 0.1\nblock 1 C4 H4", "typo.recipe: line 2"},
        {"sound/mute.recipe", "say:robot Hello", "mute.recipe: line 1: there is no voice"},
        {"cfg/open.xml", R"(<for i="1..2"><a/>)", "open.xml: <for> is not closed"},
        {"cfg/twice.xml", R"(<variant name="x" n="1|2"/><a n="{{n}}"/>)", "two sources make"}};
    for (const auto& [path, source, complaint] : cases) {
        write(QString("art/") + path, source);
        EXPECT_THAT(build().toStdString(), testing::HasSubstr(complaint));
        // The faulty source has to go before the next case, or its complaint would turn up in
        // every later build.
        QFile::remove(folder.filePath("art/") + path);
    }
}

TEST_F(ArtTest, ChineseInAnEnglishLabelHasItsOwnLetterForms) {
    // The variant makes one frame for each font, named after it. Quicksand has no Chinese letters,
    // so its frame shows which font stands in, and the two pictures must be equal to the pixel.
    write("art/textures/a/label.svg",
          R"(<variant name="{{face}}" face="Quicksand|Noto Sans CJK SC"/>
        <svg xmlns="http://www.w3.org/2000/svg" width="60" height="60">
        <text y="50" font-size="50" font-weight="bold" font-family="{{face}}">直</text></svg>)");
    ASSERT_EQ(build(), "");
    const auto sheet = builtAtlas("textures/1x/a", 1);
    EXPECT_EQ(shown(*sheet->getTexture("Quicksand")),
              shown(*sheet->getTexture("Noto Sans CJK SC")));
}

TEST_F(ArtTest, OneLayoutWritesAFamily) {
    // The included part sets `gap` to 10 for teens and to 30 for any other look. The choice that
    // includes it can then use the value.
    write("art/player/components/look.xml",
          R"(<if look="teens"><let gap="10"/><else/><let gap="30"/></if>)");
    write("art/player/components/box.xml", R"(<!-- name=box --><{{name}}>{{content}}</{{name}}>)");
    // Two looks times two numbers give four files. For 2_teens, `i` runs from 0 to 1 and gives
    // offsets 0 and 10, and neither condition of the last <if> holds. For 3_tots the last item has
    // 2 * 30 = 60, and both conditions hold, so the text follows with `red` written out as a
    // number.
    write("art/player/cfg/choice.xml", R"(
        <variant name="{{n}}_{{look}}" look="tots|teens" n="2|3"/><include part="look"/>
        <include part="box" name="root"><for i="0..{{n-1}}"><item x="${W-{{i*gap}}}"/></for>
        <if test="{{n}} > 2" look="tots|kids"><text color="{{red}}"/></if></include>)");
    ASSERT_EQ(build(), "");
    EXPECT_EQ(QDir(out("player/cfg")).entryList(QDir::Files).join(' '),
              "2_teens.xml 2_tots.xml 3_teens.xml 3_tots.xml");
    EXPECT_EQ(contentOf(out("player/cfg/2_teens.xml")).simplified(),
              R"(<root><item x="${W-0}"/><item x="${W-10}"/> </root>)");
    EXPECT_TRUE(contentOf(out("player/cfg/3_tots.xml"))
                    .simplified()
                    .endsWith(R"(<item x="${W-60}"/> <text color="0xFF0000"/></root>)"));
}

TEST_F(ArtTest, OneFolderGivesTheAtlasOfBothLooks) {
    // The variant in variants.xml applies to the whole folder and gives two atlases, kit_a and
    // kit_b. The variant in bar.svg only multiplies the frames within each of them.
    write("art/theme/texture/kit/variants.xml", R"(<variant name="kit_{{look}}" look="a|b"/>)");
    write("art/theme/texture/kit/bar.svg", R"(<variant name="bar{{n}}" n="1..2"/>
        <svg width="{{n*10}}" height="<if look="a">4<else/>8</if>"/>)");
    // For look `b` this source comes out empty, which leaves the frame out of kit_b instead of
    // being an error.
    write("art/theme/texture/kit/star.svg", R"(<if look="a"><svg width="5" height="5"/></if>)");
    // A source ending in .png.svg becomes a picture of its own and not a frame of an atlas.
    write("art/theme/texture/bg.png.svg", R"(<svg width="6" height="3"/>)");
    ASSERT_EQ(build(), "");
    EXPECT_EQ(builtAtlas("theme/texture/1x/kit_a", 1)->names().join(' '), "bar1 bar2 star");
    const auto other = builtAtlas("theme/texture/2x/kit_b", 2);
    EXPECT_EQ(other->names().join(' '), "bar1 bar2");
    // For look `b`, bar2 is 2 * 10 wide and 8 high, which makes 40 by 16 pixels at scale 2.
    EXPECT_EQ(shown(*other->getTexture("bar2")).size(), QSize(40, 16));
    EXPECT_EQ(QImage(out("theme/texture/2x/bg.png")).size(), QSize(12, 6));
}

TEST_F(ArtTest, ARecipeSpeaksUnlessThereIsARecording) {
    write("art/sound/praise.recipe", "block 0.3 C5\n\nsay Well done, that is right!");
    ASSERT_EQ(build(), "");
    const int bytesInASecond = 10'000;
    // The length is judged by the file size: about 2.4 seconds at 10,000 bytes each, give or take
    // one second, so between 14,000 and 34,000 bytes pass.
    EXPECT_NEAR(contentOf(out("sound/praise.mp3")).size(), 2.4 * bytesInASecond, bytesInASecond);
    // The recording has the same name as the recipe, which stays in place. The recording must win
    // and arrive unchanged, even though an earlier build already wrote the spoken version.
    write("art/sound/praise.mp3", "recorded");
    ASSERT_EQ(build(), "");
    EXPECT_EQ(contentOf(out("sound/praise.mp3")), "recorded");
}

TEST_F(ArtTest, ASoundMayBeSofterThanALessonButNotLouder) {
    for (const QByteArray peak : {"0.2", "0.7", "0.9"})
        write("art/sound/" + peak + ".recipe", "loudness " + peak + "\nsay sixteen");
    ASSERT_EQ(build(), "");
    // Peaks 0.9 and 0.7 must give identical files, so the louder wish is held down, while 0.2 must
    // make a difference. Comparing inside EXPECT_TRUE keeps a failure from printing the bytes of
    // both sounds.
    EXPECT_TRUE(contentOf(out("sound/0.9.mp3")) == contentOf(out("sound/0.7.mp3")));
    EXPECT_FALSE(contentOf(out("sound/0.2.mp3")) == contentOf(out("sound/0.7.mp3")));
}

// Three builds in one folder. The first makes everything, the second may touch only what changed
// in the sources, and the third has to refill an emptied `out` from the cache.
TEST_F(ArtTest, OnlyWhatChangedIsMadeAgain) {
    write("files/deep/old", "1");
    write("files/changed", "1");
    write("out/other", "made by someone else");
    write("art/sound/tick.recipe", "block 1 C5");
    ASSERT_EQ(build(), "");
    EXPECT_EQ(contentOf(out("deep/old")), "1");

    QFile::remove(folder.filePath("files/deep/old"));
    write("files/changed", "22");
    // The output is altered while its recipe stays the same. If the next build made the sound
    // again, this text would be gone.
    write("out/sound/tick.mp3", "left alone");
    ASSERT_EQ(build(), "");
    EXPECT_FALSE(QFile::exists(out("deep/old")));
    EXPECT_EQ(contentOf(out("changed")), "22");
    EXPECT_EQ(contentOf(out("sound/tick.mp3")), "left alone");
    // The tool removes deep/old, whose source has gone, but not a file that it did not make
    // itself.
    EXPECT_TRUE(QFile::exists(out("other")));

    // Every file in the cache gets a marker text. The marker in the new output then proves that
    // the sound was taken from the cache and not made again from the recipe.
    QDirIterator kept(folder.filePath("cache"), QDir::Files, QDirIterator::Subdirectories);
    while (kept.hasNext())
        writeFile(kept.next(), "from the cache");
    QDir(out("")).removeRecursively();
    ASSERT_EQ(build(), "");
    EXPECT_EQ(contentOf(out("sound/tick.mp3")), "from the cache");
}

TEST_F(ArtTest, NoFigureIsCutByTheEdgeOfItsPicture) {
    // Looks only at the outermost ring of pixels: in a picture of 10 by 10, `inside` covers 1 to 8
    // both ways. An alpha of 127 or less does not count, so soft edges may touch the border.
    const auto reachesEdge = [](const QImage& picture) {
        const QRect inside = picture.rect().adjusted(1, 1, -1, -1);
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x < picture.width(); ++x)
                if (!inside.contains(x, y) && qAlpha(picture.pixel(x, y)) > 127) return true;
        return false;
    };
    for (const auto& [path, prefix] : {std::pair{"register/avatar", ""},
                                       {"exercise_list/homework", "head_"},
                                       {"errorbank/history_error_bank", "imgRivi"},
                                       {"exercise_list/exercise_list", "easel"}}) {
        const QString file = QString(APP_FILES "/textures/1x/") + path;
        const TextureAtlas sheet(Texture::fromImage(QImage(file + ".png")),
                                 XmlElement::parse(contentOf(file + ".xml")));
        // Without this check a renamed prefix would leave the loop empty and the test would pass
        // without looking at a picture.
        ASSERT_FALSE(sheet.names(prefix).isEmpty()) << path;
        for (const QString& name : sheet.names(prefix))
            EXPECT_FALSE(reachesEdge(shown(*sheet.getTexture(name)))) << path << ' ' << name;
    }
}

TEST_F(ArtTest, SettingsThatTheAppCouldNotReadEndTheBuild) {
    const QByteArray environment = contentOf(SOURCES "/app/configs/env-config.json"),
                     keys = contentOf(SOURCES "/schoolserver/app-keys.json");
    // Puts `wrong` in place of `right` in copies of both files. A text that occurs in just one of
    // them leaves the other as it was, so one helper serves mistakes in either file.
    const auto check = [&](const QByteArray& wrong, const QByteArray& right) {
        write("env.json", QByteArray(environment).replace(right, wrong));
        write("keys.json", QByteArray(keys).replace(right, wrong));
        QProcess cmake;
        cmake.start("cmake", {"-DREADER=" ARTC, "-DENVIRONMENT=" + folder.filePath("env.json"),
                              "-DKEYS=" + folder.filePath("keys.json"), "-P",
                              SOURCES "/cmake/CheckSettings.cmake"});
        cmake.waitForFinished(-1);
        // The prefix makes a failure without any message differ from success, which gives an empty
        // string.
        return (cmake.exitCode() ? "failed: " : "") + cmake.readAllStandardError().toStdString();
    };
    using testing::HasSubstr;
    // Both files must pass before any mistake is put in, or the complaints below would prove
    // little.
    EXPECT_EQ(check("", "nothing"), "");
    // The faulty text comes first and the text it replaces second. The first entry, for instance,
    // drops the comma after "ipad", and the third adds one before the closing brace.
    const std::tuple<QByteArray, QByteArray, const char*> mistakes[] = {
        {"\"ipad\"", "\"ipad\",", "env.json: not valid JSON in line 2"},
        {"// The tablet\n\"device\"", "\"device\"", "env.json: not valid JSON in line 2"},
        {"\",\n}", "\"\n}", "keys.json: not valid JSON in line 8"},
        {"\"qqClientId\": 5", "\"qqClientId\": \"536284917\"", "\"qqClientId\" is no text"},
        {"uploadUrl", "uploadBaseUrl", "uploadBaseUrl'"},
        {"salt", "password_salt", "member 'password_salt'"}};
    for (const auto& [wrong, right, complaint] : mistakes)
        EXPECT_THAT(check(wrong, right), HasSubstr(complaint));
}

TEST_F(ArtTest, AnAnimationHasItsPicturesInBothForms) {
    const auto zip = ZipArchive::fromFile(APP_FILES "/skeleton/2x/loading/loading.zip");
    const QImage picture = QImage::fromData(zip->require("texture.png"));
    const AtfFile texture = AtfFile::read(zip->require("texture.atf"));
    // The picture read from the ATF file must equal the PNG in every pixel, so it makes no
    // difference which of the two is loaded.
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
        // Armatures are numbered from 1 without gaps. The loop ends at the first number for which
        // the factory returns null.
        for (int i = 1; const auto armature =
                            small->buildArmature("armatures/skeleton_movie_" + QString::number(i));
             ++i) {
            ++count;
            const auto twice = large->buildArmature(armature->name());
            ASSERT_FALSE(armature->animation().movementList().isEmpty()) << path;
            EXPECT_GT(armature->display()->width(), 20) << path;
            // The larger figure is rounded on its own, so its size may be up to 4 off from exactly
            // double.
            EXPECT_NEAR(twice->display()->width(), 2 * armature->display()->width(), 4) << path;
            EXPECT_NEAR(twice->display()->height(), 2 * armature->display()->height(), 4) << path;
        }
    }
    // Guards against an empty or moved folder, where the loops above would check nothing.
    EXPECT_GE(count, 4);
}

}  // namespace
