#pragma once

#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/WaitingTaps.h"

/// The pupil's own QR code in the colour of her character; a tap anywhere closes it. The payload
/// is [avatar type, text].
class UserQRCodeMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "user_qr_code_mdt";
    static inline const QString UI_CFG_URL = "ui_cfg/qrCode_cfg.xml";
    static inline const QString COMPONENT_NAME = "panel";
    static inline const QString DEFAULT_QRCODE = "welcome to Vantu";

    static constexpr quint32 COLOR_UMO = 0xFF9900;
    static constexpr quint32 COLOR_RIVI = 0xFD8282;
    static constexpr quint32 COLOR_POKU = 0xFF6699;
    static constexpr quint32 COLOR_SEDO = 0x6CC905;
    static constexpr quint32 COLOR_WANU = 0x00CCFF;
    static constexpr quint32 COLOR_FILL = 0xFDF2DD;

    static quint32 getColorByType(int avatarType);
    static int getBgMcFrameByType(int avatarType);

    UserQRCodeMdt();
    void onRegister() override { showComponent(); }

    // The touch that brings the app back to the front must not close it.
    void onDeactive();
    void onActive();

protected:
    void parsePayload() override;
    void initViewComponent() override;
    void disposeViewsAndData() override;

private:
    void showCode();
    void showHead();
    void place();

    int _avatarType = 0;
    QString _text;
    rt::Texture::Ptr _code;
    WaitingTaps _taps;
    bool _takesTap = true;
    rt::Lifetime _wakingUp;
};
