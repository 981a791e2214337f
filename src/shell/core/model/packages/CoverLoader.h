/*
 * Fetches unit, course and category covers and school logos, and deletes stored covers. It keeps
 * no state beyond two references: the storage, through which requests are sent, and the paths,
 * which give the addresses.
 */
#pragma once

#include "runtime/preload/Asset.h"
#include "shell/core/model/packages/StoragePaths.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <vector>

class LocalStorageProxy;

/// Loads the pictures of courses and schools through the storage.
/// Others ask LocalStorageProxy, which tells more of each operation.
class CoverLoader {
public:
    using Call = std::function<void()>;
    using Ids = std::vector<int>;

    // Both are kept by reference and must outlive the loader.
    CoverLoader(LocalStorageProxy& storage, const StoragePaths& paths)
        : _storage(storage), _paths(paths) {}

    void loadUnitCover(int courseId, const Call& onComplete, const Ids& unitIds, const Call& onFail,
                       const QString& group) const;
    void loadCourseCover(const Ids& ids, const Call& onComplete, const QString& group,
                         const Call& onDrop) const;
    void loadCatagoryCover(const Ids& ids, const Call& onComplete, const QString& group,
                           const Call& onDrop) const;
    // The new codes are loaded; the dirty ones are only taken out of the asset manager, so a logo
    // to be replaced belongs in both lists.
    void loadSchoolLogo(const Call& onComplete, const QStringList& newSchoolCodes,
                        const QStringList& dirtySchoolCodes, const Call& onDrop) const;
    void cleanCourseCover(int courseId) const { clean(_paths.courseCoverUrl(courseId)); }
    void cleanCategoryCover(int categoryId) const { clean(_paths.categoryCoverUrl(categoryId)); }

    // onComplete must be set; onFail and onDrop may be empty.
    void load(const std::vector<rt::Asset::Ptr>& covers, const Call& onComplete, const Call& onFail,
              const Call& onDrop) const;

private:
    void clean(const QString& url) const;

    LocalStorageProxy& _storage;
    const StoragePaths& _paths;
};
