#pragma once

#include "runtime/base/Error.h"
#include "runtime/base/Value.h"
#include "runtime/skeleton/SkeletonFactory.h"

#include <QFont>

#include <functional>
#include <optional>

/// What a movie or the app itself offers under an export name, and makes as often as it is asked:
/// a figure, a sound, a picture or a font. See docs/formats.md.
class Definition {
public:
    static std::optional<Definition> builtIn(const QString& exportName);
    static std::optional<Definition> inMovie(const rt::SkeletonFactory::Ptr& movie,
                                             const QString& exportName);

    rt::Value make() const { return _make(); }
    /// Throws rt::Error when it defines something else.
    template <class T>
    std::shared_ptr<T> make() const {
        if (const auto object = make().as<T>()) return object;
        throw rt::Error("{" + _name + "} defines something of another kind");
    }
    /// Texts can name the font by its export name from now on.
    QFont makeFont() const;

private:
    using Maker = std::function<rt::Value()>;
    using Reader = std::function<std::optional<QByteArray>(const QString& path)>;

    Definition(QString name, Maker maker) : _name(std::move(name)), _make(std::move(maker)) {}
    static std::optional<Definition> amongFiles(const Reader& read, const QString& exportName);

    QString _name;
    Maker _make;
};
