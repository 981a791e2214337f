#pragma once

#include <QString>

namespace orvel {

/// The text that a plugin is found by, with the class that stands under it.
template <class Plugin>
struct PluginKey {
    const char* text;
    operator QString() const { return QString::fromLatin1(text); }
};

}  // namespace orvel
