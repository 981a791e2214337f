/*
 * Measures memory by what Linux tells under /proc, for this process alone or together with its
 * descendants. The free functions look up one field of a status file and turn its kilobytes into
 * megabytes. FamilyMemory takes its whole measurement while it is constructed, so a later state
 * needs a new object. MemoryGrowth gathers one reading per endRound(), and its tell() compares the
 * last with an early one.
 */
#pragma once

#include "Figures.h"
#include "runtime/base/Error.h"

#include <QDir>
#include <QFile>

#include <set>
#include <unistd.h>
#include <vector>

inline QByteArray contentOf(const QString& path) {
    // A file that cannot be opened reads as empty, so megabytesIn() then answers 0.
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

inline double megabytesIn(const QString& path, const char* field) {
    // simplified() leaves single spaces: "VmRSS:   20480 kB" splits into three parts, of which the
    // second gives 20480 / 1024 = 20.
    for (const QByteArray& line : contentOf(path).split('\n'))
        if (line.startsWith(field)) return line.simplified().split(' ')[1].toDouble() / 1024;
    return 0;
}

/// Of this process.
inline double residentMegabytes() {
    return megabytesIn("/proc/self/status", "VmRSS:");
}

/// The most that was resident since it was last forgotten.
inline double peakMegabytes() {
    return megabytesIn("/proc/self/status", "VmHWM:");
}

inline void forgetPeakMemory() {
    QFile file("/proc/self/clear_refs");
    // A 5 sets VmHWM back to what is resident now.
    if (file.open(QFile::WriteOnly)) file.write("5");
}

/// What this process and all below it have resident together. A page of a library that several of
/// them use counts once, and in full even if other programs use it too.
class FamilyMemory {
public:
    FamilyMemory() { add("/proc/self"); }

    double megabytes() const {
        return _ownMegabytes + double(_filePages.size() * _page) / (1 << 20);
    }

private:
    void add(const QString& process) {
        // Pss divides a page by the number of processes that share it, so pages still shared after
        // a fork are not counted twice in the sum.
        _ownMegabytes += megabytesIn(process + "/smaps_rollup", "Pss_Anon:");
        addFilePages(process);
        const QDir threads(process + "/task");
        // Linux lists children under the thread that started them, so every thread has to be
        // asked.
        for (const QString& thread : threads.entryList(QDir::Dirs | QDir::NoDotAndDotDot)) {
            const QString children = contentOf(threads.filePath(thread + "/children"));
            for (const QString& child : children.split(' ', Qt::SkipEmptyParts))
                add("/proc/" + child);
        }
    }

    void addFilePages(const QString& process) {
        // Bit 63 marks a page that is in memory, bit 61 one that belongs to a file or is shared.
        constexpr quint64 presentAndOfAFile = 1ULL << 63 | 1ULL << 61;
        QFile pages(process + "/pagemap");
        if (!pages.open(QFile::ReadOnly | QFile::Unbuffered)) throw rt::Error(pages.errorString());
        for (const QByteArray& line : contentOf(process + "/maps").split('\n')) {
            qint64 from = 0, to = 0, offset = 0, inode = 0;
            char device[16] = "";
            std::sscanf(line, "%llx-%llx %*s %llx %15s %lld", &from, &to, &offset, device, &inode);
            const bool isFile = qstrcmp(device, "00:00") != 0;
            // The pagemap holds 8 bytes for each virtual page: with pages of 4096 bytes, address
            // 0x10000 is page 16, at byte 128.
            if (!isFile || !pages.seek(from / _page * 8)) continue;
            std::vector<quint64> states((to - from) / _page);
            pages.read(reinterpret_cast<char*>(states.data()), qint64(states.size()) * 8);
            for (size_t i = 0; i < states.size(); ++i)
                if ((states[i] & presentAndOfAFile) == presentAndOfAFile)
                    _filePages.emplace(inode, offset / _page + qint64(i));
        }
    }

    const qint64 _page = sysconf(_SC_PAGESIZE);
    double _ownMegabytes = 0;
    std::set<std::pair<qint64, qint64>> _filePages;  // inode, page
};

/// What doing the same again and again leaves behind, once the first rounds have filled the caches.
class MemoryGrowth {
public:
    void endRound() {
        _megabytes.push_back(residentMegabytes());
        std::printf("after round %2zu: %.1f MB resident\n", _megabytes.size(), _megabytes.back());
    }

    void tell(const QString& rounds, const figures::Limit& limit) const {
        // The third reading is the base, so three rounds or fewer tell nothing.
        constexpr size_t first = 3;
        if (_megabytes.size() <= first) return;
        const QString name =
            QString("memory gained from %1 to %2 ").arg(first).arg(_megabytes.size());
        figures::tell(name + rounds, _megabytes.back() - _megabytes[first - 1], "MB", limit);
    }

private:
    std::vector<double> _megabytes;
};
