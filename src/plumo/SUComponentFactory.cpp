/*
 * Gives layouts their vocabulary of component names and applies the attributes common to all
 * views. The constructor ties each name to a builder. For a built view, applyLayout() sets the
 * scale, then place, size and pivot in each direction, and last the look. Attributes that an item
 * lacks leave the view as its builder made it.
 */
#include "plumo/SUComponentFactory.h"

#include "plumo/Builders.h"
#include "plumo/SUFPageIndicator.h"
#include "plumo/SUFTextInput.h"
#include "plumo/SUSButton.h"
#include "plumo/SUSQuad.h"
#include "plumo/SUSkeletonMovie.h"
#include "plumo/UIHelper.h"

namespace plumo {

namespace {

using View = rt::DisplayObject;

/// The attributes and properties of one direction.
struct Axis {
    const char *place, *size, *pivot;
    // A reference, so each layout sees the screen length of that moment and not the one at static
    // initialization.
    const double& screenLength;
    void (View::*setPlace)(double);
    double (View::*getSize)() const;
    void (View::*setSize)(double);
    void (View::*setPivot)(double);
};
// One row for each direction lets layOutAlong() serve both. Calls through the member pointers
// still reach overrides of virtual methods, such as SUContainer's noted sizes.
const Axis axes[] = {
    {"x", "width", "pivotX", UIHelper::screenWidth,  //
     &View::setX, &View::width, &View::setWidth, &View::setPivotX},
    {"y", "height", "pivotY", UIHelper::screenHeight,  //
     &View::setY, &View::height, &View::setHeight, &View::setPivotY},
};

// Values may be absolute or percentages. Place and size are taken of the screen, so "50%" of a
// screen 1000 wide is 500, while a pivot is taken of the view's own size.
void layOutAlong(const Axis& axis, View& view, const rt::XmlElement& item) {
    const auto size = [&] { return (view.*axis.getSize)(); };
    const auto read = [&](const char* name, double total) {
        return UIHelper::resolveAbsOrPercentValue(item.attribute(name), total);
    };
    const auto setSize = [&] {
        if (!item.hasAttribute(axis.size)) return;
        const double wanted = read(axis.size, axis.screenLength);
        // A size that already holds is not set again. A SUContainer then notes nothing and keeps
        // following its content.
        if (wanted != size()) (view.*axis.setSize)(wanted);
    };

    if (item.hasAttribute(axis.place))
        (view.*axis.setPlace)(UIHelper::rounded(read(axis.place, axis.screenLength)));
    if (!item.hasAttribute(axis.pivot)) return setSize();

    // A pivot is a share of the content; what has none is measured by the size that it is given.
    const bool isEmpty = size() == 0;
    // With a width of 80 and a pivotX of "50%", content 200 wide gets the pivot 100, measured
    // before sizing; an empty container is sized first and gets 40.
    if (isEmpty) setSize();
    (view.*axis.setPivot)(UIHelper::rounded(read(axis.pivot, size())));
    // Emptiness was noted before any change, so only one of the two calls runs.
    if (!isEmpty) setSize();
}

bool isOn(const rt::XmlElement& item, const QString& flag) {
    // Anything but the exact word "false" is on, even an absent attribute. So components are shown
    // automatically by default, and setLook() checks for presence first to leave untouched what an
    // item does not mention.
    return item.attribute(flag) != "false";
}

void setLook(View& view, const rt::XmlElement& item) {
    auto* part = dynamic_cast<ILayoutItem*>(&view);
    if (part && item.hasAttribute("includeInLayout"))
        part->includeInLayout = isOn(item, "includeInLayout");
    view.setAlpha(item.number("alpha", view.alpha()));
    if (item.hasAttribute("blendMode")) view.setBlendMode(item.attribute("blendMode"));
    if (item.hasAttribute("touchable")) view.setTouchable(isOn(item, "touchable"));
    if (item.hasAttribute("visible")) view.setVisible(isOn(item, "visible"));
}

}  // namespace

// Names registered with a type alone leave the reading of the item to that type; those with a
// function use Builders.h. The names are what themes write, so renaming one breaks the layouts
// that use it, odd spellings included.
SUComponentFactory::SUComponentFactory() : Factory(&SUContainer::build) {
    registerComponentBuilder<SUIconBar>("SUIconBar");
    registerComponentBuilder<SUPageIndexBar>("SUPageIndexBar");
    registerComponentBuilder<SUMaskProgressBar>("SUMaskProgressBar");
    registerComponentBuilder("SUSTextField", builders::textField);
    registerComponentBuilder<SUSImage>("SUSImage");
    registerComponentBuilder("SUFTiledImage", builders::tiledImage);
    registerComponentBuilder<SUSkeletonMovie>("SUSkeletonMovie");
    registerComponentBuilder<SUTabBar>("SUTabBar");
    registerComponentBuilder<SUFTextInput>("SUFTextInput");
    registerComponentBuilder<SUSButton>("SUSButton");
    registerComponentBuilder<SUContainer>("SUContainer");
    registerComponentBuilder("SUFScrollText", builders::scrollText);
    registerComponentBuilder("SUFTextFieldTextRenderer", builders::textRenderer);
    registerComponentBuilder("SUFScrollContainer", builders::scrollContainer);
    registerComponentBuilder("SUFLabel", builders::label);
    registerComponentBuilder("SUFScale9Image", builders::scale9Image);
    registerComponentBuilder<SUSMovieClip>("SUSMovieClip");
    registerComponentBuilder("SUFCheck", builders::check);
    registerComponentBuilder<SUPixelMaskDisplayObejct>("SUPixelMaskDisplayObejct");
    registerComponentBuilder<SUSQuad>("SUSQuad");
    registerComponentBuilder("SUFList", builders::list);
    registerComponentBuilder<SUFPageIndicator>("SUFPageIndicator");
}

bool SUComponentFactory::isAutoShown(const rt::XmlElement& item) const {
    return isOn(item, "autoShow");
}

void SUComponentFactory::applyLayout(rt::DisplayObject& view, const rt::XmlElement& item) const {
    // Scale comes before the axes, because the size is read back from the view there: wanted and
    // current size are compared on the scaled view.
    view.setScaleX(item.number("scaleX", view.scaleX()));
    view.setScaleY(item.number("scaleY", view.scaleY()));
    for (const Axis& axis : axes)
        layOutAlong(axis, view, item);
    setLook(view, item);
}

}  // namespace plumo
