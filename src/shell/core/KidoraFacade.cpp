/*
 * Builds the shell's facade on first use and registers the two top mediators, KidoraMdt on the
 * root view and NativeLayerMediator on the shell sprite. The facade and the root view are kept in
 * function-local statics, outside the object, so rootView() works without creating a facade.
 */
#include "shell/core/KidoraFacade.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/controller/start/StartupCmd.h"
#include "shell/core/view/KidoraMdt.h"
#include "shell/core/view/NativeLayerMediator.h"

#include <QCoreApplication>

namespace {

std::unique_ptr<KidoraFacade>& instance() {
    static std::unique_ptr<KidoraFacade> facade;
    return facade;
}

rt::Sprite::Ptr& root() {
    static rt::Sprite::Ptr view;
    return view;
}

template <class Mediator>
void registerView(KidoraFacade& facade, const rt::Sprite::Ptr& view) {
    const auto mediator = std::make_shared<Mediator>();
    mediator->viewComponent = view;
    facade.registerMediator(mediator);
}

}  // namespace

KidoraFacade& KidoraFacade::getInstance() {
    // The constructor runs before the pointer is stored, so nothing in it may call getInstance():
    // that would find no facade and build another.
    if (!instance()) {
        instance().reset(new KidoraFacade);
        // Its proxies hold connections and files, which need the application.
        qAddPostRoutine(reset);
    }
    return *instance();
}

KidoraFacade::KidoraFacade() {
    registerCommand<StartupCmd>(NotificationName::COMMAND_STARTUP);
}

const rt::Sprite::Ptr& KidoraFacade::rootView() {
    return root();
}

void KidoraFacade::startup(const rt::Sprite::Ptr& rootView) {
    root() = rootView;
    registerView<KidoraMdt>(*this, rootView);
}

void KidoraFacade::setShellSprite(const rt::Sprite::Ptr& sprite) {
    if (_shellSprite) return;
    _shellSprite = sprite;
    registerView<NativeLayerMediator>(*this, sprite);
}

void KidoraFacade::depose() {
    if (instance()) instance()->destroy();
}

// The facade itself stays, with its mediators and proxies. As _shellSprite is empty again,
// setShellSprite() takes a new one.
void KidoraFacade::destroy() {
    if (_shellSprite) _shellSprite->removeFromParent();
    _shellSprite = nullptr;
    removeCommand(NotificationName::COMMAND_STARTUP);
}

void KidoraFacade::reset() {
    instance().reset();
    root() = nullptr;
}
