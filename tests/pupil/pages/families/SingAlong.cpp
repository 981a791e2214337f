/*
 * Starts a video with its button, jumps to the verse and then almost to the end, and knows the end
 * by the button's picture.
 */
#include "pupil/pages/Pages.h"
#include "runtime/video/VideoImage.h"

namespace ways {
namespace {

/// A video takes real time, so most of it is skipped.
void play(const Reading& page) {
    const auto video = page.pupil.waitFor<rt::VideoImage>()->stream();
    const auto control = page.pupil.waitFor<rt::Image>("imgPlayPause");
    // The picture before the start. When the button shows this same texture again, the video has
    // stopped.
    const rt::Texture::Ptr playPicture = control->texture();
    page.pupil.tap(control);
    page.pupil.waitUntil("it plays", [&] { return video->time() > 0.2; });
    video->seek(4.2);
    // 4.4 lies past the target of 4.2, so the video has really played on after the jump.
    page.pupil.waitUntil("the verse has begun", [&] { return video->time() > 4.4; });
    page.feedback();
    video->seek(video->duration() - 0.5);
    page.pupil.waitUntil("it has ended", [&] { return control->texture() == playPicture; });
    page.pupil.glance("page-KJT_P_SING_v2-end");
}

const Playing singAlong({"KJT_P_SING_v2"}, play, {.canBeWrong = false});

}  // namespace
}  // namespace ways
