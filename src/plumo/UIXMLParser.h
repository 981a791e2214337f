#pragma once

#include "clientlib/shellui/UIXMLParser.h"

namespace plumo {

class UIXMLParser : public shellui::UIXMLParser {
public:
    /// As parseResources, for paths that are complete but for "{scale}".
    static std::vector<rt::Asset::Ptr> parseResourcesWithScale(const rt::XmlElement::Ptr& layout,
                                                               const QString& groupFilter = {},
                                                               const QString& defaultGroup = {},
                                                               const QString& sourcePrefix = {});

    /// At first it puts "1x" or "2x" for the first "{scale}".
    static std::function<QString(const QString& path, int scaleFactor)> replaceScale;
};

}  // namespace plumo
