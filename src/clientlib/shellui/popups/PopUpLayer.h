#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Tween.h"

#include <memory>
#include <vector>

namespace shellui {

/// Stacks windows in a container by a sort key, the later one above its equals, and keeps one mask
/// right below the topmost modal window. It owns no window and disposes none.
class PopUpLayer {
public:
    struct Window {
        rt::DisplayObject::Ptr view;
        bool isModal = true;
        int sortKey = 0;
        quint32 maskColor = 0;
        double maskAlpha = 0.4;
        /// How it opens; cut short when the window is removed meanwhile.
        std::shared_ptr<rt::Tween> opening;
    };

    /// The size is that of the mask.
    PopUpLayer(rt::Sprite::Ptr container, double width, double height);
    ~PopUpLayer() { clear(); }
    PopUpLayer(const PopUpLayer&) = delete;

    const rt::Sprite::Ptr& container() const { return _container; }
    bool contains(const rt::DisplayObject& view) const { return view.parent() == _container.get(); }
    void add(const Window& window);
    void remove(const rt::DisplayObject::Ptr& view);
    void clear();

private:
    const Window* find(const rt::DisplayObject* view) const;
    void placeMask();

    rt::Sprite::Ptr _container;
    std::shared_ptr<rt::Quad> _mask;
    std::vector<Window> _windows;
};

}  // namespace shellui
