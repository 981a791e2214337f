#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/packages/RemoteResRequest.h"
#include "shell/library/LibraryBook.h"

/// Brings one book at a time onto the tablet, pack after pack, and hands it to the scene engine.
class BookLoader {
public:
    std::function<void()> onStart;
    /// From 0 to 1, over all packs of the book.
    std::function<void(double ratio)> onProgress;
    /// The download has ended, and the pupil has been told of a failure. It may destroy the loader.
    std::function<void(const LibraryBook::Ptr& book, bool hasSucceeded)> onEnd;

    /// Asks first when there is little space or no Wi-Fi. Does nothing during a download.
    void download(const LibraryBook::Ptr& book);
    /// Nothing more is reported.
    void stop();

    /// Null between downloads.
    const LibraryBook::Ptr& book() const { return _book; }
    bool isDownloading() const { return bool(_book); }

    /// Runs a book. The recover data name the "source" and whatever else the way back needs.
    static void run(int bookId, const rt::Value& courseware, rt::Value recoverData);

private:
    void realDownload(const LibraryBook::Ptr& book);
    void downloadNextPack(size_t position);
    void end(bool hasSucceeded);

    LibraryBook::Ptr _book;
    RemoteResRequest::Ptr _request;
    rt::Lifetime _life;
};
