#pragma once

#include <QByteArray>
#include <QString>

class LocalStorageProxy;

/// The files of the course packages: archives, or folders where the environment wants them
/// unpacked. A package is replaced at once or not at all.
class PackageFiles {
public:
    explicit PackageFiles(const LocalStorageProxy& storage) : _storage(storage) {}

    /// Whether these are the bytes of this package, whole.
    static bool isPackage(int packageId, const QByteArray& bytes);

    bool write(int packageId, const QByteArray& bytes) const;
    /// Puts the package that came with the app into the storage. Answers its size; 0 when that
    /// failed.
    qint64 copyShipped(int packageId) const;
    void remove(int packageId) const;

    bool exists(int packageId) const;
    /// 0 when there is none.
    qint64 size(int packageId) const;

private:
    bool usesArchives() const;
    QString path(int packageId) const;
    bool unpack(int packageId, const QByteArray& bytes) const;

    const LocalStorageProxy& _storage;
};
