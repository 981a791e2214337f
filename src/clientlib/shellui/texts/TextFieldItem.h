#pragma once

#include "runtime/base/Logger.h"
#include "runtime/base/Xml.h"

#include <QSize>
#include <QString>

#include <memory>

namespace shellui {

/// From "tw" and "th"; the type is that of the item, for the warning when one is missing.
inline QSize textBoxOf(const rt::XmlElement& item, const QString& type) {
    if (!item.hasAttribute("tw") || !item.hasAttribute("th"))
        rt::Logger(type).warn(type + " tw and th must be set");
    return {item.integer("tw"), item.integer("th")};
}

/// A text field as its item describes it: what all types of them have in common.
template <class Field>
std::shared_ptr<Field> textFieldOf(const rt::XmlElement& item, QSize box,
                                   const QString& defaultFont) {
    const auto field = std::make_shared<Field>(
        box.width(), box.height(), item.attribute("text"), item.attribute("font", defaultFont),
        item.integer("size", 20), quint32(item.integer("color")), item.flag("bold"));
    field->setVAlign(item.attribute("valign", "top"));
    field->setHAlign(item.attribute("halign", "left"));
    field->keyword = item.attribute("name");
    field->setBorder(item.flag("border"));
    field->setItalic(item.flag("italic"));
    return field;
}

}  // namespace shellui
