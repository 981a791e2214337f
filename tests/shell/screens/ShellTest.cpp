#include "ShellTest.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/ResUtil.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/controller/ClearResCmd.h"
#include "shell/core/controller/LoadResCmd.h"
#include "shell/core/controller/LoadUICmd.h"
#include "shell/core/controller/MdtSwitchCmd.h"
#include "shell/core/model/ComponentProxy.h"
#include "shell/core/model/MdtSwitchProxy.h"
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
    ResUtil::setTextureBaseUrlPattern(AssetsConstant::TEXTURES_URL_BASE_PATTERN);
    ResUtil::setSkeletonBaseUrlPattern(AssetsConstant::SKELETON_ZIP_URL_BASE_PATTERN);
    ResUtil::setScaleFactor(1);
    shellui::UIHelper::screenWidth = 1024;
    shellui::UIHelper::screenHeight = 768;
    addToStage(layer);

    facade.registerProxy(std::make_shared<LoadProxy>());
    facade.registerProxy(std::make_shared<ComponentProxy>());
    facade.registerProxy(std::make_shared<MdtSwitchProxy>());
    facade.registerMediator(std::make_shared<Layers>(layer, alerts));
    facade.registerCommand<LoadUICmd>(NotificationName::LOAD_UI);
    facade.registerCommand<LoadResCmd>(NotificationName::LOAD_RES);
    facade.registerCommand<LoadResCmd>(NotificationName::LOAD_RES_LIST);
    facade.registerCommand<ClearResCmd>(NotificationName::CLEAR_RES_GROUP);
    for (const QString& name : {NotificationName::PAGE_ENTER, NotificationName::PAGE_BACK,
                                NotificationName::POPUP, NotificationName::CLOSE_POPUP})
        facade.registerCommand<MdtSwitchCmd>(name);
}

void ShellTest::finishLoading() {
    const auto loader = facade.proxy<LoadProxy>();
    // A request may lead to the next, as a layout does to its pictures.
    for (int i = 0; i < 3; ++i) {
        bool isDone = false;
        loader->loadResList({}, [&] { isDone = true; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return isDone; }));
    }
}
