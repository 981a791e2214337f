/*
 * Removes asset groups from the store that LoadProxy keeps; the body may be one name or a list of
 * names.
 */
#include "shell/core/controller/ClearResCmd.h"

#include "runtime/base/Logger.h"
#include "shell/core/model/resources/LoadProxy.h"

void ClearResCmd::execute(const rt::Notification& notification) {
    static const rt::Logger log("ClearResCmd");
    const rt::Value& body = notification.body;
    const auto& store = facade().proxy<LoadProxy>()->assetManager();
    const rt::Value groups = body.isText() ? rt::Value::list({body}) : body;
    for (const rt::Value& group : groups.items()) {
        store->removeGroup(group.text());
        log.info("clear res group: {0}", {group});
    }
    // Asked beforehand, so that the list of assets is put together only when it is logged.
    if (rt::Logger::level() == rt::LogLevel::Debug)
        log.debug("\ncurrent assets info:\n" + store->getAssetsInfo());
}
