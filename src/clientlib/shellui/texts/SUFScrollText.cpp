/*
 * Builds a scrolling text in two stages: withTextOf() makes the view with its contents, then
 * build() adds the padding and the scroller's settings from the same item.
 */
#include "clientlib/shellui/texts/SUFScrollText.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFScrollText> SUFScrollText::build(const rt::XmlElement::Ptr& item,
                                                    SUComponentFactory& factory) {
    const auto view = withTextOf(*item);
    view->setPadding(item->integer("paddingTop"), item->integer("paddingRight"),
                     item->integer("paddingBottom"), item->integer("paddingLeft"));
    attributes::setUpScroller(*view, *item, factory, "fixed");
    return view;
}

std::shared_ptr<SUFScrollText> SUFScrollText::withTextOf(const rt::XmlElement& item) {
    auto view = std::make_shared<SUFScrollText>();
    // Format and HTML mode are set first, so that they are in place when the text arrives.
    view->setFormat(attributes::textFormat(item));
    view->setHtml(item.flag("isHTML"));
    view->setText(item.attribute("text"));
    return view;
}

}  // namespace shellui
