#pragma once

#include <QString>

/// Processor families that the app is built for.
struct ArchDef {
    static inline const QString ARM = "arm";
    static inline const QString X86 = "x86";
};
