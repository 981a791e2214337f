#pragma once

#include <QString>

#include <functional>

class LocalStorageProxy;

/// What the pupil is asked before a download: whether to go on with little space left, and on
/// mobile data.
class DownloadCheck {
public:
    using Call = std::function<void()>;

    DownloadCheck(const LocalStorageProxy& storage, Call toContinue, Call toCancel,
                  QString wifiWarnMsg);
    void run() const;

private:
    void askForSpace() const;
    void askForNetwork() const;

    const LocalStorageProxy& _storage;
    Call _toContinue;
    Call _toCancel;
    QString _wifiWarnMsg;
};
