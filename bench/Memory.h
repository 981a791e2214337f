#pragma once

#include "Figures.h"

#include <QDir>
#include <QFile>

#include <vector>

inline QByteArray contentOf(const QString& path) {
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

inline double megabytesIn(const QString& path, const char* field) {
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
    if (file.open(QFile::WriteOnly)) file.write("5");
}

/// Of all processes below one; what they share counts once.
inline double megabytesOfChildren(const QString& process = "self") {
    const QDir threads("/proc/" + process + "/task");
    double sum = 0;
    for (const QString& thread : threads.entryList(QDir::Dirs | QDir::NoDotAndDotDot)) {
        const QString children = contentOf(threads.filePath(thread + "/children"));
        for (const QString& child : children.split(' ', Qt::SkipEmptyParts))
            sum += megabytesIn("/proc/" + child + "/smaps_rollup", "Pss:") +
                   megabytesOfChildren(child);
    }
    return sum;
}

/// What doing the same again and again leaves behind, once the first rounds have filled the caches.
class MemoryGrowth {
public:
    void endRound() {
        _megabytes.push_back(residentMegabytes());
        std::printf("after round %2zu: %.1f MB resident\n", _megabytes.size(), _megabytes.back());
    }

    void tell(const QString& rounds, const figures::Limit& limit) const {
        constexpr size_t first = 3;
        if (_megabytes.size() <= first) return;
        const QString name =
            QString("memory gained from %1 to %2 ").arg(first).arg(_megabytes.size());
        figures::tell(name + rounds, _megabytes.back() - _megabytes[first - 1], "MB", limit);
    }

private:
    std::vector<double> _megabytes;
};
