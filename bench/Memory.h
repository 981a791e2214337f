#pragma once

#include "Figures.h"

#include <QFile>

#include <vector>

/// Of this process.
inline double residentMegabytes() {
    QFile file("/proc/self/status");
    if (!file.open(QFile::ReadOnly)) return 0;
    for (const QByteArray& line : file.readAll().split('\n'))
        if (line.startsWith("VmRSS:")) return line.simplified().split(' ')[1].toDouble() / 1024;
    return 0;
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
