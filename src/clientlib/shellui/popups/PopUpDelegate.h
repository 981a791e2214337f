#pragma once

#include "clientlib/shellui/popups/PopUpLayer.h"

#include <optional>

namespace shellui {

/// Shows windows above all else in a layer, centred and growing from a point if wanted. Whoever
/// removes a window disposes it.
class PopUpDelegate {
public:
    static constexpr int PRIORITY_LOW = 0xFFFFF;
    static constexpr int PRIORITY_NORMAL = 0xFFFFFF;
    static constexpr int PRIORITY_HIGH = 0xFFF0000;
    static constexpr int PRIORITY_EXTRA_HIGH = 0xFFFF000;

    PopUpDelegate(const rt::Sprite::Ptr& popUpLayer, double screenWidth, double screenHeight);

    /// A window that is shown already stays as it is.
    void addPopUp(const rt::DisplayObject::Ptr& window, bool modal = true,
                  int sortKey = PRIORITY_NORMAL, bool isCenter = true, quint32 modalColor = 0,
                  double modalAlpha = 0.4, bool needTween = true);
    void removePopUp(const rt::DisplayObject::Ptr& window);
    void removeAllPopView();
    /// The last call: takes all windows off.
    void destroy() { _layer.reset(); }

    rt::Sprite::Ptr popUpLayer() const { return _layer ? _layer->container() : nullptr; }
    int screen_w() const { return _width; }
    int screen_h() const { return _height; }

private:
    int _width;
    int _height;
    std::optional<PopUpLayer> _layer;
};

}  // namespace shellui
