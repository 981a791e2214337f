/*
 * A mediator stands in for whatever owns the stage in the app. It takes the sprite from each layer
 * notification, adds it to the stage and stores it in the fixture's field.
 */
#include "PanelsTest.h"

namespace {

class Root : public rt::Mediator {
public:
    Root(const rt::Sprite::Ptr& stage, rt::Sprite::Ptr& layer)
        : Mediator("Root"), _stage(stage), _layer(layer) {}
    QStringList listNotificationInterests() const override {
        return {NotificationName::NFT_SHOW_POPUP_LAYER, NotificationName::NFT_HIDE_POPUP_LAYER,
                NotificationName::NFT_SHOW_BG_LAYER, NotificationName::NFT_HIDE_BG_LAYER};
    }
    void handleNotification(const rt::Notification& notification) override {
        // The latest notification wins: a body that yields no sprite leaves the fixture's field
        // null.
        _layer = notification.body.as<rt::Sprite>();
        if (_layer) _stage->addChild(_layer);
    }

private:
    rt::Sprite::Ptr _stage;
    rt::Sprite::Ptr& _layer;
};

}  // namespace

PanelsTest::PanelsTest() {
    facade.registerMediator(std::make_shared<Root>(screen.stage(), layer));
}
