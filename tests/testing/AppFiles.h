#pragma once

#include "runtime/base/Value.h"

#include <QByteArray>
#include <QString>
#include <QTemporaryDir>

/// The files that the app ships with, for a tablet that talks to other servers than they say. It is
/// the tablet of this process for as long as it lives, with a storage of its own.
class AppFiles {
public:
    /// The addresses are those of school::SchoolServer::environment(), and any other settings.
    explicit AppFiles(const rt::Value& environment);
    ~AppFiles();

    /// Another content for one of the files, or none at all.
    void replace(const QString& path, const QByteArray& content);
    void remove(const QString& path) { replace(path, {}); }

    QString folder() const { return _tablet.path(); }

private:
    QTemporaryDir _tablet;
};
