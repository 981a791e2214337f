#pragma once

#include "clientlib/shellui/SUObject.h"
#include "runtime/base/Xml.h"
#include "runtime/display/Sprite.h"

#include <QString>

#include <memory>

namespace shellui {

class SUComponentFactory;

/// Views that can be left out of the measured size of the container that they are in.
struct ILayoutItem {
    virtual ~ILayoutItem() = default;
    bool includeInLayout = true;
};

/// A view whose parts are found by their names in the layout.
class ISUContainer {
public:
    virtual ~ISUContainer() = default;

    /// The part of that name directly inside this view, shown or hidden; null when there is none.
    virtual rt::DisplayObject::Ptr getItem(const QString& name) const;
    template <class T>
    std::shared_ptr<T> getItem(const QString& name) const {
        return std::dynamic_pointer_cast<T>(getItem(name));
    }
    /// "null" before the view was built from a layout.
    virtual QString getUIName() const;
    /// All parts are built and placed: the moment to find them and set them up. The view is not in
    /// its parent yet.
    virtual void onCreateComplete() {}

    const SUObject::Ptr& vo() const { return _vo; }
    virtual void setVo(const SUObject::Ptr& vo) { _vo = vo; }

protected:
    /// Disposes every view of the layout tree below this one, shown or hidden.
    void destroyParts();

private:
    SUObject::Ptr _vo;
};

/// The container that screens and exercise views derive from:
///
///     class LoginView : public shellui::SUContainer {
///         void onCreateComplete() override { _ok = getItem<rt::Button>("btnOk"); }
///     };
class SUContainer : public rt::Sprite, public ISUContainer, public ILayoutItem {
public:
    using Ptr = std::shared_ptr<SUContainer>;

    static Ptr build(const rt::XmlElement::Ptr& item, SUComponentFactory& factory);

    /// A text that the layout gives to the code of this view; null without one.
    QString getPayload(const QString& name) const;
    /// The same for places, written as "x_y,x_y".
    QList<QPointF> getPayloadPoints(const QString& name) const;

    /// Disposes every view of the layout tree below it, shown or hidden.
    void dispose() override;

protected:
    /// A single child counts always; of several, those left out of the layout do not.
    bool isMeasured(const rt::DisplayObject& child) const override;
};

}  // namespace shellui
