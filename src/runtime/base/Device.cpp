#include "runtime/base/Device.h"

#include <QDir>
#include <QFileInfo>
#include <QSysInfo>

#include <algorithm>

namespace rt {

namespace {

bool mayUseCameras() {
    const QFileInfoList cameras = QDir("/dev").entryInfoList({"video*"}, QDir::System);
    return cameras.isEmpty() || std::ranges::any_of(cameras, &QFileInfo::isReadable);
}

}  // namespace

Device describeThisMachine() {
    Device machine;
    machine.manufacturer = "Android Linux";
    machine.os = QSysInfo::prettyProductName();
    // The app is built for tablets; a desktop's own processor name would raise its warning about
    // unsuitable builds at every start.
    machine.cpuArchitecture = "ARM";
    machine.androidVersion = "4.4.2";
    machine.androidSdkVersion = "19";
    machine.productModel = "Kidora Desktop Tablet";
    machine.productCpu = "armeabi-v7a";
    machine.brand = "Kidora";
    machine.screenPixels = {1024, 768};
    machine.dotsPerInch = 132;
    machine.allowsCamera = mayUseCameras();
    return machine;
}

Device& device() {
    static Device instance = describeThisMachine();
    return instance;
}

}  // namespace rt
