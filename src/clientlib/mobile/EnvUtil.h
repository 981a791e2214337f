#pragma once

#include <QString>

/// Which machine the app runs on, as rt::device() describes it. A machine that is neither an
/// Android nor an iOS device is called the simulator.
class EnvUtil {
public:
    static bool isAndroid();
    static bool isIOS();
    static bool isSimulator() { return !isDevice(); }
    static bool isDevice() { return isAndroid() || isIOS(); }
    /// "Android", "iOS" or "Simulator".
    static QString platform();

    static QString osFullName();
    static QString deviceModel();
    static QString cpuArch();
    static bool isCpuX86Arch();
    static QString manufacturer();
    /// Null when the system tells none.
    static QString osVersionString();
    static unsigned osVersionNumber();

    /// Whether the app may look for new versions of itself.
    static bool allowVersionCheck() { return !isIOS(); }
    /// "2.3.15" as 2003015: the last part counts once, the one before it 1000 times, the one before
    /// that 1000000 times.
    static int getVersionNum(const QString& version);
};
