/*
 * Gives tests of screens a small view layer: a mediator turns the notifications about views into
 * children of one sprite and collects the texts of alerts. The fixture shares the sprite and the
 * list with that mediator, so a test reads from them what a pupil would see. Both the mediator and
 * the switching command are registered before a test sends its first request.
 */
#include "ShellTest.h"

#include "shell/core/controller/MdtSwitchCmd.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/core/view/PopUpViewConfig.h"

namespace {

class Layers : public rt::Mediator {
public:
    Layers(const rt::Sprite::Ptr& layer, QStringList& alerts)
        : Mediator("Layers"), _layer(layer), _alerts(alerts) {}
    QStringList listNotificationInterests() const override {
        return {NotificationName::ADD_PAGE_VIEW, NotificationName::REMOVE_PAGE_VIEW,
                NotificationName::ADD_POPUP,     NotificationName::REMOVE_POPUP,
                NotificationName::SHOW_ALERT,    NotificationName::SET_BACKGROUND};
    }
    void handleNotification(const rt::Notification& notification) override {
        const rt::Value& body = notification.body;
        // A pop-up comes wrapped in its config, a page as the display object itself. The second
        // element of a background request is a callback; it is called at once, without drawing
        // anything. Both removals end in the last branch.
        if (notification.name == NotificationName::ADD_POPUP)
            _layer->addChild(body.as<PopUpViewConfig>()->window);
        else if (notification.name == NotificationName::ADD_PAGE_VIEW)
            _layer->addChild(body.as<rt::DisplayObject>());
        else if (notification.name == NotificationName::SHOW_ALERT)
            _alerts += body["content"].text();
        else if (notification.name == NotificationName::SET_BACKGROUND)
            body.at(1).call();
        else
            _layer->removeChild(body.as<rt::DisplayObject>());
    }

private:
    rt::Sprite::Ptr _layer;
    QStringList& _alerts;
};

}  // namespace

ShellTest::ShellTest() {
    addToStage(layer);
    facade.registerProxy(std::make_shared<MdtSwitchProxy>());
    facade.registerMediator(std::make_shared<Layers>(layer, alerts));
    for (const QString& name : {NotificationName::PAGE_ENTER, NotificationName::PAGE_BACK,
                                NotificationName::POPUP, NotificationName::CLOSE_POPUP})
        facade.registerCommand<MdtSwitchCmd>(name);
}
