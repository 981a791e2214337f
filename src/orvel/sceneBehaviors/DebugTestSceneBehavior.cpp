/*
 * Fills a scene with a random background colour, a bordered greeting that names the scene's tid
 * and the time, and a button. The base's onInit runs first, then scatter drops both views at
 * random places.
 */
#include "orvel/sceneBehaviors/DebugTestSceneBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Random.h"
#include "runtime/controls/Button.h"

namespace orvel {
namespace {

// Moves the whole range up and left: for a content width of 1000, x runs from -50 to 950, so a
// view may stick out over an edge.
constexpr double SHIFT = -50;

quint32 randomColor() {
    return quint32(rt::randomInt(0, 0xFFFFFF));
}

}  // namespace

void DebugTestSceneBehavior::onInit() {
    SceneBehavior::onInit();
    mSceneView->setBackgroundColor(randomColor());
    mSceneView->setBackgroundVisible(true);

    const QString id = sceneData->tid.isEmpty() ? " - " : sceneData->tid;
    const auto greeting = std::make_shared<rt::TextField>(
        400, 30, "Hello Orvel " + id + rt::clock().now().toString());
    greeting->setColor(randomColor());
    greeting->setBorder(true);
    scatter(greeting);
    scatter(std::make_shared<rt::Button>(rt::Texture::fromColor(80, 30, 0xFF0000), "Hello World"));
}

void DebugTestSceneBehavior::scatter(const rt::DisplayObject::Ptr& view) {
    view->setX(SHIFT + rt::random() * mAppConfigPlugin->sceneContentWidth);
    view->setY(SHIFT + rt::random() * mAppConfigPlugin->sceneContentHeight);
    mSceneView->addChild(view);
}

}  // namespace orvel
