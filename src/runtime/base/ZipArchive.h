#pragma once

#include "runtime/base/SharedObject.h"

#include <QByteArray>
#include <QString>
#include <QStringList>

#include <memory>
#include <optional>
#include <vector>

namespace rt {

/// An open zip archive, in memory or on disk.
class ZipArchive : public SharedObject {
public:
    struct Entry {
        QString name;
        bool isDirectory;
        qint64 size;
    };

    /// Both throw Error when the archive is damaged or cut short.
    static std::shared_ptr<ZipArchive> fromBytes(const QByteArray& content);
    static std::shared_ptr<ZipArchive> fromFile(const QString& path);
    ~ZipArchive() override;

    /// In archive order.
    const std::vector<Entry>& entries() const { return _entries; }
    bool has(const QString& name) const;
    /// The content of a member, looked up by its exact name; nothing when there is no such file.
    /// Throws Error when its data are damaged.
    std::optional<QByteArray> read(const QString& name) const;
    /// The same for a member that must be there: throws Error when it is not.
    QByteArray require(const QString& name) const;
    /// Reads every member, and throws Error when one does not have its checksum.
    void verify() const;

    /// Closes the archive; it has no entries afterwards.
    void dispose() override;

private:
    ZipArchive();
    void open();

    struct Source;
    std::unique_ptr<Source> _source;
    std::vector<Entry> _entries;
};

}  // namespace rt
