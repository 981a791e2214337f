#pragma once

#include "runtime/display/Screen.h"

#include <QString>

#include <memory>

namespace rt {

/// The window that shows the screen and brings it touches, keys and text. A mouse is one finger.
class Window {
public:
    /// With a size the window keeps it; without one it is as large as the desktop's screen.
    Window(Screen& screen, const QString& title);
    ~Window();

    /// Throws Error when there is no OpenGL.
    void show();

private:
    class Surface;
    std::unique_ptr<Surface> _surface;
};

}  // namespace rt
