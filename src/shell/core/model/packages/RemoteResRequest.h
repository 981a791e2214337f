#pragma once

#include "runtime/preload/Asset.h"

#include <QByteArray>
#include <QFileInfo>

#include <functional>
#include <memory>
#include <vector>

/// Files of the content hosts that somebody needs together, as assets with remote sources. The body
/// of SAVE_REMOTE_RES_LIST, which sees to it that they lie in the app's storage, and of
/// LOAD_SAVE_REMOTE_RES_LIST, which then loads them from there into the shell's asset store. A file
/// that was stored once is not downloaded again.
///
/// A request ends with exactly one call of onComplete, onFail or onDrop. STOP_CURT_REMOTE_LOAD
/// drops the one in progress or, with a request as its body, that one, even if it still waits.
struct RemoteResRequest : rt::SharedObject {
    using Ptr = std::shared_ptr<RemoteResRequest>;

    std::vector<rt::Asset::Ptr> assets;

    /// Gets the number of bytes that were written.
    std::function<void(qint64 bytes)> onComplete;
    std::function<void(double percent)> onProgress;
    /// Gets the first file that could not be downloaded, stored or loaded; the others are given up.
    /// Without this function a file that fails is just missing in the end.
    std::function<void(const rt::Asset::Ptr&)> onFail;
    std::function<void()> onDrop;

    /// Whether a stored file may be used. Without this function all may.
    std::function<bool(const QFileInfo&)> fileCheck;
    /// Whether a downloaded file is sound. One that is not fails, and what was stored before stays.
    /// It is asked in another thread.
    std::function<bool(const QByteArray&)> contentCheck;
};
