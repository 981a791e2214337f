/*
 * Registers the component types that the gallery needs beyond those the factory already has, then
 * builds the component "gallery". As the factory finishes the card, the card hands the payloads of
 * its layout nodes to the matching views.
 */
#include "clientlib/shellui/Gallery.h"

#include "clientlib/shellui/bars/SUIconBar.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "clientlib/shellui/bars/SUProgressBar.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "clientlib/shellui/texts/SUATextField.h"
#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"
#include "runtime/display/Screen.h"

namespace shellui {

namespace {

/// Gives its parts what a layout cannot say, but their payloads do: how full bars are, and texts
/// that are left to code.
class GalleryCard : public SUContainer {
public:
    void onCreateComplete() override {
        for (const rt::DisplayObject::Ptr& part : children()) {
            // View and node find each other by name, which the factory sets alike on both, so
            // names must be unique within a card.
            const SUObject::Ptr node = vo()->getSubSUObejct(part->name());
            if (const QString ratio = node->getPayload("ratio"); !ratio.isNull())
                setRatio(*part, ratio.toDouble());
            if (const auto text = std::dynamic_pointer_cast<SUFTextFieldTextRenderer>(part))
                text->setText(node->getPayload("text"));
            if (const auto clip = std::dynamic_pointer_cast<rt::MovieClip>(part))
                rt::Screen::current().juggler().add(clip);
        }
    }

private:
    static void setRatio(rt::DisplayObject& part, double ratio) {
        // A part that is none of these bars is left alone.
        if (auto* bar = dynamic_cast<SUMaskProgressBar*>(&part)) bar->setRatio(ratio);
        if (auto* bar = dynamic_cast<SUProgressBar*>(&part)) bar->setRatio(ratio);
        if (auto* bar = dynamic_cast<SUIconBar*>(&part)) bar->setRatio(ratio);
    }
};

}  // namespace

SUContainer::Ptr createGallery(SUComponentFactory& factory) {
    // Builders are looked up during the build, so they must be registered first. An unregistered
    // type would be built as the factory's default container.
    factory.registerComponentBuilder<GalleryCard>("GalleryCard");
    factory.registerComponentBuilder<SUFScrollContainer>("SUFScrollContainer");
    factory.registerComponentBuilder<SUATextField>("SUATextField");
    return factory.createComponetByName<SUContainer>("gallery");
}

}  // namespace shellui
