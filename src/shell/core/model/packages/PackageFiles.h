#pragma once

#include <QByteArray>
#include <QString>

class LocalStorageProxy;

/// The files of the course packages: archives, or folders where the environment wants them
/// unpacked. A package is replaced at once or not at all.
class PackageFiles {
public:
    explicit PackageFiles(const LocalStorageProxy& storage) : _storage(storage) {}

    /// Whether these are the bytes of this package, whole. It takes a while; any thread may ask.
    static bool isPackage(int packageId, const QByteArray& bytes);

    bool write(int packageId, const QByteArray& bytes) const;
    /// The package that came with the app; empty when there is none.
    static QByteArray shipped(int packageId);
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
