#include "app/LogoPage.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Logger.h"

LogoPage::Ptr LogoPage::load(QSize screen) {
    static const rt::Logger logger("KidoraStage");
    QImage picture(rt::localFile("app:/native/launch.png"));
    if (picture.isNull()) {
        logger.error("there is no launch picture");
        return nullptr;
    }
    // It is the largest picture of all, at the moment when the app has the least time and memory.
    const QSize needed = picture.size().scaled(screen, Qt::KeepAspectRatioByExpanding);
    if (needed.width() < picture.width())
        picture = picture.scaled(needed, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    return std::make_shared<LogoPage>(rt::Texture::fromImage(picture), screen);
}

LogoPage::LogoPage(const rt::Texture::Ptr& picture, QSize screen) : Image(picture) {
    const double ratio = picture->width() / picture->height();
    const bool isWider = ratio > double(screen.width()) / screen.height();
    setWidth(isWider ? screen.height() * ratio : screen.width());
    setHeight(isWider ? screen.height() : screen.width() / ratio);
    setPosition(int(screen.width() - width()) >> 1, int(screen.height() - height()) >> 1);
}

void LogoPage::dispose() {
    if (texture()) texture()->dispose();
    Image::dispose();
}
