/*
 * Builds a label from a layout item and turns line breaks and hard blanks into a form for display,
 * as in "a<br>b&nbsp;c", which becomes "a <br>b c".
 */
#include "clientlib/shellui/texts/SUFLabel.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFLabel> SUFLabel::build(const rt::XmlElement::Ptr& item, SUComponentFactory&) {
    auto label = std::make_shared<SUFLabel>();
    rt::TextFormat format = attributes::textFormat(*item);
    if (item->hasAttribute("align")) format.align = item->attribute("align");
    label->setFormat(format);
    label->setHtml(item->flag("isHTML"));
    label->setWordWrap(item->flag("wordWrap"));
    label->setText(item->attribute("text"));
    label->setMaxWidth(item->number("tw"));
    label->setMaxHeight(item->number("th"));
    return label;
}

void SUFLabel::setText(const QString& text) {
    // Text that is already shown must not be converted again: "a <br>b" would get a second blank.
    if (text == this->text()) return;
    QString readable = text;
    rt::Label::setText(readable.replace("<br>", " <br>").replace("&nbsp;", " "));
}

}  // namespace shellui
