/*
 * Follows a bubbling event through a tree of two nodes that are linked by eventParent(). Listeners
 * append words to one string, so its text shows the order in which they ran.
 */
#include "runtime/base/EventDispatcher.h"
#include "testing/Testing.h"

using namespace rt;

namespace {

struct Node : EventDispatcher {
    std::shared_ptr<EventDispatcher> eventParent() const override { return parent; }
    std::shared_ptr<Node> parent;
};

}  // namespace

TEST(Events, GoDownToCapturersThenUpByPriority) {
    const auto root = std::make_shared<Node>();
    const auto leaf = std::make_shared<Node>();
    leaf->parent = root;
    const Lifetime life;
    QString heard;
    root->on("key", life, [&] { heard += "up "; });
    leaf->on(
        "key", life, [&] { heard += "low "; }, -1);
    // Added after "low" but heard before it, since the default priority lies above -1. "first" and
    // "second" share that priority and keep the order in which they were added.
    leaf->on("key", life, [&] { heard += "first "; });
    leaf->on("key", life, [&] { heard += "second "; });
    leaf->on(
        "key", life, [&] { heard += "high "; }, 1);
    const Listener capturer(life, [&](Event& event) {
        heard += "down ";
        if (event.data.toFlag()) event.stopPropagation();
    });
    root->addEventListener("key", capturer.capturing());

    leaf->dispatchEventWith("key", true, false);
    EXPECT_EQ(std::exchange(heard, {}), "down high first second low up ");
    leaf->dispatchEventWith("key", true, true);
    EXPECT_EQ(std::exchange(heard, {}), "down ");
    root->removeEventListener("key", capturer);
    // The flag still asks for a stop, but the capturer that would obey it is gone.
    leaf->dispatchEventWith("key", true, true);
    EXPECT_EQ(heard, "high first second low up ");
}
