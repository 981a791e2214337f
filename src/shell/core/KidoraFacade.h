#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/facade/Facade.h"

#include <memory>

/// The shell's one facade: the registry through which its proxies, mediators and commands find and
/// tell each other.
class KidoraFacade : public rt::Facade {
public:
    static inline const QString NAME = "KidoraFacade";

    static KidoraFacade& getInstance();

    /// Registers the root mediator, which starts everything else.
    void startup(const rt::Sprite::Ptr& rootView);
    static const rt::Sprite::Ptr& rootView();

    /// The container of native views. The first one set stays.
    const rt::Sprite::Ptr& shellSprite() const { return _shellSprite; }
    void setShellSprite(const rt::Sprite::Ptr& sprite);

    static void depose();
    /// Drops everything registered. The next getInstance() begins anew.
    static void reset();

private:
    KidoraFacade();
    void destroy();

    rt::Sprite::Ptr _shellSprite;
};
