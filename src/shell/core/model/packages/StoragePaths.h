#pragma once

#include <QString>

#include <utility>
#include <vector>

class EnvProxy;
class LocalStorageProxy;

/// Where files of the content hosts come from, and where the app keeps them.
/// Others ask LocalStorageProxy, which tells more of each operation.
class StoragePaths {
public:
    explicit StoragePaths(const LocalStorageProxy& storage) : _storage(storage) {}

    const QString& assets_scale_factor() const;

    QString packageUrl(int packageId) const;
    QString courseCoverUrl(int courseId) const;
    QString unitCoverUrl(int courseId, int unitId) const;
    QString categoryCoverUrl(int categoryId) const;
    QString schoolLogoUrl(const QString& schoolCode) const;
    QString getWrapperModulesUrl() const;

    QString getLocalPath(const QString& url) const;

    // What getLocalPath() puts in place of parts of an address, each once and in this order.
    using Replacements = std::vector<std::pair<QString, QString>>;
    Replacements remoteResDomainPrefixList() const;
    static Replacements remoteResScaleSuffixList();

private:
    using Base = QString (EnvProxy::*)() const;
    /// Empty when the environment does not name it.
    QString base(Base key) const;
    bool isOwnFile(const QString& path) const;

    const LocalStorageProxy& _storage;
    mutable QString _scaleFolder;
};
