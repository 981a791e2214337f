#include "PanelsTest.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Directories.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/controller/LoadResCmd.h"
#include "shell/core/controller/LoadUICmd.h"
#include "shell/core/model/ComponentProxy.h"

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
        _layer = notification.body.as<rt::Sprite>();
        if (_layer) _stage->addChild(_layer);
    }

private:
    rt::Sprite::Ptr _stage;
    rt::Sprite::Ptr& _layer;
};

}  // namespace

PanelsTest::PanelsTest() {
    rt::setDirectories(APP_FILES, rt::directoryPath(rt::Directory::Temporary));
    ResUtil::setTextureBaseUrlPattern(AssetsConstant::TEXTURES_URL_BASE_PATTERN);
    ResUtil::setSoundBaseUrlPattern(AssetsConstant::SOUND_URL_BASE_PATTERN);
    ResUtil::setScaleFactor(1);
    shellui::UIHelper::screenWidth = 1024;
    shellui::UIHelper::screenHeight = 768;

    facade.registerProxy(std::make_shared<LoadProxy>());
    facade.registerProxy(std::make_shared<ComponentProxy>());
    facade.registerCommand<LoadUICmd>(NotificationName::LOAD_UI);
    facade.registerCommand<LoadResCmd>(NotificationName::LOAD_RES);
    facade.registerMediator(std::make_shared<Root>(screen.stage(), layer));
}

PanelsTest::~PanelsTest() {
    rt::setDirectories({}, {});
}

void PanelsTest::finishLoading() {
    // A request may lead to the next, as a layout does to its pictures.
    for (int i = 0; i < 3; ++i) {
        bool isDone = false;
        facade.proxy<LoadProxy>()->loadResList({}, [&] { isDone = true; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return isDone; }));
    }
}
