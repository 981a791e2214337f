#pragma once

#include "runtime/display/Screen.h"

#include <QString>

#include <memory>

namespace rt {

/// The window that shows the screen and brings it touches, keys and text. A mouse is one finger;
/// the Escape key is the back key. It tells application() when it comes to the front and leaves it.
///
/// The screen is always wider than it is high, as pages are: on a tablet that is held upright the
/// window turns the picture.
class Window {
public:
    /// The window is as large as the screen. One that has no size yet gets that of the whole
    /// desktop.
    Window(Screen& screen, const QString& title);
    ~Window();

    /// Throws Error when there is no OpenGL.
    void show();

private:
    class Surface;
    std::unique_ptr<Surface> _surface;
};

}  // namespace rt
