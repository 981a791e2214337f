#pragma once

#include "orvel/core/OrvelObject.h"

namespace orvel {

class OrvelEntity;

/// A part of an entity. Its siblings may be initialised before or after it: onInit() only looks
/// them up and listens to events, and what they may call meanwhile is made in the constructor.
class OrvelPlugin : public OrvelObject {
public:
    using Ptr = std::shared_ptr<OrvelPlugin>;

    void setEntity(OrvelEntity* entity) { mEntity = entity; }

protected:
    void onInit() override;
    void onDestroy() override;

    /// The one that holds it, and from onInit() on the app's. Neither is held.
    OrvelEntity* mEntity = nullptr;
    OrvelEntity* mRootEntity = nullptr;
};

using IOrvelPlugin = OrvelPlugin;

}  // namespace orvel
