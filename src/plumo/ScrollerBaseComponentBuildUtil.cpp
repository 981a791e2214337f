/*
 * Carries an item's attributes over to a scroller: padding and clipping first, then motion, then
 * the bar's skin and fading. Several values are read with the scroller's present setting as the
 * fallback, so leaving out such an attribute changes nothing.
 */
#include "plumo/ScrollerBaseComponentBuildUtil.h"

#include "plumo/Attributes.h"
#include "runtime/display/Tween.h"

namespace plumo {

namespace {

attributes::Skin barSkin(const rt::XmlElement& item, const Factory& factory, const QString& part) {
    attributes::Skin skin = attributes::skin(item, factory, part);
    // Only a skin that already has a grid gets the one from "rect_bar" or "rect_track".
    if (skin.grid) skin.grid = attributes::grid(item, "rect_" + part, skin.texture);
    return skin;
}

void setBar(rt::Scroller& scroller, const rt::XmlElement& item, const Factory& factory) {
    // Any other type gets an empty track skin.
    const bool hasTrack = item.attribute("scrollBarType") == "heavy";
    attributes::setUpScroller(scroller, item, barSkin(item, factory, "bar"),
                              hasTrack ? barSkin(item, factory, "track") : attributes::Skin(),
                              "float");
    scroller.barFadeSeconds =
        item.number("hideScrollBarAnimationDuration", scroller.barFadeSeconds);
    const QString ease = item.attribute("hideScrollBarAnimationEase");
    // An unknown name leaves the scroller's own transition in place.
    if (rt::transitionByName(ease)) scroller.barFadeTransition = ease;
}

void setMotion(rt::Scroller& scroller, const rt::XmlElement& item) {
    const auto readSeconds = [&](const QString& name, double& ms) {
        // The item gives seconds, the scroller keeps milliseconds: 0.5 becomes 500. Without the
        // attribute the old time stays.
        if (item.hasAttribute(name)) ms = item.number(name) * 1000;
    };
    scroller.isElastic = item.flag("hasElasticEdges", scroller.isElastic);
    scroller.feel.elasticity = item.number("elasticity", scroller.feel.elasticity);
    readSeconds("elasticSnapDuration", scroller.feel.springBackTime);
    readSeconds("pageThrowDuration", scroller.feel.pageTime);
    // Set without a test, unlike the bar's ease, so a missing name replaces an earlier ease too.
    scroller.feel.throwEase = rt::transitionByName(item.attribute("throwEase"));
    scroller.snapsToPixels = item.flag("snapScrollPositionsToPixels");
    // Negative sizes are raised to 0.
    scroller.pageSize =
        QSizeF(item.number("pageWidth"), item.number("pageHeight")).expandedTo({0, 0});
}

}  // namespace

void ScrollerBaseComponentBuildUtil::build(rt::Scroller& scroller, const rt::XmlElement& item,
                                           const Factory& factory) {
    const QMarginsF padding = attributes::padding(item);
    scroller.setPadding(padding.top(), padding.right(), padding.bottom(), padding.left());
    scroller.setClipsContent(item.flag("clipContent", true));
    setMotion(scroller, item);
    setBar(scroller, item, factory);
}

}  // namespace plumo
