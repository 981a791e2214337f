/*
 * Paints photos with a QR code and brings them to the scan screen, either as what the camera sees
 * or through the album. photoOfCode makes the picture for both ways.
 */
#include "pupil/ways/Scanning.h"

#include "clientlib/qrcode/QRCodeUtil.h"
#include "pupil/ways/Album.h"
#include "pupil/ways/Lists.h"
#include "runtime/media/Camera.h"

#include <QPainter>

namespace ways {

QImage photoOfCode(const QString& text) {
    QImage photo(1024, 768, QImage::Format_RGB32);
    photo.fill(0xC98F5B);
    QPainter painter(&photo);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    // From here the coordinates count from the middle of the code, tilted by six degrees. The
    // white square of 240 around the code of 200 leaves a margin of 20 on each side, which sets
    // the code off from the coloured book.
    painter.translate(512, 310);
    painter.rotate(-6);
    painter.fillRect(-250, -260, 500, 660, QColor(0x8FD6F5));
    painter.fillRect(-120, -120, 240, 240, Qt::white);
    painter.drawImage(QRect(-100, -100, 200, 200),
                      QRCodeUtil::createQRCodeBitMapData(text, {.width = 300, .height = 300}));
    return photo;
}

void pointCameraAt(const QString& code) {
    rt::Camera::pose(photoOfCode(code));
}

void openScanner(Pupil& pupil) {
    pupil.tap("btnScan");
    if (!rt::Camera::getDefault()) {
        pupil.waitFor(Thing::text("无法获取摄像头。"));
        pupil.look("scan-no-camera");
        answerPanel(pupil);
    }
    pupil.waitToTouch("btnAlbum");
}

void scanPhoto(Pupil& pupil, const QImage& photo) {
    // The photo has to be in the album before the button opens it.
    putIntoAlbum(photo);
    pupil.tap("btnAlbum");
    pickPhoto(pupil);
}

}  // namespace ways
