/*
 * Lets the user choose a picture from the album folder. open() puts an Album on the native stage,
 * which lists the files once, newest first, and shows them in pages of thumbnails. A tap reads the
 * whole file, while the cancel button and the back key make a DID_CANCEL; all of them end in
 * answer(), which closes the album and then calls back. If the caller's Lifetime ends first, the
 * album closes without an answer.
 */
#include "runtime/app/PhotoPicker.h"

#include "runtime/app/Dialog.h"
#include "runtime/app/DialogParts.h"
#include "runtime/base/Directories.h"
#include "runtime/display/Screen.h"

#include <QBuffer>
#include <QDir>
#include <QImageReader>
#include <QPainter>
#include <QStandardPaths>

namespace rt {

namespace {

using dialogs::units;
using Pick = PhotoPicker::Pick;

constexpr int columns = 4;
constexpr int rows = 3;
constexpr int photosOnPage = columns * rows;
constexpr int longestSide = 4096;  // of a photo that is too large to be read whole
// Design units.
constexpr double spacing = 10;
constexpr double cornerRadius = 14;
constexpr double buttonHeight = 66;

/// Qt reads no picture that takes more memory than its limit.
bool isTooLarge(QSize size) {
    constexpr qint64 bytesOfPixel = 4;
    // The limit is in megabytes, hence the shift. At 256 it is 268435456 bytes, and a photo of
    // 12000 x 9000 needs 432000000, so read() scales it to 4096 x 3072. An unknown size of -1 x -1
    // gives 4 bytes and counts as small.
    const qint64 limit = qint64(QImageReader::allocationLimit()) << 20;
    return bytesOfPixel * size.width() * size.height() > limit;
}

Pick read(const QString& path) {
    QFile file(path);
    // A file that does not open leaves the bytes empty; no picture comes out of them, and the pick
    // is UNREADABLE.
    QByteArray bytes = file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    QBuffer buffer(&bytes);
    QImageReader reader(&buffer);
    reader.setAutoTransform(true);
    if (const QSize size = reader.size(); isTooLarge(size))
        reader.setScaledSize(size.scaled(longestSide, longestSide, Qt::KeepAspectRatio));
    const QImage picture = reader.read();
    // The bytes are those of the file, also when the picture has been scaled down.
    return picture.isNull() ? Pick{PhotoPicker::UNREADABLE} : Pick{PhotoPicker::OK, picture, bytes};
}

/// The middle of the photo as a rounded square; a blank one for a file that is no picture.
QImage thumbnailOf(const QString& path, int side) {
    QImageReader reader(path);
    reader.setAutoTransform(true);
    // The shorter side becomes the side of the square: 400 x 300 for a side of 120 is read as 160
    // x 120, and drawn at x = -20 it loses 20 pixels left and right.
    reader.setScaledSize(reader.size().scaled(side, side, Qt::KeepAspectRatioByExpanding));
    const QImage photo = reader.read();
    return drawnImage(side, side, [&](QPainter& painter) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(QColor(0xF3DDB3));
        painter.drawRoundedRect(0, 0, side, side, units(cornerRadius), units(cornerRadius));
        // Paints only where the rounded square already is, which gives the photo its corners.
        painter.setCompositionMode(QPainter::CompositionMode_SourceAtop);
        painter.drawImage((side - photo.width()) / 2, (side - photo.height()) / 2, photo);
    });
}

class Album : public dialogs::Dialog {
public:
    Album(const Lifetime& caller, std::function<void(const Pick&)> onPick)
        : _onPick(caller.bind(std::move(onPick))),
          _photos(QDir(PhotoPicker::albumFolder())
                      .entryInfoList({"*.jpg", "*.jpeg", "*.png", "*.gif", "*.bmp"}, QDir::Files,
                                     QDir::Time)) {
        const std::shared_ptr<Stage>& stage = Screen::current().nativeStage();
        stage->on(events::KEY_DOWN, _life, [this](const KeyEvent& event) {
            if (event.key == Qt::Key_Back) answer({PhotoPicker::DID_CANCEL});
        });
        // Checked in each frame, as nobody is left who would close the album.
        stage->on(events::ENTER_FRAME, _life, [this, token = caller.token()] {
            if (token.expired()) close();
        });
    }

protected:
    // Below the ranks of the waiting dialog, alerts and toasts, which therefore lie in front.
    int rank() const override { return 0; }

    void build() override {
        const auto content = std::make_shared<Sprite>();
        addPhotos(*content);
        // The photos have to be in the content by now, because its height tells where the buttons
        // go.
        addButtons(*content, _photos.isEmpty() ? 0 : content->height() + units(gap));
        buildPanel("相册", _photos.isEmpty() ? "相册里还没有照片。" : "", content, false);
    }

private:
    static double cellWidth(int count) {
        // The cells and the spacings between them fill the inner width: four cells in 520 units
        // are (520 - 30) / 4 = 122.5 wide.
        return (innerWidth() - (count - 1) * units(spacing)) / count;
    }

    void addPhotos(Sprite& content) {
        const int side = int(cellWidth(columns));
        const double step = side + units(spacing);
        int place = 0;
        // On the last page mid() returns just the photos that are left. Thumbnails are read again
        // whenever the dialog is built.
        for (const QFileInfo& photo : _photos.mid(_first, photosOnPage)) {
            const QString path = photo.filePath();
            const auto button =
                std::make_shared<Button>(Texture::fromImage(thumbnailOf(path, side)));
            button->setName(photo.fileName());
            // Whole numbers are divided before the step is applied: place 5 is in column 1 of row
            // 1, counted from 0.
            button->setPosition(place % columns * step, place / columns * step);
            button->on(events::TRIGGERED, _life, [this, path] { answer(read(path)); });
            content.addChild(button);
            ++place;
        }
    }

    void addButtons(Sprite& content, double y) {
        const bool hasPages = _photos.size() > photosOnPage;
        // Cancel has the row to itself unless there are pages to turn.
        const QSizeF size(cellWidth(hasPages ? 3 : 1), units(buttonHeight));
        double x = 0;
        const auto add = [&](const QString& caption, std::function<void()> onTap) {
            const auto button = dialogs::makeButton(caption, size, dialogs::ButtonKind::Other);
            button->setName(caption);
            // Takes the present x and moves it on for the next button.
            button->setPosition(std::exchange(x, x + size.width() + units(spacing)), y);
            button->on(events::TRIGGERED, _life, std::move(onTap));
            content.addChild(button);
        };
        if (hasPages) add("上一页", [this] { turnPage(-1); });
        add("取消", [this] { answer({PhotoPicker::DID_CANCEL}); });
        if (hasPages) add("下一页", [this] { turnPage(1); });
    }

    /// After the last page comes the first.
    void turnPage(int step) {
        // Rounded up to full pages: 30 photos make 36 places. Forward from 24 is (24 + 36 + 12) %
        // 36 = 0, and back from 0 is 24; adding the places keeps the sum from going below zero.
        // There are buttons for this only with more than one page, so the divisor is not 0.
        const qsizetype places = (_photos.size() + photosOnPage - 1) / photosOnPage * photosOnPage;
        _first = (_first + places + step * photosOnPage) % places;
        rebuild();
    }

    void answer(const Pick& pick) {
        // The callback leaves the album before close(), which can destroy it.
        const auto onPick = std::move(_onPick);
        close();
        if (onPick) onPick(pick);
    }

    std::function<void(const Pick&)> _onPick;
    QFileInfoList _photos;
    qsizetype _first = 0;
};

}  // namespace

bool PhotoPicker::isAvailable() {
    // The album stands on the native stage, so open() needs a screen.
    return Screen::exists();
}

void PhotoPicker::open(const Lifetime& life, std::function<void(const Pick&)> onPick) {
    // From here on the stage keeps the album alive.
    std::make_shared<Album>(life, std::move(onPick))->open();
}

QString PhotoPicker::albumFolder() {
    const QString home = directoryPath(Directory::User);
    // In the real home the system knows its pictures folder, which can have another name; any
    // other user directory has its own "Pictures".
    return home == QDir::homePath()
               ? QStandardPaths::writableLocation(QStandardPaths::PicturesLocation)
               : home + "/Pictures";
}

}  // namespace rt
