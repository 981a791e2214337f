#include "shell/core/KidoraFacade.h"

#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/view/IUIMdt.h"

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

void registerView(KidoraFacade& facade, const QString& mediatorName, const rt::Sprite::Ptr& view) {
    static const rt::Logger log("Kidora");
    const MdtClass mediatorClass = MdtClass::named(mediatorName);
    if (!mediatorClass.make) return log.warn("{0} is not declared", {mediatorName});
    const std::shared_ptr<rt::Mediator> mediator = mediatorClass.make();
    mediator->viewComponent = view;
    facade.registerMediator(mediator);
}

}  // namespace

KidoraFacade& KidoraFacade::getInstance() {
    if (!instance()) {
        instance().reset(new KidoraFacade);
        // Its proxies hold connections and files, which need the application.
        qAddPostRoutine(reset);
    }
    return *instance();
}

KidoraFacade::KidoraFacade() {
    registerCommand(NotificationName::COMMAND_STARTUP, [] { return startupCommand(); });
}

const rt::Sprite::Ptr& KidoraFacade::rootView() {
    return root();
}

void KidoraFacade::startup(const rt::Sprite::Ptr& rootView) {
    root() = rootView;
    registerView(*this, "KidoraMediator", rootView);
}

void KidoraFacade::setShellSprite(const rt::Sprite::Ptr& sprite) {
    if (_shellSprite) return;
    _shellSprite = sprite;
    registerView(*this, "NativeLayerMediator", sprite);
}

void KidoraFacade::depose() {
    if (instance()) instance()->destroy();
}

void KidoraFacade::destroy() {
    if (_shellSprite) _shellSprite->removeFromParent();
    _shellSprite = nullptr;
    removeCommand(NotificationName::COMMAND_STARTUP);
}

void KidoraFacade::reset() {
    instance().reset();
    root() = nullptr;
}
