#pragma once

#include "clientlib/shellui/SUComponentFactory.h"

#include <optional>

namespace plumo {

class SUComponentFactory;

using ISUDisplayObject = rt::DisplayObject;
using shellui::ILayoutItem;
using shellui::ISUContainer;
using shellui::SUObject;

/// What a builder is given.
using Factory = shellui::SUComponentFactory;
using Item = Factory::Item;
using Builder = Factory::Builder;

/// The container that the views of scenes derive from. Its width and height are only noted: setting
/// them scales nothing and leaves the bounds as they are.
class SUContainer : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<SUContainer>;

    static Ptr build(const Item& item, Factory& factory);
    /// The one that built it as a plain container, while both last; else null.
    SUComponentFactory* factory() const;

    double width() const override;
    double height() const override;
    /// What is no number returns to the size of the content.
    void setWidth(double width) override;
    void setHeight(double height) override;

private:
    SUComponentFactory* _factory = nullptr;
    rt::Lifetime::Token _factoryLife;
    std::optional<double> _width, _height;
};

}  // namespace plumo
