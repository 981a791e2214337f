#pragma once

#include "clientlib/qrcode/BarcodeScanner.h"
#include "runtime/app/PhotoPicker.h"
#include "runtime/media/Camera.h"
#include "shell/constant/ScreenName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/scan/ScanOverlay.h"

/// The page that reads a QR code through the camera or from a photo of the album, hands its text
/// to CheckQrCodeOperateCmd and leaves.
class QRCodeScanMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::QR_CODE_SCAN;
    static constexpr qint64 TIMER_INTERVAL = 1500;  // ms
    static inline const QString LOG_INFO_TYPE_QRCODE_SCAN = "qrcode_scan";
    static inline const QString ERROR_MSG_CAMERA_PERMISSION =
        "此应用没有权限访问您的相机。您可以在“隐私设置”中启用访问";
    static inline const QString ERROR_MSG_CAMERA = "无法获取摄像头。";
    static inline const QString IMAGE_PICKER_SCAN_FAIL_MSG = "解析图片失败！";

    QRCodeScanMdt();
    void onRegister() override { showComponent(); }

protected:
    void loadUi() override;
    void disposeViewsAndData() override;
    QString pageName() const override { return UMConst::PAGE_SCAN_QR_CODE; }

private:
    void controlsLoaded(const ControlsMovie::Ptr& controls);
    void showOverlay(const ControlsMovie::Ptr& controls);
    void startCamera();

    void setScanning(bool isScanning);
    void updateCapture();
    void capture();
    void openAlbum();
    void picked(const rt::PhotoPicker::Pick& pick);
    /// Leaves when the picture holds a code. The road begins the types of its log records.
    bool read(const QImage& picture, const QString& road);
    void log(const QString& type, const QString& data);

    std::optional<ScanOverlay> _overlay;
    rt::Camera::Ptr _camera;
    BarcodeScanner _scanner;
    bool _isScanning = false;  // not while she is in the album
    rt::Lifetime _capturing;
};
