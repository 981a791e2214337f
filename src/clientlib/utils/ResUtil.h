#pragma once

#include <QString>

/// Where the app's own pictures, fonts, animations and sounds lie for the present screen. "{scale}"
/// in a path stands for the folder of that scale.
class ResUtil {
public:
    static inline const QString SOUND_SUFFIX = ".mp3";
    static inline const QString FACTOR_SCALE = "scale";
    static inline const QString FACTOR_LANGUAGE = "lang";

    /// The patterns take effect with the next setScaleFactor().
    static void setTextureBaseUrlPattern(const QString& pattern);
    static void setFontBaseUrlPattern(const QString& pattern);
    static void setSkeletonBaseUrlPattern(const QString& pattern);
    static void setSoundBaseUrlPattern(const QString& pattern);

    /// 1 or 2.
    static int scaleFactor();
    static void setScaleFactor(int factor);

    static QString getTextureUrl(const QString& path);
    static QString getFontUrl(const QString& path);
    static QString getSkeletonUrl(const QString& path);
    static QString getSoundUrl(const QString& path);

    /// "{scale}" as the shipped files write it: 1x or 2x.
    static QString convertUrl(const QString& path);
    /// "{scale}" as course packages write it: 1024x768 or 2048x1536.
    static QString convertDlcUrl(const QString& path);
    /// Puts the value in the place of the first "{name}".
    static QString replace(const QString& text, const QString& name, const QString& value);

    static inline bool useATFTexture = false;
};
