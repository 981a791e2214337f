#pragma once

#include <QString>

/// The fonts of texts that the shell draws itself.
struct EmbedFontConfig {
    static inline const QString font_StHeiti = "STHeiti";
    /// Whether layouts use fonts that the app brings along.
    static constexpr bool useEmbedFont = false;
    /// The app brings none yet.
    static void registerEmbedFont() {}
};
