/*
 * Carries one asset from its source to a result and reports to the preloader that the asset points
 * to. load() gets the bytes, loaded() turns them into a value, and complete() or fail() hands the
 * asset back. Holding _asset is what entitles a loader to report: once it is empty, the reporting
 * methods do nothing.
 */
#include "runtime/preload/AssetLoader.h"

#include "runtime/preload/Loaders.h"
#include "runtime/preload/Preloader.h"

namespace rt {

namespace {

std::map<QString, AssetLoader::Maker>& makers() {
    // Built at first use, so types can be registered before main() without depending on the order
    // of static objects.
    static std::map<QString, AssetLoader::Maker> all = commonLoaders();
    return all;
}

}  // namespace

void AssetLoader::registerType(const QString& fileType, Maker make) {
    makers()[fileType] = std::move(make);
}

AssetLoader::Ptr AssetLoader::make(const QString& fileType) {
    const auto found = makers().find(fileType);
    return found == makers().end() ? nullptr : found->second();
}

void AssetLoader::load(const Asset::Ptr& asset) {
    // This path runs entirely inside load(), so the asset may already be finished when load()
    // returns.
    if (asset->zipBinaryData) return loaded(*asset->zipBinaryData);

    _file = std::make_unique<FileLoader>();
    _file->onOpen = [this] { tell("assetOpen"); };
    _file->onStatus = [this](int status) { tell("assetStatus", status); };
    _file->onProgress = [this](qint64 now, qint64 total) { progress(now, total); };
    // The bytes come from the event loop, outside the preloader's own attempt() around load(), so
    // exceptions need catching here.
    _file->onComplete = [this](const QByteArray& bytes) { attempt([&] { loaded(bytes); }); };
    _file->onFail = [this](const HttpFailure& failure) {
        if (failure.kind == HttpFailure::Kind::Security) tell("securityError");
        fail(failure.text);
    };
    _file->load(asset->source, !asset->overwrite);
}

void AssetLoader::close() {
    _life.restart();
    _file.reset();
    _asset.reset();
}

void AssetLoader::loaded(const QByteArray& bytes) {
    complete(std::make_shared<Bytes>(bytes));
}

void AssetLoader::complete(Value data) {
    if (data.isNone()) return fail("nothing came of the file");
    // Emptied before reporting, so that a second complete() or fail() has no effect.
    const Asset::Ptr asset = std::exchange(_asset, nullptr);
    if (!asset) return;
    asset->data = std::move(data);
    asset->preloader->finish(asset);
}

void AssetLoader::fail(const QString& reason, const Asset::Ptr& culprit) {
    if (const Asset::Ptr asset = std::exchange(_asset, nullptr))
        asset->preloader->fail(reason, culprit);
}

void AssetLoader::attempt(const std::function<void()>& step) {
    if (_asset) _asset->preloader->attempt(step);
}

void AssetLoader::progress(qint64 now, qint64 total) {
    if (_asset) _asset->preloader->progress(now, total);
}

void AssetLoader::tell(const QString& type, int status) {
    if (_asset) _asset->preloader->tell(type, status);
}

}  // namespace rt
