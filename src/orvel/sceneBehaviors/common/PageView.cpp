/*
 * Joins a view to the page record that its entity's PageBehavior holds, so that they share one
 * sound and the same resets.
 */
#include "orvel/sceneBehaviors/common/PageView.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel {

void PageView::onInit() {
    CustomPlumoView::onInit();
    if (!entity) return;
    const PageBehavior* behavior = entity->getPlugin<PageBehavior>(BEHAVIOR_PLG);
    // While the behavior has no record yet, the view gets one of its own, with a separate
    // dispatcher and sound.
    join(behavior && behavior->_page ? behavior->_page : pageOf(*entity), _life);
}

void PageView::dispose() {
    _pending.end();
    CustomPlumoView::dispose();
}

}  // namespace orvel
