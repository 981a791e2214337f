/*
 * Looks up the outermost owner of its entity at init, and forgets both when destroyed.
 */
#include "orvel/core/OrvelPlugin.h"

#include "orvel/core/OrvelEntity.h"

namespace orvel {

void OrvelPlugin::onInit() {
    mRootEntity = mEntity ? dynamic_cast<OrvelEntity*>(&mEntity->rootOwner()) : nullptr;
}

void OrvelPlugin::onDestroy() {
    mEntity = mRootEntity = nullptr;
}

}  // namespace orvel
