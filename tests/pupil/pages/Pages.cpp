/*
 * Opens a module's page from the school's books, finds the way of playing entered for it and runs
 * that way on a Reading. A Playing constant enters itself in one shared table when it is
 * constructed, and playModule looks it up there by module id. The sounds a Reading listens for are
 * sought in the scene on show at that moment, so they follow a way that turns the page; its
 * pictures keep the name of the scene it began with.
 */
#include "pupil/pages/Pages.h"

#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/sceneBehaviors/DebugTestSceneBehavior.h"
#include "orvel/sceneBehaviors/DefaultSceneModuleMapping.h"

#include <QFileInfo>

namespace ways {

namespace {

constexpr int INTO_FEEDBACK_MS = 300;

std::map<QString, const Playing*>& playings() {
    // Built at first use, because constants in other source files enter themselves during static
    // initialization, whose order between files is not fixed.
    static std::map<QString, const Playing*> all;
    return all;
}

orvel::OrvelEntity* sceneOnShow() {
    return openedBook() ? openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG)->curSceneEntity()
                        : nullptr;
}

QString pictureOf(const Reading& reading, const QString& moment) {
    return "page-" + reading.scene.tid + (reading.isRight ? "-right-" : "-wrong-") + moment;
}

}  // namespace

bool Reading::hears(const QString& sound) const {
    const SoundObject::Ptr found = pageSound(sound);
    return found && found->isPlaying();
}

void Reading::waitToHear(const QString& sound) const {
    pupil.waitUntil("she hears " + sound, [&] { return hears(sound); });
}

void Reading::waitUntilFree() const {
    pupil.waitToTouch("exit_bookmodule_btn");
}

void Reading::look(const QString& moment) const {
    pupil.look(pictureOf(*this, moment));
}

void Reading::feedback(const QString& moment) const {
    pupil.wait(INTO_FEEDBACK_MS);
    pupil.glance(pictureOf(*this, moment));
    if (onFeedback) onFeedback();
}

// The table keeps `this`, so a Playing must live as long as it can be looked up. If two name the
// same module, the later one replaces the earlier. `family` comes from the path of the file that
// makes the constant: families/Choice.cpp gives "Choice".
Playing::Playing(QStringList modules, Way way, Traits traits, std::source_location file)
    : way(std::move(way)),
      traits(std::move(traits)),
      family(QFileInfo(file.file_name()).baseName()) {
    for (const QString& module : modules)
        playings()[module] = this;
}

const Playing* Playing::find(const QString& module) {
    return playings().contains(module) ? playings().at(module) : nullptr;
}

const Playing& Playing::of(const QString& module) {
    if (!find(module)) throw rt::Error("no file in tests/pupil/pages/families/ plays " + module);
    return *find(module);
}

QStringList builtModules() {
    QStringList ids;
    for (const auto& [id, row] : orvel::DefaultSceneModuleMapping::map())
        if (id != orvel::DebugTestSceneBehavior::MODULE_ID) ids << id;
    return ids;
}

Reading openModule(Tablet& tablet, const QString& module,
                   const std::function<void(rt::Value)>& edit) {
    const Playing* playing = Playing::find(module);
    const bool isInserted = playing && !playing->traits.inBookOf.isEmpty();
    const school::BookPlace place =
        tablet.server.school().curriculum.findPage(isInserted ? playing->traits.inBookOf : module);
    // Edits go to a clone, so the fetched book stays as it was.
    const rt::Value courseware = fetchBook(tablet, place.book->id).clone();
    const rt::Value page = courseware["data"]["classes"].at(0)["pages"].at(place.index);
    if (edit) edit(page);
    // The module is read after the edit, which may have changed it; an inserted scene has its own
    // id put in, since the page found belongs to its host module.
    startBook(place.book->id, courseware, isInserted ? module : page["params"]["module"]);
    return {tablet, tablet.pupil, waitForPage(tablet.pupil)};
}

void playModule(Tablet& tablet, const QString& module, bool isRight) {
    Reading reading = openModule(tablet, module);
    reading.isRight = isRight;
    if (isRight) tablet.pupil.look("page-" + module + "-open");
    Playing::of(module).way(reading);
    closeBook(tablet.pupil);
}

orvel::SceneBehavior& pageBehavior() {
    if (!sceneOnShow()) throw rt::Error("no page is on show");
    return *sceneOnShow()->getPlugin<orvel::SceneBehavior>(orvel::BEHAVIOR_PLG);
}

SoundObject::Ptr pageSound(const QString& name) {
    if (!sceneOnShow()) return nullptr;
    const auto& assets = *sceneOnShow()->getPlugin(orvel::VIEW_ASSETS_BUNDLE_PLG);
    // The theme wins when both have a sound of that name.
    const auto effect = assets.getUIAssetData<SoundObject>(name);
    return effect ? effect : assets.getDynamicAssetData<SoundObject>(name);
}

}  // namespace ways
