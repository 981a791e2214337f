/*
 * Pads, tests, trims, fills and splits texts without keeping any state between calls. The trim
 * functions differ in the pieces that they hand to trimmed(), which takes them off one or both
 * ends by asking lengthAt() again and again. substitute() gets names and values from
 * placeholdersOf() and replaces them one after the other.
 */
#include "objutil/StringUtil.h"

#include "clientlib/utils/StringUtils.h"
#include "runtime/controls/EditableText.h"

#include <QRegularExpression>

namespace objutil {
namespace {

const QStringList WHITESPACE = {" ", "\t", "\r", "\n", "\f"};

/// How long the first of the pieces is that the text has at that end; 0 when it has none.
qsizetype lengthAt(QStringView text, const QStringList& pieces, bool atStart) {
    // No piece may be empty: it would match with length 0 and end the trimming before the later
    // pieces are tried. The callers keep such pieces out.
    for (const QString& piece : pieces)
        if (atStart ? text.startsWith(piece) : text.endsWith(piece)) return piece.size();
    return 0;
}

QString trimmed(const QString& text, const QStringList& pieces, int trimType) {
    qsizetype begin = 0, end = text.size();
    while (const qsizetype length = trimType > 0 ? 0 : lengthAt(text.mid(begin), pieces, true))
        begin += length;
    while (const qsizetype length = trimType < 0 ? 0 : lengthAt(text.left(end), pieces, false))
        end -= length;
    // The two ends are trimmed independently and may cross. For "ababa" and the piece "aba", begin
    // is 3 and end is 2, which leaves nothing.
    return begin < end ? text.mid(begin, end - begin) : "";
}

rt::Value::Members placeholdersOf(const rt::Value::Arguments& arguments) {
    // Arguments "a", "b" become "0" and "1" with these values, and so does a single list of both.
    // A single object keeps its own names.
    const bool isSingle = arguments.size() == 1;
    if (isSingle && arguments[0].isObject()) return arguments[0].members();
    rt::Value::Members numbered;
    for (const rt::Value& item :
         isSingle&& arguments[0].isList() ? arguments[0].items() : arguments)
        numbered.emplace_back(QString::number(numbered.size()), item);
    return numbered;
}

}  // namespace

QString StringUtil::fillString(const QString& text, int length, const QString& fill) {
    // Only the first character of the fill is used. "abc" with length 5 and "*" gives "abc**",
    // with length 2 "ab"; a negative length counts as 0.
    return text.leftJustified(std::max(length, 0), fill.isEmpty() ? QChar(' ') : fill[0], true);
}

QString StringUtil::toZeroFilledNumberChars(quint32 number, quint32 digits) {
    // 7 with 3 digits gives "007". A longer number is not cut: 1234 stays "1234".
    return QString::number(number).rightJustified(digits, '0');
}

QString StringUtil::repeat(const QString& text, int count) {
    return count < 0 ? text : text.repeated(count);
}

QString StringUtil::capitalize(const QString& text) {
    return text.left(1).toUpper() + text.mid(1);
}

QString StringUtil::uncapitalize(const QString& text) {
    return text.left(1).toLower() + text.mid(1);
}

bool StringUtil::isEmailFormat(const QString& text) {
    static const QString part = "[A-Za-z0-9]+([_|.][A-Za-z0-9]+)*";
    // Anchored, so the whole text must match. A separator needs a letter or digit on both sides,
    // which rules out "a..b" before the "@", and the last part has two or three letters.
    static const QRegularExpression address(
        QRegularExpression::anchoredPattern(part + "@" + part + R"(\.[A-Za-z]{2,3})"));
    return address.match(text).hasMatch();
}

bool StringUtil::isPhoneNumberFormat(const QString& text) {
    return StringUtils::isValidPhoneNumber(text);
}

bool StringUtil::isWhitespace(const QString& character) {
    return WHITESPACE.contains(character);
}

bool StringUtil::startWithChars(const QString& text, const QString& chars) {
    // The test for an empty text matters when chars is empty too, since startsWith() would then
    // answer true.
    return !text.isEmpty() && text.startsWith(chars);
}

bool StringUtil::endWithChars(const QString& text, const QString& chars) {
    return !text.isEmpty() && text.endsWith(chars);
}

bool StringUtil::startOrEndWithChars(const QString& text, const QString& chars) {
    return startWithChars(text, chars) || endWithChars(text, chars);
}

QString StringUtil::trimWhitespace(const QString& text, int trimType) {
    return trimmed(text, WHITESPACE, trimType);
}

QString StringUtil::trimChar(const QString& text, const QString& character, int trimType) {
    return character.isEmpty() ? "" : trimCharsOr(text, {character}, trimType);
}

QString StringUtil::trimCharsAnd(const QString& text, const QString& sequence, int trimType) {
    // The sequence counts as one piece: "ab" takes "abab" off "ababx" but leaves "bax" as it is.
    return sequence.isEmpty() ? "" : trimmed(text, {sequence}, trimType);
}

QString StringUtil::trimCharsOr(const QString& text, const QStringList& characters, int trimType) {
    if (characters.isEmpty()) return "";
    QStringList single = characters;
    // Entries that are not exactly one character long are ignored. If none remain, the text comes
    // back whole.
    single.removeIf([](const QString& entry) { return entry.size() != 1; });
    return trimmed(text, single, trimType);
}

QString StringUtil::substitute(const QString& text, const rt::Value::Arguments& arguments) {
    QString filled = text;
    // Replaces every occurrence of a placeholder; those without an argument stay in the text.
    for (const auto& [key, value] : placeholdersOf(arguments))
        filled.replace("{" + key + "}", value.toText());
    return filled;
}

QString StringUtil::restrict(const QString& text, const QString& pattern) {
    // Tests for null, not for empty: an empty pattern does reach rt::restricted().
    return pattern.isNull() ? text : rt::restricted(text, pattern);
}

rt::Value StringUtil::decodeKeyValueStr(const QString& text, const QString& between,
                                        const QString& within, rt::Value record) {
    if (record.isNone()) record = rt::Value::object();
    // A piece counts only if it splits into exactly two parts. "a:1;b:2:3" sets just "a", and "a:"
    // sets it to an empty text. Of equal names the last one wins.
    for (const QString& piece : text.split(between))
        if (const QStringList parts = piece.split(within); parts.size() == 2)
            record.set(parts[0], parts[1]);
    return record;
}

QString StringUtil::getFileName(const QString& name) {
    // "a.tar.gz" gives "a.tar". Without a dot, section() would find nothing before the last field,
    // hence the test.
    return name.contains('.') ? name.section('.', 0, -2) : name;
}

QString StringUtil::getFileExtension(const QString& name) {
    // "a.tar.gz" gives "gz". Without the test, a name that has no dot would be its own extension.
    return name.contains('.') ? name.section('.', -1) : "";
}

}  // namespace objutil
