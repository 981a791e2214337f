#include "app/LogoPage.h"

namespace {

rt::Texture::Ptr pictureFor(QSize screen) {
    const QImage picture(":/native/launch.png");
    // It is the largest picture of all, at the moment when the app has the least time and memory.
    const QSize needed = picture.size().scaled(screen, Qt::KeepAspectRatioByExpanding);
    const bool isTooLarge = needed.width() < picture.width();
    return rt::Texture::fromImage(
        isTooLarge ? picture.scaled(needed, Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
                   : picture);
}

}  // namespace

LogoPage::LogoPage(QSize screen) : Image(pictureFor(screen)) {
    const double ratio = width() / height();
    const bool isWider = ratio > double(screen.width()) / screen.height();
    setWidth(isWider ? screen.height() * ratio : screen.width());
    setHeight(isWider ? screen.height() : screen.width() / ratio);
    setPosition(int(screen.width() - width()) >> 1, int(screen.height() - height()) >> 1);
}

void LogoPage::dispose() {
    if (texture()) texture()->dispose();
    Image::dispose();
}
