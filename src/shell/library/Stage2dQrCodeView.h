#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "shell/lists/WaitingTaps.h"

/// A QR code on a white card above the dimmed screen, for the native layer.
class Stage2dQrCodeView : public rt::Sprite {
public:
    /// A tap beside the card.
    static inline const QString EVENT_CLOSE_QRCODE = "EVENT_CLOSE_QRCODE";

    /// The card stays empty for a text that cannot be encoded.
    void initUI(const QString& code);
    void destroy();

private:
    void build();

    rt::Image::Ptr _code;
    WaitingTaps _taps;
};
