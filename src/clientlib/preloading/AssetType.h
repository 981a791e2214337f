#pragma once

#include <QString>

/// The types of files that the app loads. The type of an asset chooses its loader.
class AssetType {
public:
    // Texts.
    static inline const QString TXT = "txt";
    static inline const QString JS = "js";
    static inline const QString HTML = "html";
    static inline const QString HTM = "htm";
    static inline const QString PHP = "php";
    static inline const QString ASP = "asp";
    static inline const QString ASPX = "aspx";
    static inline const QString JSP = "jsp";
    static inline const QString CFM = "cfm";
    static inline const QString CFG = "cfg";

    static inline const QString CSS = "css";
    static inline const QString JSON = "json";
    static inline const QString XML = "xml";
    static inline const QString JPG = "jpg";
    static inline const QString JPEG = "jpeg";
    static inline const QString PNG = "png";
    static inline const QString GIF = "gif";
    static inline const QString MP3 = "mp3";
    static inline const QString ZIP = "zip";

    /// Any file as it is.
    static inline const QString BINARY = "binary";
    /// A texture with its levels, as bytes; see docs/formats.md.
    static inline const QString ATF = "atf";
    /// Named pictures and clips that code puts in place, as the buttons above a video.
    static inline const QString MOVIE = "movie";

    static inline const QString SKELETON_MOVIE = "skeleton_movie";
    static inline const QString SKELETON_ZIP = "skeleton_zip";
    static inline const QString ATF_SKELETON_ZIP = "atf_skeleton_zip";
    /// Keeps its background as a picture.
    static inline const QString PNG_SKELETON_ZIP = "png_skeleton_zip";

    static inline const QString TEXTURE_PREFIX = "texture_";
    static inline const QString TEXTURE_PNG = "texture_png";
    static inline const QString TEXTURE_ATF = "texture_atf";

    /// Descriptions of particles and of bitmap fonts.
    static inline const QString PEX = "pex";
    static inline const QString FNT = "fnt";

    // Two files that belong together and differ in their extensions only.
    static inline const QString TEXTURE_GROUP_PX = "xml|png";
    static inline const QString ATF_TEXTURE_GROUP_PX = "xml|atf";
    static inline const QString PARTICLE_GROUP_PP = "pex|png";
    static inline const QString BITMAPFONT_GROUP_FP = "fnt|png";

    // Of an extension, in any case of letters.
    static bool isTextFile(const QString& extension);
    static bool isImageFile(const QString& extension);
    static bool isSoundFile(const QString& extension);
};
