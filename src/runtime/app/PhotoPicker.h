#pragma once

#include "runtime/base/Lifetime.h"

#include <QImage>

#include <functional>

namespace rt {

/// The tablet's album: a dialog with the pictures of the user's picture folder, the newest first.
/// Each photo is a button that bears its file's name; the others are "取消", "上一页" and "下一页".
class PhotoPicker {
public:
    static inline const QString OK = "OK";
    static inline const QString DID_CANCEL = "DID_CANCEL";
    static inline const QString UNREADABLE = "UNREADABLE";

    /// Picture and file only with "OK". The picture is upright.
    struct Pick {
        QString status;
        QImage picture{};
        QByteArray file{};
    };

    static bool isAvailable();
    /// Answers once, after the dialog has gone. When the lifetime ends first, the dialog just goes.
    static void open(const Lifetime& life, std::function<void(const Pick&)> onPick);

    /// It need not exist. Tests save their photos there.
    static QString albumFolder();
};

}  // namespace rt
