/*
 * Turns a skeleton file into named parts that can be tapped and switched between looks. load()
 * fetches the file if the store lacks it, build() makes the armature, and the constructor scales
 * and places it, so that the owner only has to add the view to a layer. The looks of a part are
 * the movements of its child armature.
 */
#include "shell/video/ControlsMovie.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "runtime/base/Error.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Screen.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "shell/constant/UIConst.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/resources/LoadProxy.h"

namespace {

/// For each design unit.
constexpr double movieUnits = 2;

// A file that is not available, a missing factory and a missing armature all end in null, which
// load() hands to its callback.
ControlsMovie::Ptr build(const VantuAssetManager& store, const QString& url, const QString& group) {
    const auto factory = store.isAvailable(url, group) ? store.getLoadedMovie(url, group) : nullptr;
    const auto armature =
        factory ? factory->buildArmature(shellui::SUSkeletonMovie::SK_NAME_PREFIX + "1") : nullptr;
    return armature ? std::make_shared<ControlsMovie>(armature) : nullptr;
}

}  // namespace

QString ControlsMovie::urlOf(const QString& name) {
    return "skeleton/2x/controls/" + name + ".zip";
}

void ControlsMovie::load(const QString& url, const QString& group,
                         const std::function<void(const Ptr&)>& onLoaded) {
    const auto loader = KidoraFacade::getInstance().proxy<LoadProxy>();
    // The copies held here outlast this call. build() checks the store again, so a load that
    // failed reaches the callback as null.
    const auto done = [=, store = loader->assetManager()] { onLoaded(build(*store, url, group)); };
    // For a file that is already there the callback runs before load() returns.
    if (loader->assetManager()->isAvailable(url, group)) return done();
    loader->loadRes(AssetFactory::buildAsset(url, url, AssetType::MOVIE, group), done);
}

ControlsMovie::ControlsMovie(rt::Armature::Ptr armature) : _armature(std::move(armature)) {
    const double pixels = rt::Screen::current().contentScaleFactor();
    view()->setName("controls");
    // Two movie units make one design unit: at a content scale factor of 2 the scale is 1, at a
    // factor of 1 it is 0.5.
    view()->setScale(pixels / movieUnits);
    // Half of the extra width lies to the left: 200 units more than the design at a factor of 2
    // give 200 pixels.
    view()->setX((shellui::UIHelper::screenWidth - UIConst::BASE_DESIGN_W) / 2 * pixels);
    _armature->advanceTime(0);
}

ControlsMovie::~ControlsMovie() {
    view()->removeFromParent();
    _armature->dispose();
}

rt::Slot& ControlsMovie::slot(const QString& name) const {
    rt::Slot* slot = _armature->getSlot(name);
    if (!slot) throw rt::Error("the controls have no part " + name);
    return *slot;
}

rt::DisplayObject::Ptr ControlsMovie::part(const QString& name) const {
    return slot(name).display();
}

void ControlsMovie::setFrame(const QString& name, int frame) {
    const rt::Armature::Ptr& looks = slot(name).childArmature();
    // A part without a child armature has one look only, so there is nothing to switch.
    if (!looks) return;
    looks->animation().gotoAndStop(looks->animation().movementList().value(frame - 1));
}

int ControlsMovie::frameOf(const QString& name) const {
    const rt::Armature::Ptr& looks = slot(name).childArmature();
    if (!looks) return 1;
    const rt::SkeletonAnimation& animation = looks->animation();
    // Movement 0 is frame 1. When the current movement is not in the list, indexOf() gives -1 and
    // the sum 0, which is raised to 1.
    return std::max(1, int(animation.movementList().indexOf(animation.movementId())) + 1);
}

void ControlsMovie::onTap(const QString& name, std::function<void()> action) {
    rt::useHandCursor(*part(name), _life);
    _taps.add(part(name), std::move(action));
}
