#include "clientlib/shellui/UIXMLParser.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Logger.h"

namespace shellui {

namespace {

/// Null for a type that is no resource of a layout.
QString urlOf(const QString& type, const QString& path) {
    if (type == "xml|png" || type == "xml|atf") return ResUtil::getTextureUrl(path);
    if (type == "skeleton_zip" || type == "atf_skeleton_zip") return ResUtil::getSkeletonUrl(path);
    if (type == "mp3") return ResUtil::getSoundUrl(path);
    return {};
}

}  // namespace

std::vector<rt::Asset::Ptr> UIXMLParser::parseResources(const rt::XmlElement::Ptr& layout,
                                                        const QString& groupFilter,
                                                        const QString& defaultGroup,
                                                        const QString& sourcePrefix) {
    static const rt::Logger log("UIXMLParser");
    std::vector<rt::Asset::Ptr> assets;
    for (const rt::XmlElement::Ptr& resource : layout->childrenNamed("resource")) {
        QString group = resource->attribute("group");
        if (!groupFilter.isEmpty() && group != groupFilter) continue;
        if (group.isEmpty()) group = defaultGroup;
        if (group.isEmpty()) group = VantuAssetManager::GROUP_DEFAULT;

        const QString type = resource->attribute("type", "xml|atf");
        const QString path = resource->attribute("path");
        const QString url = urlOf(type, path);
        if (url.isNull()) {
            log.error("not sppurt type for: {0}, {1}", {type, path});
            continue;
        }
        assets.push_back(
            AssetFactory::buildAsset(sourcePrefix + url, resource->attribute("name"), type, group));
    }
    return assets;
}

}  // namespace shellui
