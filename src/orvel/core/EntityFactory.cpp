/*
 * Builds entities from a plugin list and can take them on through init and active. Both longer
 * methods start from the virtual createEntity(), so the schema factory only refills the list
 * before the base builds the entity from it.
 */
#include "orvel/core/EntityFactory.h"

#include "objutil/JsonObjectFactorUtil.h"

namespace orvel {

namespace {

/// The step may fail after the entity has become initialised: in a callback, or in a later hook.
OrvelEntity::Ptr after(void (OrvelObject::*step)(), const OrvelEntity::Ptr& entity) {
    try {
        ((*entity).*step)();
    } catch (...) {
        // Ignored when the entity's onInit() threw: it is then still Created, and has already
        // ended its plugins itself.
        entity->destory();
        throw;
    }
    return entity;
}

}  // namespace

OrvelEntity::Ptr EntityFactory::createEntity() {
    return std::make_shared<OrvelEntity>(entityPluginsMap);
}

OrvelEntity::Ptr EntityFactory::createEntityAndInit() {
    return after(&OrvelObject::init, createEntity());
}

OrvelEntity::Ptr EntityFactory::createEntityAndInitAndActive() {
    return after(&OrvelObject::active, createEntityAndInit());
}

OrvelEntity::Ptr OrvelAppJsonSchemaFactory::createEntity() {
    entityPluginsMap = createEntityPluginsMapByJsonSchema();
    return EntityFactory::createEntity();
}

OrvelEntity::Plugins OrvelAppJsonSchemaFactory::createEntityPluginsMapByJsonSchema() {
    const rt::Value built = objutil::JsonObjectFactorUtil::createFromObject(jsonSchema);
    OrvelEntity::Plugins plugins;
    // A member that is no OrvelPlugin becomes an entry without a plugin, which the entity's
    // constructor passes over.
    for (const auto& [key, object] : built.members())
        plugins.emplace_back(key, object.as<OrvelPlugin>());
    return plugins;
}

}  // namespace orvel
