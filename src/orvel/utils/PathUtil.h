#pragma once

#include <QString>

namespace orvel {

struct PathUtil {
    /// What follows the last "/", cut before the last place of the extension if one is given.
    static QString baseName(const QString& url, const QString& extension = {});
    /// What follows the first "." of the base name: "png.zip" of "x/book.png.zip".
    static QString extension(const QString& url);
};

}  // namespace orvel
