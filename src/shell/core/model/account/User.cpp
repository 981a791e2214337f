/*
 * Derives what is shown of an account, with substitutes for guests, packs the last course video
 * into one text, and copies the server's share of the data from one account to another.
 */
#include "shell/core/model/account/User.h"

#include "runtime/base/Clock.h"
#include "shell/utils/UserPNGUtil.h"

const std::map<QString, QString>& User::ALIAS_MAP() {
    static const std::map<QString, QString> keys = {
        {"gold", "gold"},     {"experience", "experience"}, {"level", "level"},
        {"state", "state"},   {"avatarName", "name"},       {"passportId", "passport_id"},
        {"type", "type"},     {"mainColor", "main_color"},  {"bodyColor", "body_color"},
        {"qrCode", "qrcode"},
    };
    return keys;
}

QString User::getAvatarName() const {
    return isGuest() ? GUEST_NAME + passportId : avatarName;
}

int User::getAvatarType() const {
    return isGuest() ? GUEST_TYPE : type;
}

QString User::getBodyPng() const {
    return UserPNGUtil::avatarHeadPng(type, mainColor, bodyColor);
}

QStringList User::getLastMvInfo() const {
    // "12_ab" comes back as "12" and "ab"; with no video noted the list is empty rather than
    // holding one empty piece.
    return mvKey.isEmpty() ? QStringList() : mvKey.split('_');
}

void User::setLastMvInfo(const QString& courseId, const QString& videoKey) {
    mvKey = courseId + '_' + videoKey;
}

// Copies the same ten properties that ALIAS_MAP names. The id, the password, the login state and
// the tablet's settings stay as they are.
void User::sync(const User& other) {
    gold = other.gold;
    experience = other.experience;
    level = other.level;
    avatarName = other.avatarName;
    passportId = other.passportId;
    type = other.type;
    mainColor = other.mainColor;
    bodyColor = other.bodyColor;
    state = other.state;
    qrCode = other.qrCode;
}

void User::setUsedTime() {
    usedAt = rt::clock().now();
}
