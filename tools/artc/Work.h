#pragma once

#include <QByteArray>
#include <QByteArrayList>

#include <functional>

namespace artc {

/// Bytes that are made only when somebody needs them. Two works with one key make the same.
struct Work {
    QByteArray key;
    /// Any thread may call it. Throws rt::Error.
    std::function<QByteArray()> make;
};

/// What is there already.
Work finished(const QByteArray& content);

/// Which part of this tool does a work: when the code of that part changes, it is done anew.
enum class Craft { Pictures, Sounds };

/// A work that is done once for all builds of the user: its result is kept in the folder
/// KIDORA_CACHE, or else ~/.cache/kidora/art. `inputs` are all that the result depends on.
Work cached(Craft craft, const QByteArrayList& inputs, std::function<QByteArray()> make);

/// A work that needs no keeping, because it only puts the results of others together.
Work derived(const QByteArrayList& inputs, std::function<QByteArray()> make);

/// For a work with several results: it makes joined(results), and partOf() gives one of them.
QByteArray joined(const QByteArrayList& results);
Work partOf(const Work& work, int index);

/// The same work, whose complaints begin with the name of its source.
Work blaming(const QString& source, Work work);

/// Removes from the cache what no build has asked for in a month.
void trimCache();

/// Calls the job with each number below `count`, on as many threads as the build may use. Throws
/// one rt::Error with the complaints of all.
void inParallel(size_t count, const std::function<void(size_t)>& job);

}  // namespace artc
