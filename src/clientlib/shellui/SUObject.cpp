/*
 * Keeps a tree of layout nodes in step with the display list. A parent holds its child nodes and
 * their views, while a child points back with a raw pointer that is cleared whenever the two part.
 * destroy() works from the leaves up.
 */
#include "clientlib/shellui/SUObject.h"

#include "runtime/base/Logger.h"
#include "runtime/display/Sprite.h"

#include <algorithm>

namespace shellui {

SUObject::~SUObject() {
    // Children that are held elsewhere outlive this node, so they must not keep pointing to it.
    for (const Child& child : _children)
        child.node->_parent = nullptr;
}

void SUObject::addSubSUObject(const Ptr& child) {
    // Held here because the entry that forget() drops may be the last owner of the view.
    const rt::DisplayObject::Ptr childView = child->view();
    if (child->_parent) child->_parent->forget(*child);
    child->_parent = this;
    _children.push_back({child, childView});
    _byName[child->name] = child;
    if (!child->autoShow || !childView) return;

    if (auto* container = dynamic_cast<rt::Sprite*>(view().get())) {
        container->addChild(childView);
    } else {
        static const rt::Logger log("SUObject");
        log.warn("{0} is no container and cannot show {1}", {name, child->name});
    }
}

SUObject::Ptr SUObject::getSubSUObejct(const QString& name) const {
    const auto found = _byName.find(name);
    return found == _byName.end() ? nullptr : found->second;
}

bool SUObject::removeSubSUObject(const QString& name) {
    return removeSubSUObject(getSubSUObejct(name));
}

bool SUObject::removeSubSUObject(const Ptr& child) {
    if (!child || child->_parent != this) return false;
    child->destroy();
    return true;
}

void SUObject::addPayload(const QString& name, const QString& dataStr) {
    _payload[name] = dataStr;
}

QString SUObject::getPayload(const QString& name) const {
    const auto found = _payload.find(name);
    return found == _payload.end() ? QString() : found->second;
}

void SUObject::forget(const SUObject& child) {
    // Compares nodes, not names, so a later child that took over the name stays findable.
    std::erase_if(_byName, [&](const auto& entry) { return entry.second.get() == &child; });
    std::erase_if(_children, [&](const Child& entry) { return entry.node.get() == &child; });
}

void SUObject::destroy() {
    // The parent's entry may be all that holds the two.
    const auto self = weak_from_this().lock();
    // Fetched before the link is reset, to remove the view after its children.
    const rt::DisplayObject::Ptr ownView = view();
    _view.reset();
    if (_parent) std::exchange(_parent, nullptr)->forget(*this);
    // Each child takes itself out of _children through forget(), which is what ends this loop.
    while (!_children.empty())
        _children.back().node->destroy();
    _payload.clear();
    if (ownView) ownView->removeFromParent(true);
}

}  // namespace shellui
