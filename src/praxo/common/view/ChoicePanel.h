#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/subapp/IPlatformProxy.h"
#include "runtime/text/TextField.h"

namespace praxo {

/// A pop-up that ends with one choice of the pupil. It does not remove itself.
class ChoicePanel : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<ChoicePanel>;
    using Callback = std::function<void(const QString& choice)>;

    /// Those of its background.
    double width() const override { return background()->width(); }
    double height() const override { return background()->height(); }
    /// The callback runs only for the first choice.
    void close(const QString& choice);
    void dispose() override;

    Callback callback;
    /// Plays the click, and asks the parents.
    std::shared_ptr<IPlatformProxy> platform;

protected:
    /// Parts that the skin lacks are passed over.
    void closeOn(const QString& button, const QString& choice);
    void setShown(std::initializer_list<const char*> parts, bool isShown);
    void setText(const QString& part, const QString& text);

private:
    rt::DisplayObject::Ptr background() const;
};

}  // namespace praxo
