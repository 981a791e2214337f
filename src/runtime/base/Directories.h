#pragma once

#include <QString>

namespace rt {

/// The base directories that files are resolved against.
enum class Directory { Application, ApplicationStorage, Desktop, Document, User, Cache, Temporary };

/// Absolute path without a slash at its end. The directory exists, but for Application, which is
/// where the shipped files lie.
QString directoryPath(Directory directory);

/// Puts the shipped files at `application`, and all writable directories below `writable`. Where
/// one is empty, the system's places hold.
void setDirectories(const QString& application, const QString& writable);

/// The file at a relative path below the folder; empty when the path leaves the folder.
QString pathInside(const QString& folder, const QString& path);

/// The local file that an address means: "app:/…" lies in the application's files, "file:" URLs and
/// absolute paths are themselves, any other address without a scheme lies in the application's
/// files too. Empty for remote addresses and for paths that leave their base directory.
QString localFile(const QString& address);

enum class Readers { Anybody, Owner };

/// Replaces the file at once or not at all. Every file that must not be lost is written by this.
bool writeFile(const QString& path, const QByteArray& content, Readers readers = Readers::Anybody);

/// Free bytes on the volume that holds the path; 0 when it does not exist.
qint64 freeSpace(const QString& path);

}  // namespace rt
