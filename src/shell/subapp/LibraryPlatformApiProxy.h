#pragma once

#include "shell/subapp/PlatformApiHandler.h"

/// The shell as a library book sees it: the same services, and keys of its own.
class LibraryPlatformApiProxy : public PlatformApiHandler {
public:
    using PlatformApiHandler::PlatformApiHandler;

    rt::Value message2platformSync(const QString& key, const rt::Value& data = {}) override;

protected:
    void handle(const Request& request) override;

private:
    void reportBrokenBook();
    void commitAnswers(const Request& request);
    void getVideoUrl(const Request& request);
    void uploadDrawing(const Request& request);
    /// A JPEG in Base64; the callback gets its address.
    static void upload(const QString& picture, const OnSuccess& onSuccess, const OnFail& onFail);
};
