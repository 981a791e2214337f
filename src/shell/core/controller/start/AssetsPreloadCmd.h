#pragma once

#include "clientlib/preloading/LoadDelegate.h"
#include "runtime/facade/Facade.h"

/// Loads what the shell needs from the start, in three steps, and registers the proxies that depend
/// on it. PRELOAD_COMPLETE tells the end. What is missing is left out; without the environment,
/// the keys or the database the pupil is told that the app cannot start.
class AssetsPreloadCmd : public rt::AsyncCommand {
public:
    void execute(const rt::Notification& notification) override;

private:
    using Step = void (AssetsPreloadCmd::*)();
    void load(const LoadDelegate::Assets& assets, Step next);

    void baseCfgLoaded();
    void tellWhyItEnds(const QString& reason) const;
    void registerBaseProxies();
    void loadCommonCfg();
    void commonCfgLoaded();
    rt::Value readCourseUpdate();
    void loadCommonUi();
    void commonUiLoaded();

    void logStep(const QString& step) const;
    void logError(const QString& type, const QString& source) const;

    /// Of the catalogue that was fetched by an earlier run; empty without one.
    QString _courseUpdateUrl;
    rt::Lifetime _life;
};
