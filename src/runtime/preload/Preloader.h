#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/preload/AssetLoader.h"

#include <deque>
#include <memory>
#include <vector>

namespace rt {

/// An event about one asset.
class AssetEvent : public Event {
public:
    AssetEvent(const QString& type, Asset::Ptr asset, QString text = {}, int status = 0)
        : Event(type), asset(std::move(asset)), text(std::move(text)), status(status) {}
    Asset::Ptr asset;
    QString text;  // of a failure
    int status;    // of an HTTP answer
};

/// Loads assets one after the other. A failure ends its own asset only.
///
/// Events: "assetOpen", "assetProgress", "assetStatus", "assetComplete", "assetError", before it
/// "securityError" where a certificate was refused (each an AssetEvent), "preloadProgress" (data:
/// `pixelsToFill` times the share that is done) and "complete". None comes inside start().
class Preloader : public EventDispatcher {
public:
    explicit Preloader(double pixelsToFill = 100) : _pixelsToFill(pixelsToFill) {}
    ~Preloader() override;

    void add(const Asset::Ptr& asset);
    void add(const std::vector<Asset::Ptr>& assets);
    void start();
    /// The asset that is loading is finished first.
    void pause();
    /// Drops the asset that is loading; those behind it stay in the queue.
    virtual void stop();
    void dispose() override;

    int assetsLeft() const { return int(_queue.size()) + (_current ? 1 : 0); }
    bool isWorking() const { return _isWorking; }
    double pixelsToFill() const { return _pixelsToFill; }
    bool debug = false;

protected:
    /// Whether the asset's result is there already, so that it need not be loaded.
    virtual bool isAvailable(const Asset&) const { return false; }
    /// An archive that was loaded earlier, or null.
    virtual std::shared_ptr<ZipArchive> loadedArchive(const Asset&) const { return nullptr; }
    /// Keeps the result, before "assetComplete" is sent.
    virtual void store(const Asset::Ptr&) {}

private:
    friend class AssetLoader;
    void next();
    /// What the step throws fails the asset.
    void attempt(const std::function<void()>& step);
    void run(const Asset::Ptr& asset);
    void load(const Asset::Ptr& asset);
    void loadMember(const Asset::Ptr& asset);
    void letGo();

    void tell(const QString& type, int status = 0);
    void progress(qint64 loaded, qint64 total);
    void finish(const Asset::Ptr& loaded);
    void fail(const QString& reason, const Asset::Ptr& culprit = nullptr);
    void end(AssetEvent event);
    void send(Event& event);
    void sendProgress();

    double _pixelsToFill;
    std::deque<Asset::Ptr> _queue;
    Asset::Ptr _current;
    AssetLoader::Ptr _loader;
    int _finished = 0;
    bool _isWorking = false;
    Lifetime _life;
};

}  // namespace rt
