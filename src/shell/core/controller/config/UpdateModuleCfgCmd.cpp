/*
 * Fetches the module list from the address that LocalStorageProxy gives and keeps it in the record
 * as a ModuleCfgVo.
 */
#include "shell/core/controller/config/UpdateModuleCfgCmd.h"

#include "runtime/base/Clock.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

void UpdateModuleCfgCmd::update() {
    const QString url = facade().proxy<LocalStorageProxy>()->getWrapperModulesUrl();
    fetchText(url, [this](const QString& file) {
        record()->lastUpdateTime = rt::clock().now();
        // Cleared before reading, so an unreadable file leaves no modules; without data the next
        // run fetches again, however little time has passed.
        record()->cfgData = {};
        if (const auto cfg = decode(file.toUtf8(), "cannot read the modules: ")) {
            const auto modules = std::make_shared<ModuleCfgVo>();
            modules->parseData(*cfg);
            record()->cfgData = modules;
        }
        closeUpdate();
    });
}
