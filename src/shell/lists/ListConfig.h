#pragma once

#include "shell/core/model/navigation/IUIMdt.h"

/// The page of a list. Its assets stay when it closes, until another list frees them.
inline UIMdtConfig listConfig(const QString& background) {
    return {.assetCachable = true,
            .isPermanentLifecycle = false,
            .backgournd = background,
            .needProfile = true};
}
