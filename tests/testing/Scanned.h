#pragma once

#include "clientlib/qrcode/BarcodeScanner.h"

namespace testing_support {

/// What a scanner reads in the picture; the test must link clientlib_qrcode.
inline QString scanned(const QImage& picture) {
    return BarcodeScanner().scan(picture).value(0);
}

}  // namespace testing_support
