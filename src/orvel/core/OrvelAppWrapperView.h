#pragma once

#include "orvel/core/OrvelEntity.h"
#include "runtime/display/Sprite.h"

#include <functional>

namespace orvel {

/// Shows one app of the engine: builds it from its schema, starts its bootstrap, and hears of what
/// matters to whoever embeds it.
class OrvelAppWrapperView : public rt::Sprite {
public:
    /// Makes a new schema for that host.
    using SchemaProvider = std::function<rt::Value(OrvelAppWrapperView& context)>;

    explicit OrvelAppWrapperView(SchemaProvider appJsonSchemaType);
    ~OrvelAppWrapperView() override;

    /// It initialises itself when it first comes to a stage.
    bool autoInit = true;
    /// Only the first call counts. When the app cannot be built, that is a bootstrap error whose
    /// data is an objutil::ThrownError.
    void init();
    /// Null before the app is built, when that failed, and after dispose().
    OrvelEntity* appEntity() const { return _appEntity.get(); }

    void dispose() override;

protected:
    /// Builds the app. An override calls this first, and then finds the plugins.
    virtual void onInit();

    /// An override calls this too: from then on waiting is reported, and bootstrap errors are not.
    virtual void onAppFirstSceneLoadCompleteHandler(rt::Event& event);
    virtual void onAppBootStrapErrorHandler(rt::Event&) {}
    virtual void onAppSceneLoadErrorHandler(rt::Event&) {}
    virtual void onAppCurSceneLoadWaitingHandler(rt::Event&) {}
    virtual void onAppCurSceneLoadWaitingFinishHandler(rt::Event&) {}

    void onStageChanged(bool isOnStage) override;

private:
    void listen(const QString& type, const rt::Lifetime& life,
                void (OrvelAppWrapperView::*handler)(rt::Event&));
    void endApp();

    SchemaProvider _createSchema;
    OrvelEntity::Ptr _appEntity;
    bool _isInited = false;
    bool _wasOnStage = false;
    rt::Lifetime _starting;  // until the first scene is loaded
    rt::Lifetime _running;
};

}  // namespace orvel
