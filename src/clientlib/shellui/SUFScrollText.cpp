/*
 * Builds a scrolling text from the attributes of its layout item: the text with its format and
 * padding first, the scroller settings last.
 */
#include "clientlib/shellui/SUFScrollText.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFScrollText> SUFScrollText::build(const rt::XmlElement::Ptr& item,
                                                    SUComponentFactory& factory) {
    auto view = std::make_shared<SUFScrollText>();
    view->setFormat(attributes::textFormat(*item));
    // The HTML mode is in place before the text arrives.
    view->setHtml(item->flag("isHTML"));
    view->setText(item->attribute("text"));
    view->setPadding(item->integer("paddingTop"), item->integer("paddingRight"),
                     item->integer("paddingBottom"), item->integer("paddingLeft"));
    attributes::setUpScroller(*view, *item, factory, "fixed");
    return view;
}

}  // namespace shellui
