/*
 * Lists the assets of a layout by giving the inherited parse() a function that completes each
 * path.
 */
#include "plumo/UIXMLParser.h"

#include "clientlib/utils/ResUtil.h"

namespace plumo {

// A variable, so another rule can be assigned. With factor 2, "a/{scale}/b.png" becomes
// "a/2x/b.png".
std::function<QString(const QString&, int)> UIXMLParser::replaceScale = [](const QString& path,
                                                                           int scaleFactor) {
    return ResUtil::replace(path, ResUtil::FACTOR_SCALE, QString::number(scaleFactor) + "x");
};

std::vector<rt::Asset::Ptr> UIXMLParser::parseResourcesWithScale(const rt::XmlElement::Ptr& layout,
                                                                 const QString& groupFilter,
                                                                 const QString& defaultGroup,
                                                                 const QString& sourcePrefix) {
    return parse(*layout, groupFilter, defaultGroup,
                 [&](Kind kind, const QString& path) -> QString {
                     // Sounds skip the scale rule. For the rest the prefix is put on after the
                     // rule has run, so a "{scale}" in the prefix stays as it is.
                     if (kind == Kind::Sound) return sourcePrefix + path;
                     return sourcePrefix + replaceScale(path, ResUtil::scaleFactor());
                 });
}

}  // namespace plumo
