#pragma once

#include "runtime/display/Image.h"

/// The launch picture. It covers the whole screen and is cut where the shapes differ.
class LogoPage : public rt::Image {
public:
    explicit LogoPage(QSize screen);

    /// Gives up the pixels too.
    void dispose() override;
};
