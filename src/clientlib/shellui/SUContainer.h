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
    virtual rt::DisplayObject::Ptr getItem(const QString& name) const = 0;
    template <class T>
    std::shared_ptr<T> getItem(const QString& name) const {
        return std::dynamic_pointer_cast<T>(getItem(name));
    }
    /// "null" before the view was built from a layout.
    virtual QString getUIName() const = 0;
    /// All parts are built and placed: the moment to find them and set them up. The view is not in its
    /// parent yet.
    virtual void onCreateComplete() {}
    virtual void setVo(const SUObject::Ptr& vo) = 0;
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

    using ISUContainer::getItem;
    rt::DisplayObject::Ptr getItem(const QString& name) const override;
    QString getUIName() const override;
    /// A text that the layout gives to the code of this view; null without one.
    QString getPayload(const QString& name) const;

    const SUObject::Ptr& vo() const { return _vo; }
    void setVo(const SUObject::Ptr& vo) override { _vo = vo; }

    /// One child counts always; of several, those left out of the layout do not.
    QRectF transformedBounds(const rt::Matrix& matrix) const override;
    /// Disposes every view of the layout tree below it, shown or hidden.
    void dispose() override;

private:
    SUObject::Ptr _vo;
};

}  // namespace shellui
