#pragma once

#include "runtime/facade/Facade.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "testing/AppFiles.h"
#include "testing/Testing.h"

/// A shell with an asset store and the commands that load into it, over the files that the app
/// ships with.
class ResourcesTest : public testing_support::ScreenTest {
protected:
    ResourcesTest();

    void send(const QString& name, const rt::Value& body = {}, const QString& type = {}) {
        facade.sendNotification(name, body, type);
    }
    template <class T>
    std::shared_ptr<T> registerMediator() {
        const auto mediator = std::make_shared<T>();
        facade.registerMediator(mediator);
        return mediator;
    }
    /// Runs the event loop until nothing loads any more.
    void finishLoading();
    VantuAssetManager& store() { return *facade.proxy<LoadProxy>()->assetManager(); }

    AppFiles files{{}};
    rt::Facade facade;
};
