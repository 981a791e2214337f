#pragma once

#include "runtime/base/Xml.h"
#include "runtime/preload/Asset.h"

#include <QString>

#include <functional>
#include <vector>

namespace shellui {

class UIXMLParser {
public:
    enum class Kind { Atlas, Skeleton, Sound };

    /// What the layout needs to have loaded. With a filter only the resources of that group; those
    /// without a group get the default one.
    static std::vector<rt::Asset::Ptr> parseResources(const rt::XmlElement::Ptr& layout,
                                                      const QString& groupFilter = {},
                                                      const QString& defaultGroup = {},
                                                      const QString& sourcePrefix = {});

protected:
    /// Where the file of a resource lies.
    using Source = std::function<QString(Kind kind, const QString& path)>;
    static std::vector<rt::Asset::Ptr> parse(const rt::XmlElement& layout,
                                             const QString& groupFilter,
                                             const QString& defaultGroup, const Source& sourceOf);
};

}  // namespace shellui
