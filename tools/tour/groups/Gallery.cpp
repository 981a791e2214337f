#include "clientlib/shellui/Gallery.h"

#include "clientlib/shellui/UIXMLParser.h"
#include "tour/KitShow.h"

/// Every control and component type on one page.
TOUR(Gallery, "gallery") {
    KitShow show(pupil, "ui_cfg/gallery_cfg.xml");
    shellui::SUComponentFactory factory;
    show.prepare(factory, shellui::UIXMLParser::parseResources(show.layout()));
    show.look("gallery", shellui::createGallery(factory));
}
