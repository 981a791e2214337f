/*
 * Gives a page and its views one shared record of assets, helper, font and layout, and fetches
 * sounds, movies and texts through it. pageOf() fills the record; join() stores it and binds the
 * object's own pending steps to it. The other methods dereference the record, so join() has to
 * come first. A reset travels from tellOfReset() through the record's dispatcher to the objects
 * that joined, and they cancel their own steps.
 */
#include "orvel/sceneBehaviors/common/PageTools.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/plugins/view/ViewPlugins.h"

namespace orvel {

namespace {

const QString RESET = "reset";

}  // namespace

std::shared_ptr<PageTools::Page> PageTools::pageOf(OrvelEntity& scene) {
    AppPlugins app;
    app.findAppPlugins(dynamic_cast<OrvelEntity*>(&scene.rootOwner()));
    const auto page = std::make_shared<Page>();
    page->entity = &scene;
    page->assets = scene.getPlugin(VIEW_ASSETS_BUNDLE_PLG);
    page->helper = app.mSceneHelperPlugin;
    page->font = app.mAppConfigPlugin->sceneDefaultFontName;
    // Captures the bare assets pointer and not the page, which would otherwise keep itself alive
    // through its own forSteps.
    page->forSteps = {[assets = page->assets](const QString& name) {
                          return assets->getUIAssetData<SoundObject>(name);
                      },
                      app.mAppViewPlugin->view(), scene.getPlugin(VIEW_PLG)->view()};
    // Without a SceneBehavior the exercise stays null and the layout name empty. The exercise is
    // borrowed from the scene data, not owned.
    if (const auto* behavior = scene.getPlugin<SceneBehavior>(BEHAVIOR_PLG)) {
        const SceneData& data = *behavior->sceneData;
        page->exercise = data.exercise.get();
        if (data.moduleData) page->layout = data.moduleData->uiName;
    }
    return page;
}

void PageTools::join(const std::shared_ptr<Page>& page, const rt::Lifetime& life) {
    _page = page;
    _pending.setPage(page->forSteps);
    // The callback holds a bare `this`, so `life` must not outlast this object.
    onEveryReset(life, [this] { cancelSteps(); });
}

void PageTools::onEveryReset(const rt::Lifetime& life, std::function<void()> call) {
    _page->resets->on(RESET, life, std::move(call));
}

void PageTools::tellOfReset() {
    // The sound belongs to the whole page, so it is stopped once here and not by the listeners.
    oneSound().stop();
    _page->resets->dispatchEventWith(RESET);
}

void PageTools::playEffect(const QString& name) {
    if (const SoundObject::Ptr sound = effectNamed(name)) sound->play();
}

SoundObject::Ptr PageTools::effectNamed(const QString& name) const {
    return _page->forSteps.findEffect(name);
}

SoundObject::Ptr PageTools::soundOf(const QString& path) const {
    return _page->assets->getDynamicAssetData<SoundObject>(path);
}

std::vector<SoundObject::Ptr> PageTools::soundsOf(const QStringList& paths) const {
    // A sound that is not loaded stays in the list as null, so entry i still belongs to paths[i].
    // SoundObjectGroup steps over such entries.
    std::vector<SoundObject::Ptr> sounds;
    for (const QString& path : paths)
        sounds.push_back(soundOf(path));
    return sounds;
}

plumo::SUSkeletonMovie::Ptr PageTools::movieOf(const QString& path, const QString& armature) const {
    return _page->helper->createDynamicSUSkeletonMovie(path, _page->assets, armature);
}

SoundView::Ptr PageTools::makeSoundView() const {
    return _page->helper->createSceneCommonComponentSoundView<SoundView>();
}

std::shared_ptr<plumo::SUSTextField> PageTools::makeText(double width, double height,
                                                         const QString& text, double size) const {
    const auto field =
        std::make_shared<plumo::SUSTextField>(width, height, text, _page->font, size);
    field->setHAlign("center");
    field->setVAlign("center");
    field->setTouchable(false);
    return field;
}

}  // namespace orvel
