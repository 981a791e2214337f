#pragma once

#include <QImage>

#include <zbar.h>

namespace testing_support {

/// What a scanner reads in the picture; the test must link PkgConfig::Zbar.
inline QString scanned(const QImage& picture) {
    const QImage grey = picture.convertToFormat(QImage::Format_Grayscale8);
    zbar::Image image(unsigned(grey.bytesPerLine()), unsigned(grey.height()), "Y800",
                      grey.constBits(), size_t(grey.sizeInBytes()));
    image.set_crop(0, 0, unsigned(grey.width()), unsigned(grey.height()));
    zbar::ImageScanner scanner;
    if (scanner.scan(image) == 0) return {};
    return QString::fromStdString(image.symbol_begin()->get_data());
}

}  // namespace testing_support
