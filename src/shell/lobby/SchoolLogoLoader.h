#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/base/Value.h"
#include "runtime/display/Texture.h"

#include <QSet>
#include <QStringList>

#include <functional>

class LobbyBusinessProxy;

/// Fetches the logos of the pupil's schools, each once. One that is missing on the server is not
/// asked for again while the app runs.
class SchoolLogoLoader {
public:
    /// Gets the textures in the order of the codes; null when there are none.
    using OnLoaded = std::function<void(const rt::Value& logos)>;

    explicit SchoolLogoLoader(LobbyBusinessProxy& lobby) : _lobby(lobby) {}

    /// Logos of schools that are no longer among the codes are freed.
    void load(const QStringList& schoolCodes, const OnLoaded& onLoaded);
    /// The next load fetches every logo again.
    void dirty() { _isStale = true; }

private:
    /// Null while there is none.
    rt::Texture::Ptr logoOf(const QString& schoolCode) const;
    rt::Value logosOf(const QStringList& schoolCodes) const;

    LobbyBusinessProxy& _lobby;
    QStringList _schoolCodes;
    bool _isStale = false;
    QSet<QString> _failLogoMap;
    rt::Lifetime _life;
};
