#pragma once

#include "runtime/base/Xml.h"
#include "runtime/preload/Asset.h"

#include <QString>

#include <vector>

namespace shellui {

class UIXMLParser {
public:
    /// What the layout needs to have loaded. With a filter only the resources of that group; those
    /// without a group get the default one.
    static std::vector<rt::Asset::Ptr> parseResources(const rt::XmlElement::Ptr& layout,
                                                      const QString& groupFilter = {},
                                                      const QString& defaultGroup = {},
                                                      const QString& sourcePrefix = {});
};

}  // namespace shellui
