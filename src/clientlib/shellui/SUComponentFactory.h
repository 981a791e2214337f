#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/base/Xml.h"
#include "runtime/display/Texture.h"
#include "runtime/skeleton/SkeletonFactory.h"

#include <QString>
#include <QStringList>

#include <concepts>
#include <functional>
#include <map>
#include <memory>

namespace shellui {

/// Turns the component definitions of layout documents into trees of views. Prepare it with the
/// layout's definitions (parseCfg), its loaded resources (registerAssets) and the component types
/// that the screen brings itself; then build by name.
class SUComponentFactory {
public:
    using Item = rt::XmlElement::Ptr;
    /// Makes the view of an item; the factory places it.
    using Builder = std::function<rt::DisplayObject::Ptr(const Item& item, SUComponentFactory&)>;

    /// T's own static build(item, factory), or its constructor without arguments.
    template <class T>
    static Builder builderOf() {
        if constexpr (requires(const Item& item, SUComponentFactory& factory) {
                          { T::build(item, factory) } -> std::same_as<std::shared_ptr<T>>;
                      })
            return &T::build;
        else
            return [](const Item&, SUComponentFactory&) { return std::make_shared<T>(); };
    }

    /// Knows the built-in component types.
    SUComponentFactory();
    virtual ~SUComponentFactory() = default;

    /// Null when the name or what it refers to is not registered. A builder that is given makes the
    /// outermost view, whatever its type. A part that refers to nothing, or to a component that it
    /// lies in, is left out.
    rt::DisplayObject::Ptr createComponetByName(const QString& name, const Builder& builder = {});
    template <class T>
    std::shared_ptr<T> createComponetByName(const QString& name, const Builder& builder = {}) {
        return std::dynamic_pointer_cast<T>(createComponetByName(name, builder));
    }
    /// Only that one of the items directly inside the component.
    rt::DisplayObject::Ptr createComponetItemByName(const QString& name, const QString& itemName,
                                                    const Builder& builder = {});
    rt::DisplayObject::Ptr createComponent(const Item& item, const Builder& builder = {});

    /// The view holds the tree below it; the caller holds the view.
    struct Tree {
        SUObject::Ptr node;
        rt::DisplayObject::Ptr view;
    };
    Tree createComponentStructrue(const Item& item, const Builder& builder = {});
    /// A copy of the definition with the item's own attributes laid over it.
    static Item merge(const Item& item, const Item& definition);

    void parseCfg(const rt::XmlElement::Ptr& layout);
    void unParseCfg(const rt::XmlElement::Ptr& layout);

    void registerComponentBuilder(const QString& type, Builder builder);
    template <class T>
    void registerComponentBuilder(const QString& type) {
        registerComponentBuilder(type, builderOf<T>());
    }
    /// For the items of that type and name, before the builder of the type.
    void registerComponentInstanceBuilder(const QString& type, const QString& itemName,
                                          Builder builder);
    void unRegisterComponentBuilder(const QString& type);

    void registerComponentDefinition(const QString& name, const Item& definition);
    void unRegisterComponentDefinition(const QString& name);
    Item getComponentDefinition(const QString& name) const;
    void clearComponentDefinition();

    /// An atlas or a skeleton factory goes to its registry; anything else is not kept.
    void registerAssets(const QString& name, const rt::Value& asset);
    void unRegisterAssets(const QString& name);
    void registerTextureAtlas(const QString& name, rt::TextureAtlas::Ptr atlas);
    void unRegisterTextureAtlas(const QString& name);
    void clearTextureAtlas();
    /// Null when there is none, with an error in the log for an unknown atlas.
    rt::Texture::Ptr getTextureFromAtlas(const QString& atlas, const QString& texture) const;
    void registerSkeletonFactory(const QString& name, rt::SkeletonFactory::Ptr factory);
    void unRegisterSkeletonFactory(const QString& name);
    void clearSkeletonFactory();
    rt::Armature::Ptr getArmatrueFromFactory(const QString& factory, const QString& armature) const;

    /// Forgets everything, the built-in types included.
    void clear();

protected:
    // What a kit with another vocabulary replaces.

    /// Knows no types; items of an unknown one become what that builder makes.
    explicit SUComponentFactory(Builder container) : _container(std::move(container)) {}
    virtual bool isAutoShown(const rt::XmlElement& item) const;
    /// The attributes that every item may have, once its parts are built.
    virtual void applyLayout(rt::DisplayObject& view, const rt::XmlElement& item) const;
    /// Code asked for a component that is not there.
    virtual void onUnknownComponent(const QString& name) const;

private:
    /// `around`: the components that the item lies in.
    Tree buildTree(const Item& item, const Builder& builder, QStringList around);
    /// The item with the definition that it refers to; null when that cannot be.
    Item resolve(const Item& item, QStringList& around) const;
    Builder builderFor(const rt::XmlElement& item) const;

    Builder _container;
    std::map<QString, Builder> _builders;
    std::map<QString, Item> _definitions;
    std::map<QString, rt::TextureAtlas::Ptr> _atlases;
    std::map<QString, rt::SkeletonFactory::Ptr> _skeletons;
};

}  // namespace shellui
