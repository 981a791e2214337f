/*
 * Turns the "resource" children of a layout into assets to be loaded. parseResources() supplies
 * the rule that leads from a kind and a path to the file's location; parse() walks the elements in
 * their order, filters them by group, fills in a group where there is none and has AssetFactory
 * build the rest. An entry of unknown type is logged and left out, while those after it are still
 * read.
 */
#include "clientlib/shellui/UIXMLParser.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Logger.h"

namespace shellui {

namespace {

std::optional<UIXMLParser::Kind> kindOf(const QString& type) {
    if (type == "xml|png" || type == "xml|atf") return UIXMLParser::Kind::Atlas;
    if (type == "skeleton_zip" || type == "atf_skeleton_zip") return UIXMLParser::Kind::Skeleton;
    if (type == "mp3") return UIXMLParser::Kind::Sound;
    return {};
}

}  // namespace

std::vector<rt::Asset::Ptr> UIXMLParser::parseResources(const rt::XmlElement::Ptr& layout,
                                                        const QString& groupFilter,
                                                        const QString& defaultGroup,
                                                        const QString& sourcePrefix) {
    // The rule holds sourcePrefix by reference, so parse() may call it only while it runs and must
    // not keep it.
    return parse(*layout, groupFilter, defaultGroup,
                 [&](Kind kind, const QString& path) -> QString {
                     if (kind == Kind::Atlas) return sourcePrefix + ResUtil::getTextureUrl(path);
                     if (kind == Kind::Skeleton)
                         return sourcePrefix + ResUtil::getSkeletonUrl(path);
                     return sourcePrefix + ResUtil::getSoundUrl(path);
                 });
}

std::vector<rt::Asset::Ptr> UIXMLParser::parse(const rt::XmlElement& layout,
                                               const QString& groupFilter,
                                               const QString& defaultGroup,
                                               const Source& sourceOf) {
    static const rt::Logger log("UIXMLParser");
    std::vector<rt::Asset::Ptr> assets;
    for (const rt::XmlElement::Ptr& resource : layout.childrenNamed("resource")) {
        QString group = resource->attribute("group");
        // The filter looks at the group as the layout has it, before a default is filled in. With
        // "main" as both filter and default, a resource without a group is still left out.
        if (!groupFilter.isEmpty() && group != groupFilter) continue;
        if (group.isEmpty()) group = defaultGroup;
        if (group.isEmpty()) group = VantuAssetManager::GROUP_DEFAULT;

        const QString type = resource->attribute("type", "xml|atf");
        const QString path = resource->attribute("path");
        const auto kind = kindOf(type);
        if (!kind) {
            log.error("not sppurt type for: {0}, {1}", {type, path});
            continue;
        }
        // The kind only chooses the location. The factory gets the type string itself, since two
        // types can share a kind, as "xml|png" and "xml|atf" do.
        assets.push_back(AssetFactory::buildAsset(sourceOf(*kind, path),
                                                  resource->attribute("name"), type, group));
    }
    return assets;
}

}  // namespace shellui
