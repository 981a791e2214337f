#pragma once

#include "runtime/base/Error.h"

#include <QByteArray>
#include <QString>
#include <QStringList>

#include <utility>
#include <vector>

namespace artc {

/// Throws rt::Error when there is no such file.
QByteArray read(const QString& file);

/// Makes the folder too. Throws rt::Error when the file cannot be written; an older one is kept
/// then.
void save(const QString& file, const QByteArray& content);

/// Sorted, and as seen from the folder.
QStringList filesBelow(const QString& folder);

/// Tells the build system to make `output` again when anything in the folders changes.
void writeDependencies(const QString& file, const QString& output, const QStringList& folders);

using Members = std::vector<std::pair<QString, QByteArray>>;

/// The same members always give the same bytes, or every build would be an update for the app.
QByteArray zipped(const Members& members);

/// What the program prints. Throws rt::Error when it fails.
QByteArray runProgram(const QString& program, const QStringList& arguments);

/// Calls the function; what it complains of begins with the place.
template <class Function>
auto within(const QString& place, Function&& function) {
    try {
        return function();
    } catch (const rt::Error& error) {
        throw rt::Error(place + ": " + error.message());
    }
}

}  // namespace artc
