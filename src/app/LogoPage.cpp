#include "app/LogoPage.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Logger.h"

LogoPage::Ptr LogoPage::load() {
    static const rt::Logger logger("KidoraStage");
    const QImage picture(rt::localFile("app:/native/launch.png"));
    if (!picture.isNull()) return std::make_shared<LogoPage>(rt::Texture::fromImage(picture));
    logger.error("there is no launch picture");
    return nullptr;
}

void LogoPage::cover(QSize screen) {
    const double ratio = texture()->width() / texture()->height();
    const bool isWider = ratio > double(screen.width()) / screen.height();
    setWidth(isWider ? screen.height() * ratio : screen.width());
    setHeight(isWider ? screen.height() : screen.width() / ratio);
    setPosition(int(screen.width() - width()) >> 1, int(screen.height() - height()) >> 1);
}

void LogoPage::dispose() {
    if (texture()) texture()->dispose();
    Image::dispose();
}
