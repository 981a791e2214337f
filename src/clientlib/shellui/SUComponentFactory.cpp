/*
 * Builds trees of views from XML layouts. Definitions, builders, texture atlases and skeleton
 * factories are kept in maps by name, and they must be registered before anything that uses them
 * is created. The create methods all lead to buildTree(), which resolves a reference to a
 * definition, has a builder make the view, builds the parts in the same way, applies the layout
 * and lastly completes containers. Beside each view stands a node with its name, payloads and
 * sub-nodes. Failures are mostly logged and give null, and a part that fails is left out while its
 * siblings are still built.
 */
#include "clientlib/shellui/SUComponentFactory.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "clientlib/shellui/bars/SUProgressBar.h"
#include "clientlib/shellui/buttons/SUFCheck.h"
#include "clientlib/shellui/buttons/SUSButton.h"
#include "clientlib/shellui/buttons/SUTabBar.h"
#include "clientlib/shellui/pictures/SUFScale3Image.h"
#include "clientlib/shellui/pictures/SUFScale9Image.h"
#include "clientlib/shellui/pictures/SUPixelMaskDisplayObejct.h"
#include "clientlib/shellui/pictures/SUSImage.h"
#include "clientlib/shellui/pictures/SUSMovieClip.h"
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "clientlib/shellui/texts/SUFLabel.h"
#include "clientlib/shellui/texts/SUFScrollText.h"
#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"
#include "clientlib/shellui/texts/SUFTextInput.h"
#include "clientlib/shellui/texts/SUSNumberLabel.h"
#include "clientlib/shellui/texts/SUSTextField.h"
#include "runtime/base/LeadingNumber.h"
#include "runtime/base/Logger.h"

#include <cmath>

namespace shellui {

namespace {

const rt::Logger& logger() {
    static const rt::Logger instance("SUComponentFactory");
    return instance;
}

// Builders for a type and for a single item of that type share one map. An item "logo" of type
// "Image" has the key "Image-logo", so no plain type should be named like that.
QString instanceKey(const QString& type, const QString& itemName) {
    return type + "-" + itemName;
}

void setSize(rt::DisplayObject& view, const rt::XmlElement& item) {
    // A scale of 0 is passed over like one that is not set. Scales come before sizes, so a width
    // or height is applied to the view as already scaled.
    if (const double scale = item.number("scaleX")) view.setScaleX(scale);
    if (const double scale = item.number("scaleY")) view.setScaleY(scale);
    const double width = UIHelper::resolveCoordinateX(item.attribute("width"));
    // What does not resolve to a finite number leaves the size that the view has.
    if (item.hasAttribute("width") && std::isfinite(width)) view.setWidth(width);
    const double height = UIHelper::resolveCoordinateY(item.attribute("height"));
    if (item.hasAttribute("height") && std::isfinite(height)) view.setHeight(height);
}

void setPlace(rt::DisplayObject& view, const rt::XmlElement& item) {
    // The steps build on each other: first the coordinates, then the fit to the screen, then
    // gravity and alignment, which thus meet the view after it was fitted.
    view.setX(UIHelper::rounded(UIHelper::resolveCoordinateX(item.attribute("x"), true, &view)));
    view.setY(UIHelper::rounded(UIHelper::resolveCoordinateY(item.attribute("y"), true, &view)));

    auto* part = dynamic_cast<ILayoutItem*>(&view);
    // The present value is the default, so a part keeps its own setting unless the item has the
    // attribute.
    if (part) part->includeInLayout = item.flag("includeInLayout", part->includeInLayout);

    const QString fit = item.attribute("fitscreen");
    // The letters choose the axes: "x" fits only the width, "xy" both.
    if (!fit.isEmpty()) UIHelper::scaleToFitScreen(view, fit.contains('x'), fit.contains('y'));

    if (item.hasAttribute("hgravity"))
        UIHelper::gravityHorizontal(view, item.attribute("hgravity"), false);
    if (item.hasAttribute("vgravity"))
        UIHelper::gravityVertical(view, item.attribute("vgravity"), false);
    // In a text field the text itself is aligned so.
    if (dynamic_cast<const SUSTextField*>(&view)) return;
    if (item.hasAttribute("halign")) UIHelper::alignHorizontal(view, item.attribute("halign"));
    if (item.hasAttribute("valign")) UIHelper::alignVertical(view, item.attribute("valign"));
}

void setLook(rt::DisplayObject& view, const rt::XmlElement& item) {
    const auto pivot = [&](const QString& name) {
        // A pivot that is given but does not start with a number becomes 0, while an absent one is
        // not touched at all.
        return rt::leadingInteger(item.attribute(name)).value_or(0);
    };
    if (item.hasAttribute("pivotX")) view.setPivotX(pivot("pivotX"));
    if (item.hasAttribute("pivotY")) view.setPivotY(pivot("pivotY"));
    // The default of -1 lies outside the range, so without the attribute the view keeps its alpha.
    // A value such as 1.5 is ignored too, not clamped.
    const double alpha = item.number("alpha", -1);
    if (alpha >= 0 && alpha <= 1) view.setAlpha(alpha);
    if (item.hasAttribute("blendmode")) view.setBlendMode(item.attribute("blendmode"));
    view.setTouchable(item.flag("touchable", view.touchable()));
}

}  // namespace

// The container builder handed on here is the fallback for types without a builder. The names are
// those that layouts write in "type", so renaming one breaks the layouts that use it. A later
// registration under the same name replaces the entry.
SUComponentFactory::SUComponentFactory() : SUComponentFactory(&SUContainer::build) {
    registerComponentBuilder<SUIconBar>("IconBar");
    registerComponentBuilder<SUPageIndexBar>("PageIndexBar");
    registerComponentBuilder<SUMaskProgressBar>("MaskProgressBar");
    registerComponentBuilder<SUProgressBar>("ProgressBar");
    registerComponentBuilder<SUSTextField>("SBitmapText");
    registerComponentBuilder<SUSImage>("Image");
    registerComponentBuilder<SUSkeletonMovie>("SkeletonMovie");
    registerComponentBuilder<SUTabBar>("STabBar");
    registerComponentBuilder<SUFTextInput>("TextInput");
    registerComponentBuilder<SUSButton>("STLButton");
    registerComponentBuilder<SUContainer>("SUContainer");
    registerComponentBuilder<SUFScrollText>("SUFScrollText");
    registerComponentBuilder<SUFTextFieldTextRenderer>("SUFTextRenderer");
    registerComponentBuilder<SUFLabel>("Label");
    registerComponentBuilder<SUFScale9Image>("Scale9Image");
    registerComponentBuilder<SUFScale3Image>("Scale3Image");
    registerComponentBuilder<SUSMovieClip>("MovieClip");
    registerComponentBuilder<SUFCheck>("CheckButton");
    registerComponentBuilder<SUPixelMaskDisplayObejct>("PixelMaskDisplayObject");
    registerComponentBuilder<SUSNumberLabel>("NumberLabel");
}

rt::DisplayObject::Ptr SUComponentFactory::createComponetByName(const QString& name,
                                                                const Builder& builder) {
    if (const Item definition = getComponentDefinition(name))
        return buildTree(definition, builder, {name}).view;
    onUnknownComponent(name);
    return nullptr;
}

rt::DisplayObject::Ptr SUComponentFactory::createComponetItemByName(const QString& name,
                                                                    const QString& itemName,
                                                                    const Builder& builder) {
    const Item definition = getComponentDefinition(name);
    if (!definition) {
        onUnknownComponent(name);
        return nullptr;
    }
    // Only direct items of the definition are searched, and the first with that name wins. If
    // there is none the result is null without a log entry, unlike for an unknown component.
    for (const Item& item : definition->childrenNamed("item"))
        if (item->attribute("name") == itemName) return buildTree(item, builder, {name}).view;
    return nullptr;
}

rt::DisplayObject::Ptr SUComponentFactory::createComponent(const Item& item,
                                                           const Builder& builder) {
    return createComponentStructrue(item, builder).view;
}

SUComponentFactory::Tree SUComponentFactory::createComponentStructrue(const Item& item,
                                                                      const Builder& builder) {
    // A null item gives an empty tree in silence. The chain starts empty, as the item belongs to
    // no named component here.
    return item ? buildTree(item, builder, {}) : Tree();
}

// Gives the item itself, or for a "typeref" the definition with the item's attributes laid over
// it, and adds the reference to the chain. Only one step is taken: a "typeref" in the definition
// itself is not followed.
SUComponentFactory::Item SUComponentFactory::resolve(const Item& item, QStringList& around) const {
    const QString reference = item->attribute("typeref");
    if (reference.isEmpty()) return item;
    // Without this check a component that contains itself, directly or through others, would be
    // built without end.
    if (around.contains(reference)) {
        logger().error("component[{0}] contains itself", {reference});
        return nullptr;
    }
    const Item definition = getComponentDefinition(reference);
    if (!definition) {
        logger().error("there is no component[{0}]", {reference});
        return nullptr;
    }
    around.append(reference);
    return merge(item, definition);
}

SUComponentFactory::Builder SUComponentFactory::builderFor(const rt::XmlElement& item) const {
    const QString type = item.attribute("type");
    // The more specific key goes first: for an item "logo" of type "Image" this tries
    // "Image-logo", then "Image", and then falls back to the container.
    for (const QString& key : {instanceKey(type, item.attribute("name")), type})
        if (const auto found = _builders.find(key); found != _builders.end()) return found->second;
    return _container;
}

// The chain is taken by value, so each branch has its own copy. Two siblings may therefore refer
// to the same component, and only nesting counts as a loop.
SUComponentFactory::Tree SUComponentFactory::buildTree(const Item& item, const Builder& builder,
                                                       QStringList around) {
    const Item source = resolve(item, around);
    if (!source) return {};
    // The builder gets the resolved item, so it sees the attributes of the definition as well as
    // those the item overrides.
    const rt::DisplayObject::Ptr view = (builder ? builder : builderFor(*source))(source, *this);
    if (!view) {
        logger().error("no view was made for item[{0}]", {item->attribute("name")});
        return {};
    }

    // Name and visibility are the item's own, whatever the definition says.
    auto node = std::make_shared<SUObject>();
    node->name = item->attribute("name");
    node->autoShow = isAutoShown(*item);
    node->setView(view);
    view->setName(node->name);
    // Payloads and parts come from the resolved item. With a "typeref" these are the children of
    // the definition, not those written inside the item.
    for (const Item& payload : source->childrenNamed("payload"))
        node->addPayload(payload->attribute("name"), payload->attribute("dataStr"));
    // Parts get no builder from the caller. One that fails has no node and is skipped.
    for (const Item& part : source->childrenNamed("item"))
        if (const Tree tree = buildTree(part, {}, around); tree.node)
            node->addSubSUObject(tree.node);

    applyLayout(*view, *source);
    // This comes last, so that onCreateComplete() finds the node with its payloads and parts and
    // the view with its layout. Inner containers are completed before the outer one.
    if (auto* container = dynamic_cast<ISUContainer*>(view.get())) {
        container->setVo(node);
        container->onCreateComplete();
    }
    return {node, view};
}

bool SUComponentFactory::isAutoShown(const rt::XmlElement& item) const {
    // Items are shown unless they say otherwise.
    return item.flag("autoShow", true);
}

void SUComponentFactory::applyLayout(rt::DisplayObject& view, const rt::XmlElement& item) const {
    // Size goes before place, because fitting and aligning should meet the view with the size from
    // its item. The pivot follows only after the view has been placed.
    setSize(view, item);
    setPlace(view, item);
    setLook(view, item);
}

void SUComponentFactory::onUnknownComponent(const QString& name) const {
    logger().error("there is no component[{0}]", {name});
}

SUComponentFactory::Item SUComponentFactory::merge(const Item& item, const Item& definition) {
    // Works on a copy, as the definition serves every item that refers to it. A definition with
    // width 100 and an item with width 50 give 50, while attributes that only the definition has
    // remain.
    const Item merged = definition->clone();
    for (const auto& [name, value] : item->attributes)
        merged->setAttribute(name, value);
    return merged;
}

void SUComponentFactory::parseCfg(const rt::XmlElement::Ptr& layout) {
    if (!layout) return;
    // Only components directly below the root are read. A name that is already registered gets the
    // newer definition.
    for (const Item& definition : layout->childrenNamed("component"))
        registerComponentDefinition(definition->attribute("name"), definition);
}

void SUComponentFactory::unParseCfg(const rt::XmlElement::Ptr& layout) {
    if (!layout) return;
    // Goes by the name alone, so a definition that another layout has registered under it since
    // then is removed as well.
    for (const Item& definition : layout->childrenNamed("component"))
        unRegisterComponentDefinition(definition->attribute("name"));
}

void SUComponentFactory::registerComponentBuilder(const QString& type, Builder builder) {
    _builders[type] = std::move(builder);
}

void SUComponentFactory::registerComponentInstanceBuilder(const QString& type,
                                                          const QString& itemName,
                                                          Builder builder) {
    // Stored under the joint key, so it is removed by passing that key, such as "Image-logo", to
    // unRegisterComponentBuilder().
    registerComponentBuilder(instanceKey(type, itemName), std::move(builder));
}

void SUComponentFactory::unRegisterComponentBuilder(const QString& type) {
    _builders.erase(type);
}

void SUComponentFactory::registerComponentDefinition(const QString& name, const Item& definition) {
    logger().debug("reg def[{0}]", {name});
    _definitions[name] = definition;
}

void SUComponentFactory::unRegisterComponentDefinition(const QString& name) {
    _definitions.erase(name);
}

SUComponentFactory::Item SUComponentFactory::getComponentDefinition(const QString& name) const {
    const auto found = _definitions.find(name);
    // Not logged here, as the callers report a missing definition in their own words.
    return found == _definitions.end() ? nullptr : found->second;
}

void SUComponentFactory::clearComponentDefinition() {
    _definitions.clear();
}

void SUComponentFactory::registerAssets(const QString& name, const rt::Value& asset) {
    // The kind of the asset decides where it goes. Anything else is logged and dropped.
    if (const auto atlas = asset.as<rt::TextureAtlas>())
        registerTextureAtlas(name, atlas);
    else if (const auto factory = asset.as<rt::SkeletonFactory>())
        registerSkeletonFactory(name, factory);
    else
        logger().info("not support this type assets: " + name);
}

void SUComponentFactory::unRegisterAssets(const QString& name) {
    // The kind is not known from the name, so both maps are tried. Erasing a name that is absent
    // does nothing.
    unRegisterTextureAtlas(name);
    unRegisterSkeletonFactory(name);
}

void SUComponentFactory::registerTextureAtlas(const QString& name, rt::TextureAtlas::Ptr atlas) {
    // The atlas must not be null, since its names are read for the log. This has to come before
    // the move, which empties the pointer.
    logger().debug("reg TextureAtlas[{0}]: {1}", {name, atlas->names().join(' ')});
    _atlases[name] = std::move(atlas);
}

void SUComponentFactory::unRegisterTextureAtlas(const QString& name) {
    _atlases.erase(name);
}

void SUComponentFactory::clearTextureAtlas() {
    _atlases.clear();
}

rt::Texture::Ptr SUComponentFactory::getTextureFromAtlas(const QString& atlas,
                                                         const QString& texture) const {
    const auto found = _atlases.find(atlas);
    // Only a missing atlas is logged here. What an unknown texture gives is up to the atlas.
    if (found != _atlases.end()) return found->second->getTexture(texture);
    logger().error("error on get texture[{0}] in textureAtlas[{1}]: ", {texture, atlas});
    return nullptr;
}

void SUComponentFactory::registerSkeletonFactory(const QString& name,
                                                 rt::SkeletonFactory::Ptr factory) {
    logger().debug("reg SkeletonFactory[{0}]", {name});
    _skeletons[name] = std::move(factory);
}

void SUComponentFactory::unRegisterSkeletonFactory(const QString& name) {
    _skeletons.erase(name);
}

void SUComponentFactory::clearSkeletonFactory() {
    _skeletons.clear();
}

rt::Armature::Ptr SUComponentFactory::getArmatrueFromFactory(const QString& factory,
                                                             const QString& armature) const {
    const auto found = _skeletons.find(factory);
    const rt::Armature::Ptr built =
        found == _skeletons.end() ? nullptr : found->second->buildArmature(armature);
    // Covers both an unknown factory and a factory that has built nothing.
    if (!built)
        logger().error("error on get armature[{0}] in skeletonFactory[{1}]: ", {armature, factory});
    return built;
}

void SUComponentFactory::clear() {
    // This also drops the builders from the constructor. Until types are registered again, every
    // item without a builder of its own becomes the fallback container.
    _builders.clear();
    _definitions.clear();
    _atlases.clear();
    _skeletons.clear();
}

}  // namespace shellui
