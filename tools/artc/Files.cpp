/*
 * Does the work on files for the tool: reads and saves them whole, lists folders, writes
 * dependencies for make, packs archives in memory and runs other programs. Reading, saving,
 * packing and running throw rt::Error with the name of what failed.
 */
#include "tools/artc/Files.h"

#include <QBuffer>
#include <QDateTime>
#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QProcess>
#include <QTemporaryFile>
#include <quazip.h>
#include <quazipfile.h>

#include <cstdio>

namespace artc {

QByteArray read(const QString& file) {
    QFile source(file);
    if (!source.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + file);
    return source.readAll();
}

void save(const QString& file, const QByteArray& content) {
    // Not by QSaveFile, which waits for the disk: that is too slow for thousands of files.
    QDir().mkpath(QFileInfo(file).path());
    // The draft lies beside its target, so renaming stays on one file system and readers see
    // either the old or the new content in full.
    QTemporaryFile draft(file);
    const bool isWritten =
        draft.open() && draft.write(content) == content.size() && draft.flush() &&
        draft.setPermissions(draft.permissions() | QFile::ReadGroup | QFile::ReadOther);
    if (!isWritten || std::rename(qPrintable(draft.fileName()), qPrintable(file)) != 0)
        throw rt::Error("cannot write " + file);
    // The draft has become the target by now. After a failure above it still removes itself.
    draft.setAutoRemove(false);
}

QStringList filesBelow(const QString& folder) {
    QStringList files;
    QDirIterator all(folder, QDir::Files, QDirIterator::Subdirectories);
    while (all.hasNext())
        files += QDir(folder).relativeFilePath(all.nextFileInfo().absoluteFilePath());
    // Folders are listed in no fixed order, so sorting makes runs alike.
    files.sort();
    return files;
}

void writeDependencies(const QString& file, const QString& output, const QStringList& folders) {
    QStringList paths = folders;
    for (const QString& folder : folders) {
        // Folders are listed too, because their time changes when a file is added or removed.
        QDirIterator all(folder, QDir::AllEntries | QDir::NoDotAndDotDot,
                         QDirIterator::Subdirectories);
        while (all.hasNext())
            paths += all.next();
    }
    // Blanks within paths are escaped before joining, which adds blanks that separate.
    paths.replaceInStrings(" ", "\\ ");
    save(file, (output + ": " + paths.join(" \\\n ") + '\n').toUtf8());
}

QByteArray zipped(const Members& members) {
    QBuffer buffer;
    QuaZip zip(&buffer);
    zip.open(QuaZip::mdCreate);
    for (const auto& [name, content] : members) {
        const bool isText = name.endsWith(".xml") || name.endsWith(".json");
        QuaZipNewInfo info(name);
        // A fixed time gives equal bytes for equal content.
        info.dateTime = QDateTime({2015, 9, 1}, {8, 0});
        QuaZipFile member(&zip);
        // Text is deflated; other members are stored as they are.
        if (!member.open(QIODevice::WriteOnly, info, nullptr, 0, isText ? Z_DEFLATED : 0) ||
            member.write(content) != content.size())
            throw rt::Error("cannot pack " + name);
    }
    zip.close();
    return buffer.data();
}

QByteArray runProgram(const QString& program, const QStringList& arguments) {
    QProcess process;
    process.start(program, arguments);
    // Waits without limit, and also fails if the program could not start.
    const bool isDone = process.waitForFinished(-1) &&
                        process.exitStatus() == QProcess::NormalExit && process.exitCode() == 0;
    if (!isDone) throw rt::Error(program + " failed: " + process.readAllStandardError().right(500));
    return process.readAllStandardOutput();
}

}  // namespace artc
