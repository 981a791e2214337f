#pragma once

#include "clientlib/shellui/Attributes.h"

#include <QMarginsF>
#include <QSize>

/// Attributes that several component types of a theme read in the same way.
namespace plumo::attributes {

using namespace shellui::attributes;

/// The middle of the texture, by the insets "left,top,right,bottom".
QRectF grid(const rt::XmlElement& item, const QString& name, const rt::Texture::Ptr& texture);
/// "width" and "height" in whole units. One that is absent is 100, with a warning for that type.
QSize requiredSize(const rt::XmlElement& item, const QString& type);
/// "paddingLeft" and its three brothers.
QMarginsF padding(const rt::XmlElement& item);

}  // namespace plumo::attributes
