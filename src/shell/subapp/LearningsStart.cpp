/*
 * Builds the context with which a screen starts a run of the exercise player: a copy of the
 * screen's record, filled in with the current user and the module settings, and beside it the
 * recover data.
 */
#include "shell/subapp/LearningsStart.h"

#include "shell/core/KidoraFacade.h"
#include "shell/core/model/config/ModuleCfgVo.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/database/DBProxy.h"

using rt::Value;

SubAppContext::Ptr learningsContext(const Value& record, const Value& unitName,
                                    const QString& source, const QString& mode) {
    const KidoraFacade& facade = KidoraFacade::getInstance();
    const auto db = facade.proxy<DBProxy>();
    const auto context = std::make_shared<SubAppContext>();
    Value& data = context->startData = record.clone();
    data.set("book_name", "");
    data.set("unit_name", unitName);
    data.set("passportId", db->currentUserPassportId());
    // Without a module configuration, both keys stay as the record had them.
    if (const auto config = facade.proxy<UpdateConfigProxy>()->moduleCfg()) {
        data.set("modules", config->modules());
        data.set("moduleConfig", config->moduleConfig());
    }
    // PlatformApiHandler reads curtMode and isGuest back by these names.
    context->recoverData =
        Value::object({{"source", source}, {"curtMode", mode}, {"isGuest", db->isGuestCurrent()}});
    return context;
}
