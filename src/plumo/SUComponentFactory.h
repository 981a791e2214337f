#pragma once

#include "plumo/SUContainer.h"

namespace plumo {

/// Builds the views of theme layouts: the shell's factory with the vocabulary of the scenes
/// (docs/layouts.md). A component that it does not know gives null without a word, since the shared
/// theme is asked next.
class SUComponentFactory : public shellui::SUComponentFactory {
public:
    SUComponentFactory();

    const rt::Lifetime& life() const { return _life; }

protected:
    bool isAutoShown(const rt::XmlElement& item) const override;
    void applyLayout(rt::DisplayObject& view, const rt::XmlElement& item) const override;
    void onUnknownComponent(const QString&) const override {}

private:
    rt::Lifetime _life;
};

/// A builder of views that are made without arguments and then given their properties:
///
///     ObjectFactory<OptionView>([](OptionView& view) { view.isSmall = true; })
template <class View>
Builder ObjectFactory(std::function<void(View&)> setProperties = {}) {
    return [setProperties = std::move(setProperties)](const Item&, Factory&) {
        const auto view = std::make_shared<View>();
        if (setProperties) setProperties(*view);
        return view;
    };
}

}  // namespace plumo
