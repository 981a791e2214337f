/*
 * Independent helpers that share no state. The two query methods are not exact opposites:
 * appendURLQuery() refuses an empty value, while queryStrToObject() takes one, and neither encodes
 * or decodes anything. getProperties() and setProperties() do pair up, so a layout can be saved
 * with the one and put back with the other.
 */
#include "shell/utils/DataUtil.h"

#include "clientlib/utils/StringUtils.h"
#include "runtime/base/Error.h"

#include <QRandomGenerator>
#include <QRegularExpression>
#include <QSet>
#include <QUrl>

using rt::Value;

bool DataUtil::checkAnyOneExistInArray(const Value& sources, const Value& targets) {
    // Comparing by text is what makes 1 equal "1"; the set saves running through the targets for
    // each source.
    QSet<QString> known;
    for (const Value& target : targets.items())
        known += target.toText();
    return std::ranges::any_of(
        sources.items(), [&](const Value& source) { return known.contains(source.toText()); });
}

QString DataUtil::parseServerTimeStrForDate(const QString& serverTimeStr) {
    if (serverTimeStr.isEmpty()) return {};
    // Matches whole words from 1000 to 2999, so a day like "06" or a time like "08:49:37" stays in
    // place.
    static const QRegularExpression year("^[12][0-9]{3}$");
    QStringList words = serverTimeStr.split(' ');
    const QStringList years = words.filter(year);
    words.removeIf([](const QString& word) { return year.match(word).hasMatch(); });
    words.replaceInStrings(QRegularExpression("^GMT$"), "GMT+0000");
    // If several words look like a year, all were removed above and the first comes back. Without
    // one the order stays as it was.
    if (!years.isEmpty()) words += years.first();
    return words.join(' ');
}

QString DataUtil::appendURLQuery(const QString& url, const Value& queryMap) {
    QString whole = url;
    // Picks what precedes the first pair: a=2 turns "p" into "p?a=2", "p?" into "p?a=2" and
    // "p?x=1" into "p?x=1&a=2".
    QString link = !url.contains('?') ? "?" : url.endsWith('?') ? "" : "&";
    for (const auto& [name, value] : queryMap.members()) {
        const QString text = value.toText();
        if (name.isEmpty() || text.isEmpty())
            throw rt::ArgumentError("key or value in queryMap is not String type on request " +
                                    whole);
        // The exchange hands out the first separator once and "&" from then on.
        whole += std::exchange(link, "&") + name + '=' + text;
    }
    return whole;
}

Value DataUtil::queryStrToObject(const QString& queryStr, const Value& queryMap) {
    Value map = queryMap.isObject() ? queryMap : Value::object();
    for (const QString& pair : queryStr.split('&')) {
        // Splits at the first "=", so "a=b=c" gives a the value "b=c". A piece without "=" is
        // skipped.
        const qsizetype middle = pair.indexOf('=');
        if (middle >= 0) map.set(pair.left(middle), pair.mid(middle + 1));
    }
    return map;
}

QString DataUtil::encodeURI(const QString& text) {
    // "%" is not among the exceptions, so text that is encoded already gets encoded again: "%20"
    // becomes "%2520".
    return QUrl::toPercentEncoding(text, ";,/?:@&=+$!*'()#");
}

QString DataUtil::generateRandomString(int strlen) {
    static const QString characters =
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    QString text;
    for (int i = 0; i < strlen; ++i)
        text += characters[QRandomGenerator::global()->bounded(int(characters.size()))];
    return text;
}

Value DataUtil::getProperties(const std::shared_ptr<rt::SharedObject>& target,
                              const QStringList& properties) {
    // No object gives an empty Value, whereas an object without the asked names gives an object
    // without members.
    if (!target) return {};
    Value values = Value::object();
    for (const QString& name : properties)
        if (const rt::NumberProperty property = target->numberProperty(name))
            values.set(name, property.get());
    return values;
}

void DataUtil::setProperties(const std::shared_ptr<rt::SharedObject>& target,
                             const Value& propertiesData) {
    if (!target) return;
    for (const auto& [name, value] : propertiesData.members())
        if (const rt::NumberProperty property = target->numberProperty(name))
            property.set(value.toNumber());
}

void DataUtil::limitTextFieldWidth(rt::TextField& tf, double w, int step) {
    // Empty text counts as fitting, which ends the loop even when w is 0 or less.
    const auto fits = [&] { return tf.text().isEmpty() || tf.textBounds().width() <= w; };
    if (fits()) return;
    while (!fits())
        tf.setText(StringUtils::chopped(tf.text(), std::max(step, 1)));
    tf.setText(tf.text() + "...");
}
