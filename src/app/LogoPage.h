#pragma once

#include "runtime/display/Image.h"

/// The launch picture. It covers the whole screen and is cut where the shapes differ.
class LogoPage : public rt::Image {
public:
    using Ptr = std::shared_ptr<LogoPage>;

    /// Null, with an error in the log, when the picture cannot be read.
    static Ptr load(QSize screen);
    LogoPage(const rt::Texture::Ptr& picture, QSize screen);

    /// Gives up the pixels too.
    void dispose() override;
};
