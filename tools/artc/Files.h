#pragma once

#include <QByteArray>
#include <QString>
#include <QStringList>

namespace artc {

/// Throws rt::Error when there is no such file.
QByteArray read(const QString& file);

/// Makes the folder too. Throws rt::Error when the file cannot be written; an older one is kept
/// then.
void save(const QString& file, const QByteArray& content);

/// Brings the copy of a folder up to date: copies what changed and removes what the list of the
/// last time names but the folder no longer has. Other files in the target stay. Gives all paths
/// below the folder, itself included. Throws rt::Error when a file cannot be copied.
QStringList copyFolder(const QString& folder, const QString& target, const QString& listFile);

}  // namespace artc
