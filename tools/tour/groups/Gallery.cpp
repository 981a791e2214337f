#include "clientlib/shellui/Gallery.h"

#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/preloading/VantuPreloader.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Directories.h"
#include "tour/Tour.h"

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
    rt::Lifetime life;
    bool isComplete = false;
    preloader->on("complete", life, [&] { isComplete = true; });
    preloader->add(resources);
    preloader->start();
    pupil.waitUntil("the gallery's resources load", [&] { return isComplete; });
    preloader->dispose();
}

}  // namespace

/// Every control and component type on one page.
TOUR(Gallery, "gallery") {
    VantuAssetManager::RegisterExtendWorkers();
    ResUtil::setTextureBaseUrlPattern("textures/{scale}");
    ResUtil::setSkeletonBaseUrlPattern("skeleton/{scale}");
    ResUtil::setSoundBaseUrlPattern("sound");
    rt::Screen& screen = rt::Screen::current();
    const double scale = screen.pixels().height() / 768.0;
    screen.setStageSize(screen.pixels().width() / scale, 768);
    ResUtil::setScaleFactor(scale > 1.5 ? 2 : 1);
    const auto& stage = screen.stage();
    shellui::UIHelper::screenWidth = stage->stageWidth();
    shellui::UIHelper::screenHeight = stage->stageHeight();

    const auto store = std::make_shared<VantuAssetManager>(ResUtil::scaleFactor());
    const rt::XmlElement::Ptr layout = layoutAt("ui_cfg/gallery_cfg.xml");
    const auto resources = shellui::UIXMLParser::parseResources(layout);
    load(store, resources, pupil);

    shellui::SUComponentFactory factory;
    shellui::UIHelper::registerUIRes(&factory, store.get(), layout, resources);
    const auto gallery = shellui::createGallery(factory);
    stage->addChild(gallery);
    pupil.look("gallery");
    gallery->removeFromParent(true);
    store->dispose();
}
