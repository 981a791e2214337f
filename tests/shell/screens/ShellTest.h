#pragma once

#include "runtime/facade/Facade.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/LoadProxy.h"
#include "shell/core/model/MdtSwitchContext.h"
#include "testing/AppFiles.h"
#include "testing/Testing.h"

/// The parts of the shell that load, show and switch screens, over the files that the app ships
/// with. Pages and pop-ups come to one layer in the order in which they are shown.
class ShellTest : public testing_support::ScreenTest {
protected:
    ShellTest();

    void send(const QString& name, const rt::Value& body = {}) {
        facade.sendNotification(name, body);
    }
    void enter(const MdtClass& page) {
        send(NotificationName::PAGE_ENTER, MdtSwitchContext::buildInstance(page));
    }
    void popUp(const MdtClass& screen) {
        send(NotificationName::POPUP, MdtSwitchContext::buildInstance(screen));
    }
    /// Runs the event loop until nothing loads any more.
    void finishLoading();

    const std::vector<rt::DisplayObject::Ptr>& shown() const { return layer->children(); }
    VantuAssetManager& store() { return *facade.proxy<LoadProxy>()->assetManager(); }

    AppFiles files{{}};
    rt::Sprite::Ptr layer = std::make_shared<rt::Sprite>();
    QStringList alerts;
    rt::Facade facade;
};
