/*
 * Resolves an export name to a Definition, whose maker builds a new object at each call. A movie
 * is first asked for an armature of that name and only then for a packed file; the app's own
 * resources go through the same file look-up, with another reader. The maker holds the file's
 * bytes or the movie itself, so it needs no second look-up.
 */
#include "clientlib/preloading/Definition.h"

#include "runtime/display/Bitmap.h"
#include "runtime/media/Sound.h"
#include "runtime/preload/AssetLoader.h"
#include "runtime/text/Fonts.h"
#include "runtime/text/TextFormat.h"

#include <QFile>

namespace {

std::optional<QByteArray> readBuiltIn(const QString& path) {
    QFile file(":/" + path);
    return file.open(QIODevice::ReadOnly) ? std::optional(file.readAll()) : std::nullopt;
}

}  // namespace

std::optional<Definition> Definition::amongFiles(const Reader& read, const QString& exportName) {
    // The order decides when a name exists more than once: with both sound/x.mp3 and native/x.png,
    // x is the sound.
    if (const auto file = read("sound/" + exportName + ".mp3"))
        return Definition(exportName, [=] { return std::make_shared<rt::Sound>(*file); });
    if (const auto file = read("native/" + exportName + ".png"))
        return Definition(exportName, [=] { return rt::Bitmap::decode(*file); });
    if (const auto file = read("fonts/" + exportName + ".ttf"))
        return Definition(exportName, [=] { return std::make_shared<rt::Bytes>(*file); });
    return std::nullopt;
}

std::optional<Definition> Definition::builtIn(const QString& exportName) {
    // A built-in zip of that name settles the answer: when it lacks the export, the loose
    // resources are not tried.
    if (const auto packed = readBuiltIn("movies/" + exportName + ".zip"))
        return inMovie(rt::SkeletonFactory::fromPacked(*packed), exportName);
    return amongFiles(readBuiltIn, exportName);
}

std::optional<Definition> Definition::inMovie(const rt::SkeletonFactory::Ptr& movie,
                                              const QString& exportName) {
    if (!movie) return std::nullopt;
    // This armature is built only to learn whether the name exists, then discarded; the maker
    // builds its own.
    if (movie->buildArmature(exportName))
        return Definition(exportName, [=] { return movie->buildArmature(exportName); });
    return amongFiles([&](const QString& path) { return movie->packedFile(path); }, exportName);
}

QFont Definition::makeFont() const {
    rt::fonts::load(_name, make<rt::Bytes>()->data);
    rt::TextFormat format;
    format.font = _name;
    return rt::fonts::fontFor(format);
}
