/*
 * Shows single views on the stage and has the pupil take a look at each. The constructor reads the
 * layout and sets up the screen, prepare() loads the resources and registers them with the
 * factory, and look() can then be called for one view after another.
 */
#include "tour/KitShow.h"

#include "clientlib/preloading/VantuPreloader.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Directories.h"

#include <QFile>

namespace {

rt::XmlElement::Ptr layoutAt(const QString& address) {
    QFile file(rt::localFile(address));
    if (!file.open(QIODevice::ReadOnly)) throw rt::Error("there is no " + address);
    return rt::XmlElement::parse(file.readAll());
}

void load(const VantuAssetManager::Ptr& store, const std::vector<rt::Asset::Ptr>& resources,
          scripted::Pupil& pupil) {
    const auto preloader = std::make_shared<VantuPreloader>(store);
    // Ends with this function, and with it the handler that writes to the local isComplete.
    rt::Lifetime life;
    bool isComplete = false;
    preloader->on("complete", life, [&] { isComplete = true; });
    preloader->add(resources);
    preloader->start();
    pupil.waitUntil("the gallery's resources load", [&] { return isComplete; });
    preloader->dispose();
}

void setUpScreen() {
    VantuAssetManager::RegisterExtendWorkers();
    ResUtil::setTextureBaseUrlPattern("textures/{scale}");
    ResUtil::setSkeletonBaseUrlPattern("skeleton/{scale}");
    ResUtil::setSoundBaseUrlPattern("sound");
    rt::Screen& screen = rt::Screen::current();
    // The stage is 768 high whatever the screen, and its width follows. 2048x1536 pixels give
    // scale 2, a stage of 1024x768 and the textures for factor 2; a height of 1152 gives exactly
    // 1.5 and still factor 1.
    const double scale = screen.pixels().height() / 768.0;
    screen.setStageSize(screen.pixels().width() / scale, 768);
    ResUtil::setScaleFactor(scale > 1.5 ? 2 : 1);
    const auto& stage = screen.stage();
    shellui::UIHelper::screenWidth = stage->stageWidth();
    shellui::UIHelper::screenHeight = stage->stageHeight();
}

}  // namespace

KitShow::KitShow(scripted::Pupil& pupil, const QString& layoutAddress)
    : _pupil(pupil), _layout(layoutAt(layoutAddress)) {
    // Comes before the store is made, which takes the scale factor set here.
    setUpScreen();
    _store = std::make_shared<VantuAssetManager>(ResUtil::scaleFactor());
}

void KitShow::prepare(shellui::SUComponentFactory& factory,
                      const std::vector<rt::Asset::Ptr>& resources) {
    // Waits until everything is loaded, because the registration below takes the resources from
    // the store.
    load(_store, resources, _pupil);
    shellui::UIHelper::registerUIRes(&factory, _store.get(), _layout, resources);
}

void KitShow::look(const QString& picture, const rt::DisplayObject::Ptr& view) {
    rt::Screen::current().stage()->addChild(view);
    _pupil.look(picture);
    // Taken away again, so that the next picture does not show this view too.
    view->removeFromParent(true);
}
