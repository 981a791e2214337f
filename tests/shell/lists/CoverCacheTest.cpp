/*
 * Checks which covers the cache loads, keeps and asks for again, with a queue whose loads end by
 * hand. make() joins a new queue to a new cache; a miss in has() starts or queues a load, and the
 * test then ends the current one as arrived, failed or complete. The queue notes what was begun
 * and the cache's callback what came.
 */
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/lists/CoverCache.h"
#include "testing/Testing.h"

namespace {

const QString group = "covers";

/// Its loads end when the test says so.
class HeldQueue : public CoverLoadQueue {
public:
    HeldQueue() : CoverLoadQueue(::group) {}

    // The texture goes into the store before the load is reported complete, since completing
    // without one counts as a failure. It takes the key of the load begun last, so there must have
    // been one.
    void arrive() {
        KidoraFacade::getInstance().proxy<LoadProxy>()->assetManager()->addAsset(
            "cover_" + loads.back(), rt::Texture::fromColor(4, 4, 0), {}, ::group);
        loadOneComplete();
    }
    using CoverLoadQueue::loadOneComplete;
    using CoverLoadQueue::loadOneFail;

    QStringList loads;

private:
    void loadOneHandler(const rt::Value& target) override { loads += target.at(0).text(); }
};

class CoverCacheTest : public testing_support::ScreenTest {
protected:
    // The covers live in this proxy's store. Resetting the facade afterwards keeps them from the
    // next test.
    CoverCacheTest() { KidoraFacade::getInstance().registerProxy(std::make_shared<LoadProxy>()); }
    ~CoverCacheTest() override { KidoraFacade::reset(); }

    void make(bool asksAgain) {
        queue = std::make_shared<HeldQueue>();
        cache.emplace(queue, CoverCache::Options{group, "cover_", asksAgain});
        cache->onLoaded = [this](const QString& key, const rt::Texture::Ptr&) { arrived += key; };
    }
    // Not a mere question: a miss also asks for the cover.
    bool has(const QString& key) { return bool(cache->get(key, rt::Value::list({key}))); }

    std::shared_ptr<HeldQueue> queue;
    std::optional<CoverCache> cache;
    QStringList arrived;
};

TEST_F(CoverCacheTest, LoadsACoverOnceHoweverOftenItIsWanted) {
    make(false);
    for (const char* key : {"a", "b", "a", "b"})
        EXPECT_FALSE(has(key));
    queue->arrive();
    queue->arrive();
    EXPECT_TRUE(has("a") && has("b"));
    EXPECT_EQ(queue->loads, QStringList({"a", "b"}));
    EXPECT_EQ(arrived, queue->loads);
}

TEST_F(CoverCacheTest, AsksAgainForOneThatFailedOnlyWhenItIsToldTo) {
    for (const bool asksAgain : {false, true})
        for (const auto end : {&HeldQueue::loadOneFail, &HeldQueue::loadOneComplete}) {
            // Each round has a new queue, so its loads count from none: one after the first wish,
            // and a second only if the cache may ask again. Completing without a texture is
            // treated like failing.
            make(asksAgain);
            has("a");
            (*queue.*end)();
            EXPECT_FALSE(has("a"));
            EXPECT_EQ(queue->loads.size(), asksAgain ? 2 : 1);
        }
    EXPECT_TRUE(arrived.isEmpty());
}

TEST_F(CoverCacheTest, WhatWasFreedOrForgottenIsLoadedAgain) {
    make(false);
    for (const char* key : {"a", "b"}) {
        has(key);
        queue->arrive();
    }
    cache->keepOnly({"b"});
    EXPECT_EQ(cache->size(), 1);
    EXPECT_TRUE(has("b"));
    // The freed cover is asked for again, which makes it the third load; "waiting" then queues up
    // behind it.
    EXPECT_FALSE(has("a"));
    has("waiting");

    cache->clear();
    // Ends the load that was under way. The queue must now be idle, since clear() has dropped
    // "waiting", and that key can be asked for afresh below.
    queue->loadOneFail();
    EXPECT_FALSE(cache->find("b"));
    EXPECT_FALSE(queue->isLoading());
    has("waiting");
    EXPECT_EQ(queue->loads, QStringList({"a", "b", "a", "waiting"}));
}

}  // namespace
