#pragma once

#include "runtime/display/DisplayObject.h"

#include <QString>

#include <map>
#include <memory>
#include <vector>

namespace shellui {

/// A node of a built layout: what code finds views by. It holds its children with their views,
/// shown or hidden, but not its own view: that one belongs to the parent's node, or to whoever
/// asked for the tree.
class SUObject : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<SUObject>;

    ~SUObject() override;

    QString name;
    /// Whether the view is added to the parent's view.
    bool autoShow = true;

    rt::DisplayObject::Ptr view() const { return _view.lock(); }
    void setView(const rt::DisplayObject::Ptr& view) { _view = view; }
    SUObject* parent() const { return _parent; }

    /// A later child of the same name is the one that is found. With autoShow its view is put on
    /// top of this node's view.
    void addSubSUObject(const Ptr& child);
    Ptr getSubSUObejct(const QString& name) const;
    /// Destroys the child; false when there is none.
    bool removeSubSUObject(const QString& name);
    bool removeSubSUObject(const Ptr& child);

    void addPayload(const QString& name, const QString& dataStr);
    /// Null without such a payload.
    QString getPayload(const QString& name) const;

    /// Disposes every view of the tree, children before parents, and takes them off the display
    /// list.
    void destroy();
    void dispose() override { destroy(); }

private:
    struct Child {
        Ptr node;
        rt::DisplayObject::Ptr view;
    };
    void forget(const SUObject& child);

    std::weak_ptr<rt::DisplayObject> _view;
    SUObject* _parent = nullptr;
    std::vector<Child> _children;
    std::map<QString, Ptr> _byName;
    std::map<QString, QString> _payload;
};

}  // namespace shellui
