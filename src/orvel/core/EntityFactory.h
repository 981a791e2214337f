#pragma once

#include "orvel/core/OrvelEntity.h"
#include "runtime/base/Value.h"

namespace orvel {

class EntityFactory {
public:
    explicit EntityFactory(OrvelEntity::Plugins plugins = {})
        : entityPluginsMap(std::move(plugins)) {}
    virtual ~EntityFactory() = default;

    virtual OrvelEntity::Ptr createEntity();
    /// When a step throws, nothing of the entity is left running.
    OrvelEntity::Ptr createEntityAndInit();
    OrvelEntity::Ptr createEntityAndInitAndActive();
    virtual void dispose() { entityPluginsMap.clear(); }

    /// What the next entity gets.
    OrvelEntity::Plugins entityPluginsMap;
};

/// Builds the entity of an app from its schema: a record of descriptions (objutil::describe) by the
/// keys of their plugins. The schema is used up by that.
class OrvelAppJsonSchemaFactory : public EntityFactory {
public:
    explicit OrvelAppJsonSchemaFactory(rt::Value schema = {}) : jsonSchema(std::move(schema)) {}

    OrvelEntity::Ptr createEntity() override;

    rt::Value jsonSchema;

protected:
    virtual OrvelEntity::Plugins createEntityPluginsMapByJsonSchema();
};

}  // namespace orvel
