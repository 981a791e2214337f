/*
 * Turns ids or school codes into picture assets and sends them off as one RemoteResRequest. The
 * load methods build their lists with addresses from StoragePaths and pass them to load(), which
 * wires the callbacks and sends the notification. The private clean() goes the other way and
 * deletes the stored file behind an address.
 */
#include "shell/core/model/packages/CoverLoader.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/RemoteResRequest.h"
#include "shell/core/model/resources/LoadProxy.h"

#include <ranges>

namespace {

using Covers = std::vector<rt::Asset::Ptr>;

rt::Asset::Ptr coverAt(const QString& url, const QString& name, const QString& group) {
    return AssetFactory::buildAsset(url, name, AssetType::TEXTURE_PNG, group);
}

/// From the last id to the first.
template <class UrlOf>
Covers coversOf(const CoverLoader::Ids& ids, const QString& group, UrlOf urlOf) {
    Covers covers;
    for (int id : std::views::reverse(ids))
        covers.push_back(coverAt(urlOf(id), QString::number(id), group));
    return covers;
}

}  // namespace

void CoverLoader::load(const Covers& covers, const Call& onComplete, const Call& onFail,
                       const Call& onDrop) const {
    // With nothing to load no request is sent, and onComplete runs before load() returns.
    if (covers.empty()) return onComplete();
    const auto request = std::make_shared<RemoteResRequest>();
    request->assets = covers;
    request->onComplete = [=](qint64) { onComplete(); };
    if (onFail) request->onFail = [=](const rt::Asset::Ptr&) { onFail(); };
    // A dropped request without an onDrop counts as complete, so that the caller still gets an
    // answer.
    request->onDrop = onDrop ? onDrop : onComplete;
    _storage.sendNotification(NotificationName::LOAD_SAVE_REMOTE_RES_LIST, request);
}

void CoverLoader::loadUnitCover(int courseId, const Call& onComplete, const Ids& unitIds,
                                const Call& onFail, const QString& group) const {
    // The names carry a prefix, such as unit_cover_7 for unit 7, while course and category covers
    // are named by the bare id.
    Covers covers;
    for (int id : unitIds)
        covers.push_back(
            coverAt(_paths.unitCoverUrl(courseId, id), "unit_cover_" + QString::number(id), group));
    // onFail serves for a failed file and for a dropped request alike.
    load(covers, onComplete, onFail, onFail);
}

void CoverLoader::loadCourseCover(const Ids& ids, const Call& onComplete, const QString& group,
                                  const Call& onDrop) const {
    const auto urlOf = [this](int id) { return _paths.courseCoverUrl(id); };
    // No onFail is set, so onDrop is the caller's only word of a load that did not complete.
    load(coversOf(ids, group, urlOf), onComplete, {}, onDrop);
}

void CoverLoader::loadCatagoryCover(const Ids& ids, const Call& onComplete, const QString& group,
                                    const Call& onDrop) const {
    const auto urlOf = [this](int id) { return _paths.categoryCoverUrl(id); };
    load(coversOf(ids, group, urlOf), onComplete, {}, onDrop);
}

void CoverLoader::loadSchoolLogo(const Call& onComplete, const QStringList& newSchoolCodes,
                                 const QStringList& dirtySchoolCodes, const Call& onDrop) const {
    const QString& group = AssetsConstant::GROUP_SCHOOL_LOGO;
    // Without a LoadProxy this step is skipped, and the new logos are requested all the same.
    if (const auto loader = _storage.facade().proxy<LoadProxy>())
        for (const QString& code : dirtySchoolCodes)
            loader->assetManager()->removeAsset(code, group);
    Covers logos;
    for (const QString& code : newSchoolCodes)
        logos.push_back(coverAt(_paths.schoolLogoUrl(code), code, group));
    load(logos, onComplete, {}, onDrop);
}

void CoverLoader::clean(const QString& url) const {
    LocalStorageProxy::deleteLocalStoreFile(_paths.getLocalPath(url));
}
