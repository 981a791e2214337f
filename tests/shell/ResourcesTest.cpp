/*
 * Sets up a shell that can load the app's textures, skeletons, sounds and layouts inside a test. A
 * test sends a loading notification, the command registered here takes it up, and finishLoading
 * waits for the loader before the store is looked at. The path settings are static, so the
 * constructor sets them again for each test.
 */
#include "shell/ResourcesTest.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/ResUtil.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/controller/ClearResCmd.h"
#include "shell/core/controller/LoadResCmd.h"
#include "shell/core/controller/LoadUICmd.h"
#include "shell/core/model/resources/ComponentProxy.h"

ResourcesTest::ResourcesTest() {
    ResUtil::setTextureBaseUrlPattern(AssetsConstant::TEXTURES_URL_BASE_PATTERN);
    ResUtil::setSkeletonBaseUrlPattern(AssetsConstant::SKELETON_ZIP_URL_BASE_PATTERN);
    ResUtil::setSoundBaseUrlPattern(AssetsConstant::SOUND_URL_BASE_PATTERN);
    ResUtil::setScaleFactor(1);
    shellui::UIHelper::screenWidth = 1024;
    shellui::UIHelper::screenHeight = 768;

    facade.registerProxy(std::make_shared<LoadProxy>());
    facade.registerProxy(std::make_shared<ComponentProxy>());
    facade.registerCommand<LoadUICmd>(NotificationName::LOAD_UI);
    facade.registerCommand<LoadResCmd>(NotificationName::LOAD_RES);
    facade.registerCommand<LoadResCmd>(NotificationName::LOAD_RES_LIST);
    facade.registerCommand<ClearResCmd>(NotificationName::CLEAR_RES_GROUP);
}

void ResourcesTest::finishLoading() {
    const auto loader = facade.proxy<LoadProxy>();
    // A request may lead to the next, as a layout does to its pictures.
    for (int i = 0; i < 3; ++i) {
        bool isDone = false;
        // The empty list asks for nothing itself; its callback marks the point where the loader is
        // done. Three rounds let a request lead to a second and that one to a third.
        loader->loadResList({}, [&] { isDone = true; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return isDone; }));
    }
}
