/*
 * Turns the hardware identifiers of Apple devices into model names by looking them up in a fixed
 * table. Several identifiers can share one name: "iPad2,1" to "iPad2,4" are all "iPad 2".
 */
#include "clientlib/mobile/AppleDeviceModelMapping.h"

#include <QHash>

QString AppleDeviceModelMapping::getModelByIdentifier(const QString& identifier) {
    // Built at the first call and kept for later ones. Keys are compared with their case, so
    // "ipad4,1" is not found.
    static const QHash<QString, QString> models = {
        {"iPad1,1", "iPad 1G"},       {"iPad2,1", "iPad 2"},        {"iPad2,2", "iPad 2"},
        {"iPad2,3", "iPad 2"},        {"iPad2,4", "iPad 2"},        {"iPad2,5", "iPad mini 1G"},
        {"iPad2,6", "iPad mini 1G"},  {"iPad2,7", "iPad mini 1G"},  {"iPad3,1", "iPad 3"},
        {"iPad3,2", "iPad 3"},        {"iPad3,3", "iPad 3"},        {"iPad3,4", "iPad 4"},
        {"iPad3,5", "iPad 4"},        {"iPad3,6", "iPad 4"},        {"iPad4,1", "iPad Air"},
        {"iPad4,2", "iPad Air"},      {"iPad4,3", "iPad Air"},      {"iPad4,4", "iPad mini 2G"},
        {"iPad4,5", "iPad mini 2G"},  {"iPad4,6", "iPad mini 2G"},  {"iPad4,7", "iPad mini 3"},
        {"iPad4,8", "iPad mini 3"},   {"iPad4,9", "iPad mini 3"},   {"iPad5,3", "iPad Air 2"},
        {"iPad5,4", "iPad Air 2"},    {"iPhone1,1", "iPhone 2G"},   {"iPhone1,2", "iPhone 3G"},
        {"iPhone2,1", "iPhone 3GS"},  {"iPhone3,1", "iPhone 4"},    {"iPhone3,2", "iPhone 4"},
        {"iPhone3,3", "iPhone 4"},    {"iPhone4,1", "iPhone 4S"},   {"iPhone5,1", "iPhone 5"},
        {"iPhone5,2", "iPhone 5"},    {"iPhone5,3", "iPhone 5C"},   {"iPhone5,4", "iPhone 5C"},
        {"iPhone6,1", "iPhone 5S"},   {"iPhone6,2", "iPhone 5S"},   {"iPod1,1", "iPod touch 1G"},
        {"iPod2,1", "iPod touch 2G"}, {"iPod3,1", "iPod touch 3G"}, {"iPod4,1", "iPod touch 4G"},
        {"iPod5,1", "iPod touch 5G"},
    };
    // A device missing from the table, such as "iPad6,3", still counts as iOS in EnvUtil::isIOS(),
    // which looks only at the family name; just its model is then "invalid model".
    return models.value(identifier, "invalid model");
}
