/*
 * Makes, checks and converts 16-byte identifiers between raw bytes and one text form, upper-case
 * without braces. Both directions go through QUuid, and textOf() fixes the spelling, so the
 * identifiers built here also pass isUID(), which toByteArray() asks first.
 */
#include "objutil/UIDUtil.h"

#include "runtime/base/Clock.h"

#include <QRandomGenerator>
#include <QUuid>
#include <QtEndian>

namespace objutil {
namespace {

constexpr int BYTES = 16;
constexpr int TIME_OFFSET = 10;

QString textOf(const QUuid& id) {
    return id.toString(QUuid::WithoutBraces).toUpper();
}

}  // namespace

QString UIDUtil::createUID() {
    QByteArray bytes(BYTES, 0);
    for (char& byte : bytes)
        byte = char(QRandomGenerator::global()->bounded(256));
    // Overwrites bytes 10 to 13 with the low 32 bits of the time, high byte first: they print as
    // the first eight digits of the last group.
    qToBigEndian(quint32(rt::clock().wallTime()), bytes.data() + TIME_OFFSET);
    return textOf(QUuid::fromRfc4122(bytes));
}

bool UIDUtil::isUID(const QString& text) {
    // Lower case, braces or text that does not parse come back changed from the round trip, and so
    // fail.
    return textOf(QUuid::fromString(text)) == text;
}

QString UIDUtil::fromByteArray(QIODevice& bytes) {
    if (bytes.bytesAvailable() < BYTES) return {};
    return textOf(QUuid::fromRfc4122(bytes.read(BYTES)));
}

QByteArray UIDUtil::toByteArray(const QString& text) {
    return isUID(text) ? QUuid::fromString(text).toRfc4122() : QByteArray();
}

QString UIDUtil::getUID(const rt::Value& item) {
    if (item.isNone()) return {};
    if (const auto carrier = item.as<IUID>()) {
        if (carrier->uid.isEmpty()) carrier->uid = createUID();
        return carrier->uid;
    }
    if (item.isText()) return item.text();
    if (!item.has("uid")) return createUID();
    return item["uid"].isNone() ? QString() : item["uid"].toText();
}

}  // namespace objutil
