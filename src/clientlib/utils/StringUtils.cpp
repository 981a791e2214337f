/*
 * Trims, pads, checks, measures and formats texts, and reads dates out of them. The functions keep
 * no state between calls apart from the compiled patterns. Measuring goes through an iconv
 * converter that lives for one call, and the tree for the log is drawn by recursion.
 */
#include "clientlib/utils/StringUtils.h"

#include "runtime/base/Clock.h"
#include "runtime/base/LeadingNumber.h"

#include <QRegularExpression>

#include <iconv.h>

namespace {

bool matches(const QString& text, const QRegularExpression& pattern) {
    return pattern.match(text).hasMatch();
}

class Gb2312Encoder {
public:
    Gb2312Encoder() : _converter(iconv_open("GB2312", "UTF-8")) {}
    ~Gb2312Encoder() { iconv_close(_converter); }

    /// 0 for a character that the code page does not have.
    size_t bytesOf(QStringView character) {
        QByteArray utf8 = character.toUtf8();
        char* in = utf8.data();
        auto inLeft = size_t(utf8.size());
        char buffer[8];
        char* out = buffer;
        size_t outLeft = sizeof(buffer);
        const size_t result = iconv(_converter, &in, &inLeft, &out, &outLeft);
        // A failed conversion can leave the converter in the middle of a sequence; the call with
        // null arguments resets it for the next character.
        if (result == size_t(-1)) iconv(_converter, nullptr, nullptr, nullptr, nullptr);
        // Room used up in the buffer, which is the number of bytes written; a failed character has
        // written none.
        return sizeof(buffer) - outLeft;
    }

private:
    iconv_t _converter;
};

}  // namespace

QString StringUtils::trimWhitespace(const QString& text) {
    return text.isNull() ? QString("") : text.trimmed();
}

QString StringUtils::trim(const QString& text) {
    return text.isNull() ? text : text.trimmed();
}

bool StringUtils::isEmpty(const QString& text) {
    return text.trimmed().isEmpty();
}

QString StringUtils::formatString(const QString& text, int length, int startIndex) {
    // For "abcdef" with length 4 and startIndex 1, the steps give "abcd", then "bcd", then "bcd "
    // with one blank.
    return text.left(length).mid(startIndex).leftJustified(length, ' ');
}

QString StringUtils::chopped(const QString& text, qsizetype count) {
    // The count is limited to the size, since QString::chopped() must not be asked for more than
    // there is.
    const QString rest = text.chopped(std::min(count, text.size()));
    const bool cutsPair = !rest.isEmpty() && rest.back().isHighSurrogate();
    return cutsPair ? rest.chopped(1) : rest;
}

std::optional<QDateTime> StringUtils::dateParse(const QString& text,
                                                const std::optional<QDateTime>& date) {
    if (isEmpty(text)) return std::nullopt;
    const auto field = [&](int at, int length) -> std::optional<int> {
        return rt::leadingInteger(text.mid(at, length));
    };
    const auto year = field(0, 4), month = field(5, 2), day = field(8, 2);
    const auto hour = field(11, 2), minute = field(14, 2), second = field(17, 2);
    // A text with only a date has no hour and ends here. The result then holds an invalid date, so
    // a caller has to test isValid() as well as the optional.
    if (!year || !month || !day || !hour || !minute || !second) return QDateTime();
    // The text has no milliseconds; they come from the given date, or else from the clock.
    const int ms = date.value_or(rt::clock().now()).time().msec();
    return QDateTime(QDate(*year, *month, *day), QTime(*hour, *minute, *second, ms));
}

QString StringUtils::formatDateCnStr(const std::optional<QDateTime>& date) {
    return date ? date->toString("yyyy年M月d日") : QString("");
}

QString StringUtils::formatDayCnStr(const std::optional<QDateTime>& date) {
    // Qt counts Monday as 1 and Sunday as 7; the remainder moves Sunday to 0, where DAYS begins.
    return date ? DAYS[date->date().dayOfWeek() % 7] : QString("");
}

bool StringUtils::isEmail(const QString& text) {
    // The possessive quantifiers before the @ give nothing back once matched, so a long name that
    // fails is not tried again in every split.
    static const QRegularExpression pattern(
        R"(\A[a-z0-9]++(?:[_.][a-z0-9]++)*+@[a-z0-9]+(?:[_.][a-z0-9]+)*\.[a-z]{2,3}\z)",
        QRegularExpression::CaseInsensitiveOption);
    return matches(text, pattern);
}

bool StringUtils::isMobile(const QString& text) {
    static const QRegularExpression pattern(
        R"(\A(13[0-9]|15[012356789]|18[02356789]|14[57])[0-9]{8}\z)");
    return matches(text, pattern);
}

bool StringUtils::isValidPhoneNumber(const QString& text) {
    // Unlike isMobile(), this accepts one 0 in front of the eleven digits.
    static const QRegularExpression pattern(
        R"(\A0?(13[0-9]|15[012356789]|18[0236789]|14[57])[0-9]{8}\z)");
    return matches(text, pattern);
}

int StringUtils::getStringLength(const QString& text) {
    // iconv knows the dot in names and the long dash only by their twins.
    QString counted = QString(text).replace(u'·', u'・').replace(u'—', u'―');
    // Line feeds go first, since in "\r\n" they stand behind the carriage return.
    while (counted.endsWith('\n'))
        counted.chop(1);
    while (counted.endsWith('\r'))
        counted.chop(1);

    Gb2312Encoder encoder;
    int bytes = 0;
    for (qsizetype i = 0; i < counted.size(); ++i) {
        // A surrogate pair has to reach iconv whole, because half of it is no valid character.
        const bool isPair = counted[i].isHighSurrogate() && i + 1 < counted.size();
        const QStringView character = QStringView(counted).mid(i, isPair ? 2 : 1);
        if (isPair) ++i;
        // What GB2312 lacks still counts as 1, so "中a" gives 3 and an emoji made of a surrogate
        // pair gives 1.
        bytes += int(std::max<size_t>(encoder.bytesOf(character), 1));
    }
    return bytes;
}

QString StringUtils::getUrlHost(const QString& url) {
    const qsizetype at = url.indexOf("://");
    return at < 0 ? QString() : url.mid(at + 3);
}

QString StringUtils::getArrayStr(const rt::Value& array, const QString& parentStr) {
    QString tree;
    const int count = array.size();
    for (int i = 0; i < count; ++i) {
        const rt::Value item = array.at(i);
        const bool isLast = i == count - 1;
        // A nested list has no line of its own; its items hang under the text before it. The bar
        // is drawn on only while more items follow at this level.
        if (item.isList()) {
            tree += getArrayStr(item, parentStr + (isLast ? "    " : "│   "));
            continue;
        }
        // In ["a", ["b"]] the list is last but prints no branch here, so "a" must already get the
        // closing corner.
        const bool isFollowedByItsBranch = i == count - 2 && array.at(count - 1).isList();
        tree += parentStr + (isLast || isFollowedByItsBranch ? "└─" : "├─") + item.toText() + "\n";
    }
    return tree;
}
