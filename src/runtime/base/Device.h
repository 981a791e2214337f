#pragma once

#include <QSize>
#include <QString>

namespace rt {

/// What the app knows of the machine that it runs on. On a desktop it describes itself as an
/// Android tablet, so that alerts, pausing in the background and version checks run there as on a
/// tablet. Tests set the fields to pose as another device.
struct Device {
    /// The runtime's own words for maker and system; "Android" in the first makes an Android
    /// device, a last word such as "iPad4,1" in the second an iOS device.
    QString manufacturer;
    QString os;
    QString cpuArchitecture;

    // System properties of an Android device.
    QString androidVersion;
    QString androidSdkVersion;
    QString productModel;
    QString productCpu;
    QString brand;

    QSize screenPixels;
    double dotsPerInch = 0;

    bool hasNetwork = true;
    bool isWifi = true;

    /// False when the system refuses the camera; a machine without one refuses nothing.
    bool allowsCamera = true;
    /// The same for the microphone.
    bool allowsMicrophone = true;

    /// Whether the system gives the picture of a texture back after it took the graphics context.
    bool restoresGpuContexts = true;
};

/// The description in use; writable, so that the window can set the screen and tests the rest.
Device& device();

/// The description of the machine that the process runs on.
Device describeThisMachine();

}  // namespace rt
