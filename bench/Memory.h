#pragma once

#include <QFile>

/// Of this process.
inline double residentMegabytes() {
    QFile file("/proc/self/status");
    if (!file.open(QFile::ReadOnly)) return 0;
    for (const QByteArray& line : file.readAll().split('\n'))
        if (line.startsWith("VmRSS:")) return line.simplified().split(' ')[1].toDouble() / 1024;
    return 0;
}
