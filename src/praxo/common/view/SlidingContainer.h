#pragma once

#include "clientlib/shellui/SUContainer.h"

namespace praxo {

/// A part of a skin whose content slides from one exercise to the next, wherever the layout puts
/// the part itself. A controller names layer() among its slidingViews().
class SlidingContainer : public shellui::SUContainer {
public:
    static constexpr double TweenTime = 0.5;  // seconds
    static constexpr double TweenOffset = 1024;

    /// Puts the layer on top of the parts; a subclass calls this first.
    void onCreateComplete() override { addChild(_layer); }
    const rt::Sprite::Ptr& layer() const { return _layer; }

private:
    rt::Sprite::Ptr _layer = std::make_shared<rt::Sprite>();
};

}  // namespace praxo
