#pragma once

#include "clientlib/preloading/LoadDelegate.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/packages/RemoteResRequest.h"

/// Keeps files of the content hosts in the app's storage; RemoteResRequest tells how it is asked.
/// Requests run one after the other on the background queue of the LoadProxy, which keeps the
/// command alive meanwhile.
class LoadSaveRemoteResCmd : public rt::Command {
public:
    LoadSaveRemoteResCmd();
    void execute(const rt::Notification& notification) override;

private:
    QString localPath(const QString& url) const;
    QFileInfo localFile(const QString& url) const;

    void downloadMissing();
    /// Calls once it is known which of them are unsound.
    void checkDownloads(const LoadDelegate::Assets& downloads, const LoadDelegate::OnFinish& goOn);
    void storeDownloads(const LoadDelegate::Assets& downloads);
    bool storeDownload(const rt::Asset& download);
    void loadStored();
    void loadFailed(const QString& path);
    /// Queues one half of the work; `shift` percent were done before it.
    void queue(LoadDelegate::Request batch, double shift);

    void complete();
    /// Without anybody to tell, the work goes on.
    void fail(const rt::Asset::Ptr& asset);
    void drop();
    /// The request is over and its owner may be told.
    RemoteResRequest::Ptr close();

    RemoteResRequest::Ptr _request;
    bool _isToBeLoaded = false;
    qint64 _bytesWritten = 0;
    /// Where downloads wait for being stored, apart from what is made of the files later.
    QString _downloadGroup;
    /// Downloads that did not pass the check of their content, by name.
    QStringList _unsound;
    rt::Lifetime _life;
};
