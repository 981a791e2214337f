/*
 * Answers questions about the machine from the texts in rt::device(). Android is recognised by the
 * manufacturer, iOS by the identifier at the end of the system's name, and the other methods
 * choose their source by these two tests, Android first. Version texts are turned into single
 * numbers that can be compared.
 */
#include "clientlib/mobile/EnvUtil.h"

#include "clientlib/mobile/AppleDeviceModelMapping.h"
#include "runtime/base/Device.h"
#include "runtime/base/Logger.h"

#include <QRegularExpression>
#include <QStringList>

#include <limits>

namespace {

/// On an iOS device the system's name ends with the device's identifier, as "iPad4,1".
QString deviceIdentifier() {
    // A name without spaces comes back whole.
    return rt::device().os.section(' ', -1);
}

}  // namespace

bool EnvUtil::isAndroid() {
    return rt::device().manufacturer.contains("android", Qt::CaseInsensitive);
}

bool EnvUtil::isIOS() {
    const QString identifier = deviceIdentifier();
    // Sorts out ordinary system names: the last word of "Windows 7" has no comma. Of "iPad4,1" the
    // part before the comma, "iPad4", must then name a family.
    if (!identifier.contains(',')) return false;
    static const QRegularExpression family("ipad|iphone|ipod",
                                           QRegularExpression::CaseInsensitiveOption);
    return identifier.section(',', 0, 0).contains(family);
}

QString EnvUtil::platform() {
    if (isAndroid()) return "Android";
    return isIOS() ? "iOS" : "Simulator";
}

QString EnvUtil::osFullName() {
    const rt::Device& device = rt::device();
    if (isAndroid()) return "Android " + device.androidVersion;
    // Drops the identifier at the end: "iPhone OS 7.1 iPad4,1" becomes "iPhone OS 7.1".
    return isIOS() ? device.os.section(' ', 0, -2) : device.os;
}

QString EnvUtil::deviceModel() {
    if (isAndroid()) return rt::device().productModel;
    return isIOS() ? AppleDeviceModelMapping::getModelByIdentifier(deviceIdentifier())
                   : rt::device().os;
}

QString EnvUtil::cpuArch() {
    return isAndroid() ? rt::device().productCpu : rt::device().cpuArchitecture;
}

bool EnvUtil::isCpuX86Arch() {
    return cpuArch().contains("x86");
}

QString EnvUtil::manufacturer() {
    if (isAndroid()) return rt::device().brand;
    if (isIOS()) return "Apple";
    const QString& os = rt::device().os;
    if (os.contains("Windows")) return "Microsoft";
    return os.contains("Mac") ? "Apple" : os;
}

QString EnvUtil::osVersionString() {
    // The SDK level, a plain number such as "19", and not the version that osFullName() shows.
    if (isAndroid()) return rt::device().androidSdkVersion;
    if (!isIOS()) return {};
    static const QRegularExpression dottedNumber("\\d+(\\.\\d+)+");
    // Takes the first word with a dotted number. The identifier has a comma instead of a dot and
    // does not match; with no match value(0) gives a null string.
    return rt::device().os.split(' ').filter(dottedNumber).value(0);
}

unsigned EnvUtil::osVersionNumber() {
    return unsigned(getVersionNum(osVersionString()));
}

int EnvUtil::getVersionNum(const QString& version) {
    static const rt::Logger log("EnvUtil");
    static const QRegularExpression leadingDigits("^\\d+");
    if (version.isNull()) return 0;

    qint64 sum = 0;
    qint64 weight = 1;
    const QStringList parts = version.split('.');
    for (qsizetype i = parts.size() - 1; i >= 0 && i >= parts.size() - 3; --i) {
        const QString digits = leadingDigits.match(parts[i]).captured();
        bool isNumber = false;
        // Worked out in 64 bits, so that the check below sees a sum too large for int before it is
        // cut. The largest that passes is "2147.483.647".
        const qint64 part = digits.toInt(&isNumber) * weight;
        const bool isTooLarge = part + sum > std::numeric_limits<int>::max();
        if (!digits.isEmpty() && (!isNumber || isTooLarge)) {
            log.debug("getVersionNum error {0}", {version});
            break;
        }
        // What is no number wipes the parts behind it.
        sum = digits.isEmpty() ? 0 : sum + part;
        // Grows after a wiped part too, so the parts in front keep their place: "2.x.15" gives
        // 2000000.
        weight *= 1000;
    }
    return int(sum);
}
