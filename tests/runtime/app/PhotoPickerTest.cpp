/*
 * Lets a scripted pupil choose photos from an album in a temporary folder. The fixture points the
 * storage there and gathers the picker's answers in one list; the tests first save files, then
 * open the picker, tap, and look at status and picture.
 */
#include "pupil/Pupil.h"
#include "runtime/app/PhotoPicker.h"
#include "runtime/base/Directories.h"
#include "testing/Testing.h"

#include <QDir>
#include <QTemporaryDir>

using namespace rt;

namespace {

class PhotoPickerTest : public testing_support::ScreenTest {
protected:
    PhotoPickerTest() {
        setDirectories({}, storage.path());
        QDir().mkpath(PhotoPicker::albumFolder());
    }
    // The setting belongs to no object and would outlive the test; it is cleared before the folder
    // is deleted with the members.
    ~PhotoPickerTest() override { setDirectories({}, {}); }

    static void save(const QString& name, int width) {
        QImage photo(width, 20, QImage::Format_RGB32);
        photo.fill(Qt::red);
        photo.save(PhotoPicker::albumFolder() + "/" + name);
    }

    void open() {
        PhotoPicker::open(life, [this](const PhotoPicker::Pick& pick) { picks.push_back(pick); });
    }

    QTemporaryDir storage;
    scripted::Pupil pupil{clock};
    std::vector<PhotoPicker::Pick> picks;
    Lifetime life;
};

}  // namespace

TEST_F(PhotoPickerTest, APhotoOfALaterPageArrivesWhole) {
    // Each photo is as wide as its name says, 100 to 113, so the width tells which one came and
    // that it was not scaled. Fourteen fill a page of 12 and leave 2 for the next.
    for (int i = 0; i < 14; ++i)
        save(QString("%1.png").arg(100 + i), 100 + i);
    open();
    EXPECT_EQ(pupil.all("1*").size(), 12u);
    pupil.tap("下一页");
    ASSERT_EQ(pupil.all("1*").size(), 2u);
    const QString name = pupil.find("1*")->name();
    pupil.tap(name);

    ASSERT_EQ(picks.size(), 1u);
    EXPECT_EQ(picks[0].status, "OK");
    EXPECT_EQ(picks[0].picture.width(), name.left(3).toInt());
    EXPECT_FALSE(pupil.sees("取消"));
}

TEST_F(PhotoPickerTest, AHugePhotoArrivesSmaller) {
    QImage photo(9000, 6000, QImage::Format_Grayscale8);
    photo.fill(Qt::white);
    photo.save(PhotoPicker::albumFolder() + "/huge.jpg");
    open();
    pupil.tap("huge.jpg");
    ASSERT_EQ(picks.size(), 1u);
    // The longer side shrinks to 4096; the other becomes 6000 * 4096 / 9000 = 2730.67, cut to
    // 2730.
    EXPECT_EQ(picks[0].picture.size(), QSize(4096, 2730));
}

TEST_F(PhotoPickerTest, ItAlsoEndsWithoutAPhoto) {
    writeFile(PhotoPicker::albumFolder() + "/broken.jpg", "no picture");
    for (const char* button : {"取消", "broken.jpg"}) {
        open();
        pupil.tap(button);
    }
    open();
    // Ending the lifetime closes the third picker without an answer, so the list stays at two.
    life.end();
    pupil.waitUntilGone("取消");

    ASSERT_EQ(picks.size(), 2u);
    EXPECT_EQ(picks[0].status, "DID_CANCEL");
    EXPECT_EQ(picks[1].status, PhotoPicker::UNREADABLE);
}
