/*
 * Builds a gallery of scene kit components from a layout, gives its parts the values they show and
 * takes one picture. The text field type has to be registered and the layout's resources prepared
 * before the factory can make the gallery. After that the parts are found by their names in the
 * layout, so a name changed there must be changed here too.
 */
#include "orvel/platform/SceneDefaultEmbedFont.h"
#include "plumo/Components.h"
#include "plumo/SUATextField.h"
#include "plumo/SUComponentFactory.h"
#include "plumo/SUFPageIndicator.h"
#include "plumo/SUSButton.h"
#include "plumo/ShapeUtil.h"
#include "plumo/UIHelper.h"
#include "plumo/UIXMLParser.h"
#include "runtime/display/Screen.h"
#include "tour/KitShow.h"

using namespace plumo;

namespace {

constexpr quint32 ink = 0x3D3560;
constexpr RoundedRect block{.width = 76,
                            .height = 64,
                            .cornerRadius = 24,
                            .fillColor = 0xFFFFFF,
                            .strokeThickness = 3,
                            .strokeColor = 0x4FB3E3,
                            .shadowAlpha = 0.15,
                            .shadowOffset = {6, 6}};

// One item of the word list: a drawn block with the item's text on it, which update fills in from
// the item's data.
class WordBlock : public rt::ItemRenderer {
public:
    WordBlock() {
        // The block is drawn at the pixel scale and the texture is told that scale, so it stays
        // sharp and still measures in layout units.
        addChild(std::make_shared<rt::Image>(
            rt::Texture::fromImage(ShapeUtil::drawRect(block, pixelScale()), {pixelScale()})));
        addChild(_word);
    }

protected:
    void update() override { _word->setText(data().text()); }
    // Child 0 is the block, which the constructor adds first. The item takes its size from it, so
    // a longer word does not widen the item.
    void layout() override { setMeasuredSize(children()[0]->width(), children()[0]->height()); }

private:
    rt::TextField::Ptr _word =
        std::make_shared<rt::TextField>(block.width + 3, block.height, "", "PrimerPrint", 28, ink);
};

void showProgress(const SUContainer& card) {
    card.getItem<SUMaskProgressBar>("bar")->setRatio(0.7);
    card.getItem<SUIconBar>("stars")->setRatio(0.7);
    card.getItem<SUPageIndexBar>("pages")->setRatio(1);
    const auto dots = card.getItem<SUFPageIndicator>("dots");
    // The count comes first, because index 2 needs pages to point at.
    dots->setPageCount(7);
    dots->setSelectedIndex(2);
}

void showWords(const SUContainer& card) {
    const auto list = card.getItem<SUFList>("list");
    list->setGap(4);
    // The maker is set before the items, so the list can build a WordBlock for each of the five
    // words.
    list->setItemMaker([] { return std::make_shared<WordBlock>(); });
    list->setItems({"cat", "hat", "mat", "bat", "rat"});
    card.getItem<SUContainer>("line")->addChild(ShapeUtil::getDottedLine(276, 12, 10, 3, 0xA98BE0));
}

void colourRhymes(SUATextField& field) {
    rt::TextFormat coral;
    coral.color = 0xE9604C;
    // The ranges are positions in the text that the layout gives the field, so they have to move
    // when that text changes.
    field.setTextColorByArray({{coral, 5, 7}, {coral, 19, 21}});
    field.setBold(true);
}

/// Gives the parts what a layout cannot say.
void fill(const SUContainer& content) {
    const auto card = [&](const QString& name) { return content.getItem<SUContainer>(name); };
    // A movie clip advances only while a juggler drives it.
    rt::Screen::current().juggler().add(card("pictures")->getItem<SUSMovieClip>("clip"));
    UIHelper::btnDisable(card("buttons")->getItem("locked").get());
    showProgress(*card("progress"));
    showWords(*card("words"));
    colourRhymes(*card("texts")->getItem<SUATextField>("field"));
}

}  // namespace

/// Every component type of the scene kit, built from a theme layout.
TOUR(SceneGallery, "scene-gallery") {
    orvel::SceneDefaultEmbedFont::registered();
    KitShow show(pupil, "ui_cfg/scene_gallery_cfg.xml");
    SUComponentFactory factory;
    factory.registerComponentBuilder<SUATextField>("SUATextField");
    show.prepare(factory, UIXMLParser::parseResourcesWithScale(show.layout()));

    const auto gallery = factory.createComponetByName<SUContainer>("gallery");
    fill(*gallery->getItem<SUContainer>("page")->getItem<SUContainer>("content"));
    show.look("scene-gallery", gallery);
}
