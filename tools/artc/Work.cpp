/*
 * Describes results as pairs of a key and a function that makes them, so that a result can be
 * compared by key without being made. A cached work looks for its key in a folder on disk and
 * calls its function only when nothing is there; derived works call theirs every time. partOf()
 * and blaming() wrap other works, trimCache() removes old files, and inParallel() spreads jobs
 * over threads.
 */
#include "tools/artc/Work.h"

#include "runtime/base/Error.h"
#include "tools/artc/Files.h"

#include <QCryptographicHash>
#include <QDataStream>
#include <QDateTime>
#include <QDirIterator>
#include <QStandardPaths>
#include <QThread>

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

namespace artc {

namespace {

constexpr int DAYS_KEPT = 30;
constexpr int MOST_COMPLAINTS = 20;

QString cacheFolder() {
    static const QString folder = qEnvironmentVariable(
        "KIDORA_CACHE",
        QStandardPaths::writableLocation(QStandardPaths::GenericCacheLocation) + "/kidora/art");
    return folder;
}

// joined() writes the length before each input, so "ab", "c" and "a", "bc" do not get the same
// key.
QByteArray keyOf(const QByteArrayList& inputs) {
    return QCryptographicHash::hash(joined(inputs), QCryptographicHash::Sha1).toHex();
}

/// A thread that needs what another one is making waits for it.
std::mutex& turnFor(const QByteArray& key) {
    static std::mutex inUse;
    static std::map<QByteArray, std::mutex> turns;
    const std::scoped_lock lock(inUse);
    // The reference stays good after the lock is gone, because a std::map does not move its
    // elements and none is removed here.
    return turns[key];
}

qint64 daysUnused(const QFileInfo& file) {
    return file.lastModified().daysTo(QDateTime::currentDateTime());
}

// The key stays locked while make runs, so make must not ask for the same key on its thread. If it
// throws, nothing is stored and the next caller tries again. The file's date serves as the day of
// last use and is renewed at most once a day.
QByteArray fetchOrMake(const QByteArray& key, const std::function<QByteArray()>& make) {
    const std::scoped_lock lock(turnFor(key));
    QFile kept(cacheFolder() + '/' + key.left(2) + '/' + key.mid(2));
    if (kept.open(QIODevice::ReadOnly)) {
        if (daysUnused(QFileInfo(kept)) > 0)
            kept.setFileTime(QDateTime::currentDateTime(), QFile::FileModificationTime);
        return kept.readAll();
    }
    const QByteArray content = make();
    try {
        save(kept.fileName(), content);
    } catch (const rt::Error&) {
        // Without a cache the build is only slower.
    }
    return content;
}

}  // namespace

Work finished(const QByteArray& content) {
    return derived({content}, [content] { return content; });
}

Work cached(Craft craft, const QByteArrayList& inputs, std::function<QByteArray()> make) {
    // Pictures are made anew with another version of Qt, sounds are not.
    const QByteArray code = craft == Craft::Sounds ? SOUND_CODE : PICTURE_CODE QT_VERSION_STR;
    const QByteArray key = keyOf(QByteArrayList{code} + inputs);
    return {key, [key, make = std::move(make)] { return fetchOrMake(key, make); }};
}

Work derived(const QByteArrayList& inputs, std::function<QByteArray()> make) {
    return {keyOf(inputs), std::move(make)};
}

QByteArray joined(const QByteArrayList& results) {
    QByteArray all;
    QDataStream stream(&all, QIODevice::WriteOnly);
    stream << results;
    return all;
}

// Each part makes or fetches the whole work again, so the work is best a cached one. An index out
// of range gives empty bytes.
Work partOf(const Work& work, int index) {
    return derived({work.key, QByteArray::number(index)}, [work, index] {
        QByteArrayList results;
        QDataStream stream(work.make());
        stream >> results;
        return results.value(index);
    });
}

Work blaming(const QString& source, Work work) {
    return {work.key, [source, make = std::move(work.make)] { return within(source, make); }};
}

void trimCache() {
    const QString mark = cacheFolder() + "/trimmed";
    // Once a day is enough. Keys have 40 hex digits, of which fetchOrMake() uses 2 for the folder
    // and 38 for the file name, hence the pattern below.
    if (QFile::exists(mark) && daysUnused(QFileInfo(mark)) == 0) return;
    // The folder may be any, so only what is named like a key is touched.
    QDirIterator files(cacheFolder(), {QString("[0-9a-f]").repeated(38)}, QDir::Files,
                       QDirIterator::Subdirectories);
    while (files.hasNext())
        if (daysUnused(files.nextFileInfo()) > DAYS_KEPT) QFile::remove(files.filePath());
    QFile(mark).open(QIODevice::WriteOnly | QIODevice::Truncate);
}

void inParallel(size_t count, const std::function<void(size_t)>& job) {
    // Each job writes only its own element, so no lock is needed; clearing the threads below joins
    // them before the failures are read. A failed job does not stop the others.
    std::vector<QString> failures(count);
    std::atomic<size_t> next = 0;
    const auto work = [&] {
        for (size_t i = next++; i < count; i = next++) {
            try {
                job(i);
            } catch (const rt::Error& error) {
                failures[i] = error.message();
            }
        }
    };
    const int allowed = qEnvironmentVariableIntValue("KIDORA_JOBS");
    std::vector<std::jthread> threads(size_t(allowed > 0 ? allowed : QThread::idealThreadCount()));
    for (std::jthread& thread : threads)
        thread = std::jthread(work);
    threads.clear();

    QStringList complaints(failures.begin(), failures.end());
    complaints.removeAll(QString());
    complaints.removeDuplicates();
    if (!complaints.isEmpty()) throw rt::Error(complaints.mid(0, MOST_COMPLAINTS).join('\n'));
}

}  // namespace artc
