/*
 * Builds a text field from its layout item for different field classes. Field must offer the
 * constructor used here, the setters called after it and a keyword member.
 */
#pragma once

#include "runtime/base/Logger.h"
#include "runtime/base/Xml.h"

#include <QString>

#include <memory>

namespace shellui {

/// A text field as its item describes it: what "SBitmapText" and "SUATextField" have in common.
template <class Field>
std::shared_ptr<Field> textFieldOf(const rt::XmlElement& item, const QString& type,
                                   const QString& defaultFont) {
    // Each Field has its own logger, named after the type given in the first call.
    static const rt::Logger log(type);
    // The warning does not stop the build; the field is made with what integer() returns for the
    // missing attribute.
    if (!item.hasAttribute("tw") || !item.hasAttribute("th"))
        log.warn(type + " tw and th must be set");
    const auto field =
        std::make_shared<Field>(item.integer("tw"), item.integer("th"), item.attribute("text"),
                                item.attribute("font", defaultFont), item.integer("size", 20),
                                quint32(item.integer("color")), item.flag("bold"));
    field->setVAlign(item.attribute("valign", "top"));
    field->setHAlign(item.attribute("halign", "left"));
    field->keyword = item.attribute("name");
    field->setBorder(item.flag("border"));
    field->setItalic(item.flag("italic"));
    return field;
}

}  // namespace shellui
