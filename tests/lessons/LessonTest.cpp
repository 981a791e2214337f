/*
 * Runs the publishing tool on small schools written into a temporary folder and checks what comes
 * out. A test writes JSON sources, calls publish, which starts the tool as a separate process, and
 * then either looks through the curriculum that was read back, opening the packed archives and
 * pictures, or compares the tool's error text with an expected complaint. The order is fixed: the
 * sources must be on disk before publish, and the curriculum is filled only by a publish that
 * succeeds. The folder belongs to one test, so files written earlier in it stay there for later
 * calls.
 */
#include "runtime/base/Directories.h"
#include "runtime/base/ZipArchive.h"
#include "runtime/media/SoundInfo.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "schoolserver/courses/Course.h"
#include "testing/Testing.h"

#include <QDir>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>

using rt::Value;
using testing::HasSubstr;

namespace school {
namespace {

/// A school with one course, which shares drawings and words with the real one.
class LessonTest : public testing::Test {
protected:
    // Builds the least that the tool accepts: a school, the template list and course 7 in the
    // style "kids". The list names only the modules used in course units here, and a test with
    // another module has to add it, or the tool complains that templates.txt lacks it. The shared
    // material is linked and not copied, so a test must not write into those folders. The links
    // come after the first writes because they need the data folder to exist.
    LessonTest() {
        write("data/school.json", "{}");
        Value templates = Value::list();
        for (const char* module :
             {"X", "Y", "RA", "LONG", "IM2_IA_VAIM", "LA_IQ_SCR", "LA_IA_SCR", "SA_IP_VITM",
              "REA_I_S", "CLZ_IQ_TLG2", "CLZ_IA_PTD", "CLZ_IQ_RAD", "CLZ_IQ_PRTF", "CLZ_IQ_PTS",
              "FC_APQT_VFC2", "REA_IA_P"})
            templates.append(Value::object({{"parameter", module}}));
        write("data/files/global/v0/templates.txt", templates.toJson());
        write("data/courses/c/course.json",
              R"({"id": 7, "name": "C", "picture": "cat", "color": "#FFCF56",
                  "category_id": 1, "category_name": "D", "course_style_id": "kids"})");
        for (const QString shared :
             {"backgrounds", "components", "pictures", "templates", "words.json"})
            QFile::link(SOURCES "/schoolserver/data/" + shared, folder.filePath("data/" + shared));
    }

    // The assertion leaves only this function, not the test that called it: the failure is
    // recorded and the test goes on. Writing to a path used before replaces the file, which the
    // loops over cases rely on.
    void write(const QString& path, const QByteArray& content) const {
        ASSERT_TRUE(rt::writeFile(folder.filePath(path), content));
    }

    // Takes the entries as JSON text separated by commas, without the brackets. They land in a
    // single package named "Look", so complaints count entries within it from 1.
    void writeUnit(const QByteArray& exercises, const QString& file = "10-pets") const {
        write("data/courses/c/units/" + file + ".json",
              R"({"sub_name": "Pets", "packages": [{"name": "Look", "exercises": [)" + exercises +
                  "]}]}");
    }

    /// What the tool complains of; nothing when all went well.
    std::string publish() {
        // A failed run returns the error text and leaves the curriculum of the last good run in
        // place. A good run assigns a new one, so references and pointers into the old curriculum,
        // such as an Exercise, must not be used afterwards. The wait has no time limit, since the
        // tool may take long to make voices and pictures.
        QProcess tool;
        tool.start(PUBLISHER,
                   {"--art", SOURCES "/art", folder.filePath("data"), folder.filePath("out")});
        tool.waitForFinished(-1);
        if (tool.exitCode() != 0) return "failed: " + tool.readAllStandardError().toStdString();
        curriculum = Curriculum::of(readJson(folder.filePath("out/curriculum.json")));
        return {};
    }

    /// An empty one stands for none.
    void expectComplaint(const char* complaint, const QByteArray& source) {
        // The source is printed on failure, because the callers run many cases through the same
        // line and the line number would not tell which one failed.
        const std::string said = publish();
        EXPECT_TRUE(*complaint ? said.find(complaint) != said.npos : said.empty())
            << source.toStdString() << ": " << said;
    }

    // The archive is named after the package and the scale, and its entries stand in a folder with
    // the id of the package. For package 12 at scale 2 that is 12_2x.zip with entries such as
    // 12/voices/dog.mp3.
    QByteArray member(const Exercise& exercise, const QString& name, int scale = 1) const {
        const QString id = QString::number(exercise.packageId);
        const QString zip =
            QString("out/files/resources/package-output/%1_%2x.zip").arg(id).arg(scale);
        return rt::ZipArchive::fromFile(folder.filePath(zip))->require(id + '/' + name);
    }

    QTemporaryDir folder;
    Curriculum curriculum;
};

TEST_F(LessonTest, AListOfWordsBecomesExercisesWithVoicesAndMovingPictures) {
    writeUnit(R"({"module": "IM2_IA_VAIM", "words": ["cat", "dog", "fish"]})");
    ASSERT_EQ(publish(), "");
    const std::vector<Place> places = curriculum.findAll("IM2_IA_VAIM", "kids");
    ASSERT_EQ(places.size(), 3u);
    EXPECT_THROW(curriculum.find("IM2_IA_VAIM", "teens"), rt::Error);

    // Each word gets its own exercise in the order of the list, so places[1] is the one for "dog".
    // It offers two pictures, its own as the key and that of "fish" as the wrong one. With the
    // voice that makes the three files to preload.
    const Exercise& dog = *places[1].exercise;
    EXPECT_EQ(curriculum.exercise(dog.data["code"].toInt()), &dog);
    const Value cell = dog.data["data"].at(0);
    ASSERT_EQ(cell["components"].size(), 2);
    for (const Value& option : cell["components"].items())
        EXPECT_EQ(option["image"].text(),
                  option["is_key"].toFlag() ? "pictures/dog.zip" : "pictures/fish.zip");
    EXPECT_EQ(cell["question"]["sound"].text(), "voices/dog.mp3");
    EXPECT_EQ(dog.data["preload"].size(), 3);

    // Each scale has its own archive and its own folder name inside it. The drawing has to be
    // twice as large at scale 2, 600 instead of 300, and the movement list must not be empty, or
    // the picture would stand still.
    for (const auto& [scale, name] : {std::pair(1, "1024x768"), std::pair(2, "2048x1536")}) {
        const auto figures = rt::SkeletonFactory::fromPacked(
            member(dog, QString("pictures/dog/%1/skeleton.zip").arg(name), scale));
        const auto picture = figures->buildArmature("armatures/skeleton_movie_1");
        EXPECT_NEAR(picture->display()->width(), 300 * scale, 1);
        EXPECT_NEAR(picture->display()->height(), 300 * scale, 1);
        EXPECT_FALSE(picture->animation().movementList().isEmpty());
    }
}

TEST_F(LessonTest, EveryDrawingCanBeTaught) {
    const QFileInfoList drawings = QDir(folder.filePath("data/pictures")).entryInfoList({"*.svg"});
    ASSERT_GT(drawings.size(), 100);
    const Value meanings = readJson(folder.filePath("data/words.json"));
    // A course may bring its own drawing, put together here from two shared ones. It joins the
    // list of components, so the single publish below covers both kinds.
    write("data/courses/c/pictures/pets.svg", R"(<svg width="400" height="200">
        <include part="../pictures/cat"/><include part="../pictures/dog"/></svg>)");
    Value components = Value::list({Value::object({{"picture", "pets"}})});
    // Puts each shared drawing into one exercise, so a drawing that cannot be converted makes the
    // whole publish fail. A drawing without an entry in words.json is reported by its name, and
    // the loop goes on to find further ones.
    for (const QFileInfo& drawing : drawings) {
        EXPECT_TRUE(meanings.has(drawing.baseName())) << drawing.baseName();
        components.append(Value::object({{"picture", drawing.baseName()}}));
    }
    writeUnit(Value::object({{"module", "X"}, {"components", components}}).toJson());
    EXPECT_EQ(publish(), "");
}

TEST_F(LessonTest, WordTimesFitTheVoiceOrTheRecordingInItsPlace) {
    writeUnit(
        R"({"module": "RA", "question": {"text": "It's my kite.<2:10>", "say": true, "timed": true}},
                 {"module": "LONG", "question": {"say": "This is a much longer sentence than that."}})");
    // Fetches the exercise anew on every call, because each publish replaces the curriculum. The
    // mark "<2:10>" must not count as a word, hence three times. They are in seconds and the sound
    // length in milliseconds: the last word has to end about 250 ms before the sound does, give or
    // take 200.
    const auto expectTimesFit = [&] {
        const Exercise& exercise = *curriculum.find("RA", "kids").exercise;
        const Value question = exercise.data["data"].at(0)["question"];
        const QByteArray sound = member(exercise, question["sound"].text());
        EXPECT_EQ(question["time"].size(), 3);
        EXPECT_EQ(question["time"].at(0)["word"].text(), "IT'S");
        EXPECT_NEAR(question["time"].at(2)["end"].toNumber() * 1000,
                    rt::readSoundInfo(sound).length - 250, 200);
        return sound;
    };
    ASSERT_EQ(publish(), "");
    expectTimesFit();

    // Borrows the longer sentence as a recording for the short one. It is found by its file name,
    // the sentence in lower case with dashes for the other characters. The times must now fit this
    // longer sound, and the sound must be packed byte for byte. The bytes are copied out before
    // the next publish, which ends the life of the exercise referred to here.
    const Exercise& other = *curriculum.find("LONG", "kids").exercise;
    const QByteArray recording = member(other, other.data["preload"].at(0).text());
    write("data/courses/c/voices/it-s-my-kite.mp3", recording);
    ASSERT_EQ(publish(), "");
    EXPECT_TRUE(expectTimesFit() == recording);
}

TEST_F(LessonTest, TheGeneralFormNumbersItsPartsAndHandsTheRestOn) {
    // Component ids run on through the cells and are texts: "one" is 1, "two" is 2 and the sound
    // in the second cell is 3. Cell ids are numbers that count from 1. A plain string stands for a
    // text, "key" becomes "is_key", and members of "record" move to the top level of the exercise.
    writeUnit(
        R"({"module": "X", "params": {"instruction_en": "Match"}, "record": {"show_form": "a"},
        "explain": "Why", "cells": [
        {"name": "Tom", "components": ["one", {"text": "two", "key": true, "display_text": "2"}]},
        {"question": "Q", "components": [{"sound": "@phonemes sh"}]}]})");
    ASSERT_EQ(publish(), "");
    const Value record = curriculum.find("X", "kids").exercise->data;
    EXPECT_EQ(record["params"].toJson(), R"({"module":"X","instruction_en":"Match"})");
    EXPECT_EQ(record["show_form"].text() + record["explain"]["text"].text(), "aWhy");
    EXPECT_EQ(record["data"].at(0)["name"].text(), "Tom");
    EXPECT_EQ(record["data"].at(0)["components"].at(1).toJson(),
              R"({"id":"2","is_key":true,"text":"two","image":"","sound":"","display_text":"2"})");
    EXPECT_EQ(record["data"].at(1)["id"].toInt(), 2);
    EXPECT_EQ(record["data"].at(1)["components"].at(0)["id"].text(), "3");
    EXPECT_EQ(record["preload"].toText(), "phonemes/sh.mp3");
}

TEST_F(LessonTest, WhatATeacherWritesNaturallyIsTakenAsSheMeansIt) {
    // The expected strings hold the name, question text, question sound and component texts of the
    // first cell, joined by semicolons. For the line of Mr Brown the part before the colon becomes
    // the name, and only "hello" is spoken, with the slow voice. The same module turns {like /
    // love} into the gap ___ and {like/enjoy} into <_>, with both words as components each time.
    const std::pair<QByteArray, const char*> cases[] = {
        {R"({"module": "REA_I_S", "sentence": "I like  cats. "})", "I|like|cats."},
        {R"({"module": "CLZ_IQ_TLG2", "sentences": ["I {like / love} cats."]})",
         "I ___ cats.;like;love"},
        {R"({"module": "CLZ_IQ_TLG2", "sentences": ["I {like/enjoy} it."]})",
         "I <_> it.;like;enjoy"},
        {R"({"module": "CLZ_IA_PTD", "lines": ["Mr Brown: hello"]})",
         "Mr Brown;voices/slow/hello.mp3;hello"},
        {R"({"module": "REA_IA_P", "order": ["Run!"], "say": "go"})", "voices/go.mp3;Run!"},
        {R"({"module": "FC_APQT_VFC2", "words": ["cat"]})", "cat;voices/cat.mp3"}};
    for (const auto& [entry, expected] : cases) {
        writeUnit(entry);
        ASSERT_EQ(publish(), "");
        const Value cell =
            curriculum.courses[0].units[0].packages[0].exercises[0].data["data"].at(0);
        QStringList texts{cell["name"].text(), cell["question"]["text"].text(),
                          cell["question"]["sound"].text()};
        for (const Value& component : cell["components"].items())
            texts += component["text"].text();
        // Empty texts are taken out so that a case lists only what is filled. An empty QString
        // equals a null one, so both go.
        texts.removeAll(QString());
        EXPECT_EQ(texts.join(';'), expected);
    }
}

// Both exercises stand in the same package of type 5, so the type alone does not make an exercise
// subjective: the module has to be one that is written or spoken freely.
TEST_F(LessonTest, ATeacherMarksOnlyWhatIsWrittenOrSpokenFreely) {
    write("data/courses/c/units/10-pets.json",
          R"({"sub_name": "Pets", "packages": [{"name": "Write", "type": 5, "exercises": [
              {"module": "LA_IQ_SCR", "answers": ["a", "b"]},
              {"module": "CLZ_IQ_PTS", "question": "Q"}]}]})");
    ASSERT_EQ(publish(), "");
    EXPECT_FALSE(curriculum.find("LA_IQ_SCR", "kids").exercise->isSubjective());
    EXPECT_TRUE(curriculum.find("CLZ_IQ_PTS", "kids").exercise->isSubjective());
}

TEST_F(LessonTest, IdsStayWhenUnitsAreAddedOrMoved) {
    const QByteArray exercise = R"({"module": "X", "question": "Q"})";
    writeUnit(exercise);
    ASSERT_EQ(publish(), "");
    const int id = curriculum.find("X", "kids").exercise->id;

    // The old file must go first, or the same unit name would be there twice. The id has to
    // survive the new number 100 and the added unit, so it cannot depend on either. The title does
    // depend on the order: 20-toys comes before 100-pets, which makes it Unit 2. Sorted as text,
    // 100 would come first.
    QFile::remove(folder.filePath("data/courses/c/units/10-pets.json"));
    writeUnit(exercise, "100-pets");
    writeUnit(R"({"module": "Y", "question": "Q"})", "20-toys");
    ASSERT_EQ(publish(), "");
    EXPECT_EQ(curriculum.find("X", "kids").exercise->id, id);
    EXPECT_EQ(curriculum.find("X", "kids").unit->title(), "Unit 2 Pets");

    // Now 40-pets and 100-pets share the name after the number. As ids stay with that name, two
    // units would claim the same ones, so the tool must refuse.
    writeUnit(exercise, "40-pets");
    EXPECT_THAT(publish(), HasSubstr("40-pets.json too"));
}

TEST_F(LessonTest, AGroupThatOnePageCannotShowHasSeveral) {
    // Units 10 to 17 form "Food" with eight units, and unit 18 alone forms "Food1". Eight do not
    // fit on one page, so they are split into 6 and 2 under different ids, while both parts keep
    // the name "Food". The group "Food1" must not be mixed up with a part of "Food", although its
    // name looks like one with a page number.
    const auto groupOf = [](int unit) { return unit < 18 ? "Food" : "Food1"; };
    for (int unit = 10; unit < 19; ++unit)
        write(QString("data/courses/c/units/%1-u.json").arg(unit),
              QString(R"({"id": %1, "sub_name": "U", "group": "%2", "packages": []})")
                  .arg(unit)
                  .arg(groupOf(unit))
                  .toUtf8());
    ASSERT_EQ(publish(), "");
    std::map<int, int> sizes;
    for (const Unit& unit : curriculum.courses[0].units) {
        EXPECT_EQ(unit.group["name"].text(), groupOf(unit.id));
        ++sizes[unit.group["id"].toInt()];
    }
    // The ids themselves are left open, and only the sizes are fixed: 6 + 2 + 1 covers the nine
    // units.
    EXPECT_THAT(sizes, testing::UnorderedElementsAre(testing::Pair(testing::_, 6),
                                                     testing::Pair(testing::_, 2),
                                                     testing::Pair(testing::_, 1)));
}

TEST_F(LessonTest, AMistakeIsReportedWithFileAndEntry) {
    const std::pair<QByteArray, const char*> cases[] = {
        {R"({"module": "SA_IP_VITM", "words": ["cat", "unicorn"]})", "\"unicorn\""},
        {R"({"module": "X", "question": {"picture": "kat"}})", "no pictures/kat.svg"},
        {R"({"module": "X", "words": ["cat"]})", "no known form"},
        {R"({"module": "LA_IQ_SCR", "answers": ["a", "b"], "qestion": "?"})", "\"qestion\""},
        {R"({"module": "LA_IQ_SCR", "answers": ["a"]})", "two to five"},
        {R"({"module": "X", "question": {"say": "Hi", "voice": "robot"}})", "no voice"},
        {R"({"module": "X", "question": {"say": "你好"}})", "nothing to say"},
        {R"({"module": "LA_IA_SCR", "question": "?", "answers": ["a", "b"]})", "needs a \"say\""},
        {R"({"module": "SA_IP_VITM", "answers": ["a", "b"]})", "needs a \"picture\""},
        {R"({"module": "LA_IQ_SCR", "components": ["a", "b"]})", "needs a right answer"},
        {R"({"module": "CLZ_IQ_RAD", "paragraphs": ["I like cats."]})", "no [word]"},
        {R"({"module": "CLZ_IQ_PRTF", "statements": []})", "no statements"},
        {R"({"module": "CLZ_IQ_PRTF", "statements": [["I am 9.", "false"]]})", "without quotes"},
        {R"({"module": "CLZ_IQ_TLG2", "sentences": ["I ___ cats."]})", "holds its answer"},
        {R"({"module": "CLZ_IQ_TLG2", "sentences": ["I like cats."]})", "no gap"},
        {R"({"module": "CLZ_IQ_PCLZ", "gap": "<_>", "sentences": ["I {like/love} cats."]})",
         "only a gap to type into"},
        {R"({"module": "x", "question": "Q"})", "templates.txt has no \"x\""},
        {R"({"module": "X"})", "empty"}};
    for (const auto& [entry, complaint] : cases) {
        // A good entry goes first, so the faulty one must be reported as entry 2. A tool that
        // always named the first entry, or none, would not pass. The same file is rewritten for
        // each case, so no mistake carries over to the next.
        writeUnit(R"({"module": "X", "question": "Q"}, )" + entry);
        EXPECT_THAT(publish(), testing::AllOf(HasSubstr("10-pets.json: \"Look\": entry 2"),
                                              HasSubstr(complaint)));
    }
}

TEST_F(LessonTest, ABookPacksWhatItsPagesAskForUnderNamesWithoutFolders) {
    // This drawing is filled in with the values given beside "@file". It has content only if
    // "long", the length of the spoken "hello" in seconds, is above 0.3, so a picture of the right
    // size below also shows that the length was measured and passed in.
    write("data/books/b/art/bar.svg",
          R"(<if test="{{long}} > 0.3"><svg width="{{wide}}" height="6"/></if>)");
    write("data/books/b/book.json", R"({"id": 9, "name": "B & B", "picture": "cat", "pages": [
        {"module": "LB_QAP_ST_v2"},
        {"module": "LB_QAP_ST_v2", "title": "Tom & me", "options": {"is_hint": 1}, "background": "room",
         "question": {"picture": "cat", "say": "hello", "video": {"@film": [
             {"picture": "@file pictures/cat.png", "sound": "@say cat"}], "music": "@say:man hello"}},
         "components": [{"image": {"@file": "art/bar.png.zip", "wide": 8, "long": "@seconds say hello"}}]}]})");
    ASSERT_EQ(publish(), "");
    // Two pages have the same module, so the second is taken by its position, which counts from 0.
    const BookPlace place = curriculum.findPages("LB_QAP_ST_v2").at(1);
    EXPECT_EQ(place.index, 1);
    const Value page = place.page.data, cell = page["data"].at(0);
    EXPECT_EQ(page["explain"]["text"], R"({"is_hint":1})");
    EXPECT_EQ(page["preload"].size(), 6);
    EXPECT_THAT(page["preload"].items(), testing::Contains(page["title_image"]));

    const auto zip = rt::ZipArchive::fromFile(
        folder.filePath("out/files/resources/library-package-output/9_2x.bin"));
    // Slashes in resource names become dashes, since a book keeps its files without folders:
    // pictures/cat is asked for as pictures-cat. The options of the page arrive as JSON text
    // inside "explain", as checked above.
    EXPECT_EQ(cell["question"]["image"], "pictures-cat.zip");
    EXPECT_TRUE(zip->has("9/pictures-cat/2048x1536/skeleton.zip"));
    EXPECT_TRUE(zip->has("9/" + cell["question"]["sound"].text()));
    // "mp4a" is the mark of an AAC track in an MP4 file, so finding it shows that the film was
    // given its sound.
    EXPECT_TRUE(zip->require("9/" + cell["question"]["video"].text()).contains("mp4a"));
    const QString bar = cell["components"].at(0)["image"].text().section('.', 0, 0);
    // The drawing is 8 wide and 6 high, so the archive for scale 2 has to hold 16 by 12.
    EXPECT_EQ(QImage::fromData(zip->require("9/" + bar + "/2048x1536/img.png")).size(),
              QSize(16, 12));
}

TEST_F(LessonTest, LongTitlesAndLinesOfAStoryFitTheirPlaces) {
    QFile::link(SOURCES "/schoolserver/data/stage", folder.filePath("data/stage"));
    const auto publishBook = [&](const QString& pages) {
        write("data/books/b.json",
              R"({"id": 9, "name": "N", "picture": "cat", "pages": [)" + pages.toUtf8() + "]}");
        ASSERT_EQ(publish(), "");
    };
    // Publishes a book of one page and measures its title sign after building it from the archive,
    // at scale 1, where the page is 1024 wide.
    const auto widthOfTitle = [&](const QString& title) {
        publishBook(QString(R"({"module": "KJ_Q_EP_v2", "title": "%1"})").arg(title));
        const QString sign = curriculum.findPage("KJ_Q_EP_v2").page.data["title_image"].text();
        const auto zip = rt::ZipArchive::fromFile(
            folder.filePath("out/files/resources/library-package-output/9_1x.bin"));
        const auto figures = rt::SkeletonFactory::fromPacked(
            zip->require("9/" + sign.section('.', 0, 0) + "/1024x768/skeleton.zip"));
        return figures->buildArmature("main")->display()->width();
    };
    // A title is centred at 512, half the page width, so the room is twice the distance from there
    // to 873, which is 722.
    constexpr double betweenTheButtons = 2 * (873 - 512);
    EXPECT_LE(widthOfTitle("Listen to the sentence, look at the picture and choose"),
              betweenTheButtons);
    // The title has 15 characters, so the sign must be wider than 435. This guards the other side:
    // a title must not be shrunk without need or lose characters.
    EXPECT_GT(widthOfTitle("听一听，想一想，选出正确的答案"), 15 * 29);

    // Cuts a strip 114 wide and 62 high from the left edge of the first still, beside the place of
    // the spoken line. The page with the stills is looked up under another module than the one
    // that holds the story in the source.
    const auto besideTheLine = [&](const QString& line) {
        publishBook(QString(R"({"module": "LB_QAP_HOME_v2", "components": [
            {"post_template": "KJ_QAP_ST_v2"}, {"post_template": "LB_QAP_ST_v2"}]},
            {"module": "KJ_QAP_ST_v2", "story": [{"place": "hill",
            "lines": [{"text": "%1"}, {"text": "Hi!"}], "cast": [{"is": "umo", "at": [300, 625]}]}]})")
                        .arg(line));
        const QString still = curriculum.findPage("LB_QAP_ST_v2").page.data["stills"].at(0).text();
        return QImage(folder.filePath("out/files/ugcasset/books/9/" + still)).copy(0, 676, 114, 62);
    };
    // The strip beside a short line serves as the measure: a long line must leave it the same,
    // pixel for pixel. The check for null is needed because two null images are equal, and without
    // it the test would pass with no still at all.
    const QImage empty = besideTheLine("Hello!");
    ASSERT_FALSE(empty.isNull());
    EXPECT_EQ(besideTheLine("My brother's friend lives in a small house near the old river."),
              empty);
}

TEST_F(LessonTest, LongNamesFitOnCoversVideosAndTheSchoolsSign) {
    QFile::link(SOURCES "/schoolserver/data/stage", folder.filePath("data/stage"));
    write("data/courses/c/videos/v.mp4", "film");
    writeUnit(R"({"module": "X", "question": "Q"})");
    const auto pictureOf = [&](const QString& thing) {
        return QImage(folder.filePath("out/files/app/dorvi/" + thing + ".png"));
    };
    // Puts one name on the school, the book and the video, publishes, and returns three strips
    // beside the places where the name is drawn.
    const auto besideTheNames = [&](const QByteArray& name) {
        const QByteArray named = R"("name": ")" + name + '"';
        write("data/school.json",
              R"({"schools": [{"ldname": "s", "color": "red", )" + named + "}]}");
        write("data/books/b.json", R"({"id": 9, "picture": "cat", "pages": [
            {"module": "LB_QAP_ST_v2"}], )" +
                                       named + "}");
        write("data/courses/c/course.json", R"({"id": 7, "name": "C", "picture": "cat",
            "color": "#FFCF56", "category_id": 1, "category_name": "D", "course_style_id": "kids",
            "videos": [{"key": "v", "navi_key": "Pets", )" +
                                                named + "}]}");
        // This has to be an expectation and not an assertion, since the lambda returns a value and
        // a failed assertion returns none.
        EXPECT_EQ(publish(), "");
        return std::vector{pictureOf("library/9/1024x768/cover").copy(0, 10, 8, 50),
                           pictureOf("course/7/mv/1024x768/v").copy(84, 35, 10, 35),
                           pictureOf("course/7/mv/icon/1024x768/v").copy(0, 5, 5, 30)};
    };
    // The strips of the one-letter name show the bare background. The long name has 13 characters,
    // and its strips must not differ from these.
    const std::vector<QImage> empty = besideTheNames("N");
    EXPECT_EQ(besideTheNames("南京市第一中心小学的朋友们"), empty);
    // Reads the logo from the last publish, the one with the long name, so it must follow that
    // comparison. The sign has to grow with the name: more than 22 for each of the 13 characters,
    // 286 in all.
    EXPECT_GT(pictureOf("third_party/s/1024x768/logo").width(), 13 * 22);
}

TEST_F(LessonTest, StoryBooksStandFirstAndAMistakeNamesItsPage) {
    const QByteArray head = R"({"name": "N", "picture": "cat", "pages": [)",
                     reading = R"({"module": "LB_QAP_ST_v2"})";
    write("data/books/a.json", head + reading + "]}");
    write("data/books/b.json", head + R"({"module": "LB_QAP_HOME_v2", "components": [
        {"post_template": "LB_QAP_ST_v2"}]}, )" +
                                   reading + "]}");
    ASSERT_EQ(publish(), "");
    // Both books hold a reading page, yet the search returns the one in the second book and not
    // the one in the story that stands in front.
    EXPECT_TRUE(curriculum.books.at(0).isStory());
    EXPECT_EQ(curriculum.findPage("LB_QAP_ST_v2").book, &curriculum.books.at(1));

    write("data/books/a.json",
          head + reading + R"(, {"module": "LB_QAP_ST_v2", "question": {"picture": "yeti"}}]})");
    // Pages are counted from 1 and named with their module. The first page is sound, so the
    // complaint must point at page 2.
    EXPECT_THAT(publish(),
                testing::AllOf(HasSubstr("a.json: page 2 (LB_QAP_ST_v2)"), HasSubstr("yeti")));
}

TEST_F(LessonTest, ABookThatNoPupilCouldReadToItsEndIsReported) {
    const QByteArray
        quiz = R"({"module": "LB_QAP_MC_v2", "components": [{"text": "a", "key": true}, "b"]})",
        facts = R"({"module": "LB_QAP_NF_v2"})";
    // The text ends in a comma, so another page has to follow it in a case.
    const auto home = [](const QByteArray& tiles) {
        return R"({"module": "LB_QAP_HOME_v2", "components": [)" + tiles + "]}, ";
    };
    const QByteArray toQuiz = R"({"text": "Quiz", "post_template": "LB_QAP_MC_v2"})";
    // A page has to be reachable from the start, by a tile or by following a page of the same
    // module: quiz after quiz is accepted, but facts after quiz is not. With a home page only its
    // tiles lead on, and a home page that is not first cannot be reached itself. In the last case
    // the tile waits for the facts page, which no tile opens, so the quiz would stay closed
    // forever.
    const std::pair<QByteArray, const char*> cases[] = {
        {quiz + "," + quiz, ""},
        {R"({"module": "KJMC_Q_CCA_v2", "question": "Read."})", ""},
        {R"({"module": "KJMC_Q_CCA_v2", "components": ["a", "b"]})", "needs a right answer"},
        {home(toQuiz) + quiz + "," + quiz, ""},
        {R"({"module": "LB_QAP_CM_v2"})", "page 1 (LB_QAP_CM_v2): books have no such page"},
        {R"({"module": "LA_IQ_SCR", "answers": ["a", "b"]})", "no such page"},
        {quiz + R"(, {"module": "LB_QAP_MC_v2", "components": ["a", "b"]})",
         "page 2 (LB_QAP_MC_v2): each"},
        {quiz + "," + facts, "nothing leads to the page LB_QAP_NF_v2"},
        {facts + "," + facts, "another page LB_QAP_NF_v2"},
        {home(toQuiz) + quiz + "," + facts, "nothing leads to the page LB_QAP_NF_v2"},
        {quiz + "," + home(toQuiz) + quiz, "nothing leads to the page LB_QAP_HOME_v2"},
        {home(toQuiz) + facts, "the tile \"Quiz\" opens no page"},
        {home(
             R"({"text": "Quiz", "post_template": "LB_QAP_MC_v2", "premise_templates": ["LB_QAP_NF_v2"]})") +
             quiz + "," + facts,
         "waits for"}};
    for (const auto& [pages, complaint] : cases) {
        write("data/books/a.json", R"({"name": "N", "picture": "cat", "pages": [)" + pages + "]}");
        expectComplaint(complaint, pages);
    }
}

TEST_F(LessonTest, AMisspeltMemberIsReportedWithThoseThatThereAre) {
    const auto unit = [](const QByteArray& package) {
        return R"({"sub_name": "Pets", "packages": [{)" + package + "}]}";
    };
    const auto book = [](const QByteArray& page) {
        return R"({"name": "N", "picture": "cat", "pages": [{)" + page + "}]}";
    };
    const QByteArray essay = R"("exercises": [{"module": "CLZ_IQ_PTS", "question": "Q"}])";
    // The order of the cases matters, as the files stay on disk from one case to the next. The
    // last case for the unit and the last for the book are correct and clear away the mistakes
    // before them. Otherwise those would still be there when the next file is tested.
    const std::tuple<const char*, QByteArray, const char*> cases[] = {
        {"courses/c/units/1-u.json", R"({"sub_name": "U", "pictur": "cat", "packages": []})",
         "1-u.json: \"pictur\" is none of id, name, sub_name"},
        {"courses/c/units/1-u.json", unit(R"("nmae": "Look", )" + essay),
         "package 1: \"nmae\" is none of id, name, type"},
        {"courses/c/units/1-u.json", unit(essay), "needs a \"name\""},
        {"courses/c/units/1-u.json", unit(R"("name": "Write", )" + essay), "needs \"type\": 5"},
        {"courses/c/units/1-u.json", unit(R"("name": "Write", "type": 5, )" + essay), ""},
        {"books/b.json", book(R"("module": "KJ_Q_EP_v2", "titel": "T")"),
         "\"titel\" is none of module, params, explain, record, cells, question, components, mix, "
         "title, background, options"},
        {"books/b.json", book(R"("module": "KJ_QAP_ST_v2", "story": [{"lines": [{"txt": "Hi"}, {}],
         "cast": [{}]}])"),
         "\"txt\" is none of text"},
        {"books/b.json", book(R"("module": "KJ_Q_EP_v2", "title": "T")"), ""},
        {"courses/c/course.json", R"({"id": 7, "vidoes": []})",
         "course.json: \"vidoes\" is none of"},
        {"courses/c/course.json", R"({"id": 7, "videos": [{"kye": "v"}]})",
         "\"kye\" is none of key"},
        {"courses/c/course.json", R"({"id": 7, "videos": [{"key": "v", "name": "V"}]})",
         "course.json: it needs a \"navi_key\""},
        {"courses/c/course.json",
         R"({"id": 7, "name": "C", "picture": "cat", "color": "red", "course_style_id": "kid"})",
         "course.json: its \"course_style_id\" is one of tots, kids, teens, vorizeviz"}};
    for (const auto& [file, source, complaint] : cases) {
        write(QString("data/") + file, source);
        expectComplaint(complaint, source);
    }
}

TEST_F(LessonTest, ACourseOrAVideoThatPupilsWouldMissIsReported) {
    writeUnit(R"({"module": "X", "question": "Q"})");
    write("data/courses/c/videos/own.mp4", "film");
    // The braces, name, picture, colour and style are filled in here, so that the members under
    // test are the only possible mistake.
    const auto course = [](const QByteArray& members) {
        return R"({"name": "C", "picture": "cat", "color": "#FFCF56", "course_style_id": "kids", )" +
               members + "}";
    };
    const QByteArray category = R"("category_id": 1, "category_name": "D")";
    // Brings the category along, because its absence would be a complaint of its own.
    const auto video = [&](const QByteArray& members) {
        return category + R"(, "videos": [{"name": "V", )" + members + "}]";
    };
    const char* wordless =
        "\"V\": it needs a list of one to five \"words\", or a film videos/v.mp4";
    const char* nowhere = "\"V\": no unit's name holds its \"navi_key\": Pests";
    // A video needs one to five words or a film named after its key. No words, a string instead of
    // a list and six words are refused alike. The "navi_key" need only be part of a unit's name:
    // "Pet" is in "Pets", "Pests" is not. The film own.mp4 makes words unnecessary, but not a
    // matching unit.
    const std::pair<QByteArray, const char*> cases[] = {
        {R"("category_name": "D")", "course.json: it needs a \"category_id\""},
        {R"("category_id": 1)", "course.json: it needs a \"category_name\""},
        {video(R"("key": "v", "navi_key": "Pet")"), wordless},
        {video(R"("key": "v", "navi_key": "Pet", "words": "cat")"), wordless},
        {video(R"("key": "v", "navi_key": "Pet", "words": ["a", "b", "c", "d", "e", "f"])"),
         wordless},
        {video(R"("key": "v", "navi_key": "Pests", "words": ["cat"])"), nowhere},
        {video(R"("key": "own", "navi_key": "Pests")"), nowhere}};
    for (const auto& [members, complaint] : cases) {
        write("data/courses/c/course.json", course(R"("id": 7, )" + members));
        expectComplaint(complaint, members);
    }
    // Replaces the faulty course left by the loop, then adds a second one with the same position
    // in the same category. Pupils could not be shown both in one place, so the complaint must
    // name both files.
    write("data/courses/c/course.json", course(R"("id": 7, "position": 1, )" + category));
    write("data/courses/d/course.json", course(R"("id": 8, "position": 1, )" + category));
    EXPECT_THAT(publish(), testing::ContainsRegex("d/course.json: position 1 of category 1 is in "
                                                  ".*c/course.json too; .* another \"position\""));
}

TEST_F(LessonTest, AHomeworkThatNoPupilWouldGetIsReported) {
    write("data/courses/c/units/10-pets.json", R"({"sub_name": "Pets", "packages": []})");
    // Only class 1 and course 7 exist here. Weekdays run from 1 to 7, so 0 is refused, and they
    // must be a list even for a single day. The values 0 and 11 for "units_each" lie just outside
    // the range of 1 to 10. The first case is correct and shows that the rest of the school is
    // accepted.
    const std::pair<const char*, const char*> cases[] = {
        {R"("clazz_id": 1, "course_id": 7, "weekdays": [1, 7])", ""},
        {R"("clazz_id": 2, "course_id": 7, "weekdays": [1])", "homework 1: there is no class 2"},
        {R"("clazz_id": 1, "course_id": 8, "weekdays": [1])", "there is no course 8"},
        {R"("clazz_id": 1, "course_id": 7, "weekday": [1])", "\"weekday\" is none of clazz_id, "},
        {R"("clazz_id": 1, "course_id": 7, "weekdays": 1)", "list of numbers"},
        {R"("clazz_id": 1, "course_id": 7, "weekdays": [0])", "list of numbers"},
        {R"("clazz_id": 1, "course_id": 7, "weekdays": [1], "units_each": 0)", "from 1 to 10"},
        {R"("clazz_id": 1, "course_id": 7, "weekdays": [1], "units_each": 11)", "from 1 to 10"}};
    for (const auto& [homework, complaint] : cases) {
        write("data/school.json",
              R"({"clazzs": [{"id": 1}], "homework": [{)" + QByteArray(homework) + "}]}");
        expectComplaint(complaint, homework);
    }
}

}  // namespace
}  // namespace school
