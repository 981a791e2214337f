/*
 * Checks that a posed image reaches the listeners of a Camera as a running picture, and that a
 * packed video frame is turned into an image with the right pixels.
 */
#include "runtime/base/Clock.h"
#include "runtime/media/Camera.h"
#include "runtime/media/VideoPicture.h"
#include "testing/Testing.h"

#include <QVideoFrame>

using namespace rt;

TEST(CameraTest, APosedOneBecomesActiveWithPicturesOfTheSizeThatWasAskedFor) {
    ManualClock clock;
    EXPECT_FALSE(Camera::getDefault());
    QImage view(400, 100, QImage::Format_RGB32);
    view.fill(Qt::red);
    Camera::pose(view);

    const Camera::Ptr camera = Camera::getDefault();
    Lifetime life;
    std::vector<bool> activities;
    camera->on(Camera::ACTIVITY, life,
               [&](Event& told) { activities.push_back(told.data.toFlag()); });
    camera->start({80, 60}, 15);
    clock.advance(500);
    EXPECT_EQ(camera->picture().size(), QSize(80, 60));
    // The last corner is red too, so the wide view fills the 80 by 60 picture instead of leaving a
    // border there.
    EXPECT_EQ(camera->picture().pixelColor(79, 59), QColor(Qt::red));

    Camera::pose({});
    clock.advance(500);
    EXPECT_EQ(activities, (std::vector{true, false}));
}

TEST(CameraTest, ThePackedFramesOfWebcamsBecomePictures) {
    QVideoFrame frame(QVideoFrameFormat({2, 2}, QVideoFrameFormat::Format_YUYV));
    ASSERT_TRUE(frame.map(QVideoFrame::WriteOnly));
    const uchar blackThenWhite[] = {16, 128, 235, 128};
    // A row may be longer in memory than its four bytes, so each starts at a multiple of
    // bytesPerLine.
    for (int row = 0; row < 2; ++row)
        std::ranges::copy(blackThenWhite, frame.bits(0) + row * frame.bytesPerLine(0));
    frame.unmap();

    const QImage picture = pictureOf(frame);
    EXPECT_EQ(picture.pixelColor(0, 1), QColor(Qt::black));
    EXPECT_EQ(picture.pixelColor(1, 1), QColor(Qt::white));
}
