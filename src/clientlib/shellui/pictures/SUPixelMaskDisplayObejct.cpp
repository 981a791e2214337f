/*
 * Builds a masked view from a list of textures: the first becomes the mask, the second the
 * content.
 */
#include "clientlib/shellui/pictures/SUPixelMaskDisplayObejct.h"

#include "clientlib/shellui/UIHelper.h"

namespace shellui {

std::shared_ptr<SUPixelMaskDisplayObejct> SUPixelMaskDisplayObejct::build(
    const rt::XmlElement::Ptr& item, SUComponentFactory& factory) {
    const auto textures =
        UIHelper::getTextureArrFromFactoryByCfg(item->attribute("texture_args"), factory);
    auto view = std::make_shared<SUPixelMaskDisplayObejct>(item->flag("animation"));
    if (!textures.empty() && textures[0]) view->setMask(std::make_shared<rt::Image>(textures[0]));
    // Without a second texture the view has no child yet, so getting a first child fails.
    if (textures.size() < 2) return view;

    const auto content = std::make_shared<rt::Image>(textures[1]);
    const int width = item->integer("width");
    const int height = item->integer("height");
    // Both sizes are needed: width 200 with height 0 keeps the texture's own size.
    if (width != 0 && height != 0) {
        content->setWidth(width);
        content->setHeight(height);
    }
    view->addChild(content);
    return view;
}

}  // namespace shellui
