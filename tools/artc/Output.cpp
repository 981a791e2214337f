/*
 * Brings a folder up to date with the works added to it, judged by a list of keys and paths from
 * the last run. Works are gathered first, and write() then deletes files that no work wants any
 * more and makes those that are missing or have another key. Only add() takes the lock, so all
 * adding must be over before write() starts.
 */
#include "tools/artc/Output.h"

#include "tools/artc/Files.h"

#include <QFile>

namespace artc {

Output::Output(QString folder, QString listFile)
    : _folder(std::move(folder)), _listFile(std::move(listFile)) {}

void Output::add(const QString& path, Work work) {
    const std::scoped_lock lock(_adding);
    // The first work stays; another with an equal key is dropped without complaint.
    if (_works.try_emplace(path, work).first->second.key != work.key)
        throw rt::Error("two sources make " + path);
}

void Output::addFolder(const QString& folder) {
    for (const QString& name : filesBelow(folder))
        add(name, finished(read(folder + '/' + name)));
}

void Output::write() {
    Keys keys = readList();
    std::erase_if(keys, [this](const auto& entry) {
        const QString file = _folder + '/' + entry.first;
        const auto work = _works.find(entry.first);
        // Dropping the entry is what makes the path due below.
        if (work != _works.end()) return work->second.key != entry.second || !QFile::exists(file);
        QFile::remove(file);
        return true;
    });

    // Should the run fail, the list names the files in the making, but vouches for none of them.
    std::vector<QString> due;
    for (const auto& [path, work] : _works)
        if (keys.try_emplace(path, "due").second) due.push_back(path);
    writeList(keys);
    inParallel(due.size(),
               [&](size_t i) { save(_folder + '/' + due[i], _works.at(due[i]).make()); });
    for (const QString& path : due)
        keys[path] = _works.at(path).key;
    writeList(keys);
}

Output::Keys Output::readList() const {
    Keys keys;
    if (!QFile::exists(_listFile)) return keys;
    // Only the first space separates key and path, so a path may contain spaces itself.
    for (const QString& line : QString::fromUtf8(read(_listFile)).split('\n'))
        if (line.contains(' ')) keys[line.section(' ', 1)] = line.section(' ', 0, 0).toLatin1();
    return keys;
}

void Output::writeList(const Keys& keys) const {
    QByteArray list;
    for (const auto& [path, key] : keys)
        list += key + ' ' + path.toUtf8() + '\n';
    save(_listFile, list);
}

}  // namespace artc
