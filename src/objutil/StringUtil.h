#pragma once

#include "runtime/base/Value.h"

namespace objutil {

/// Small operations on texts. Whitespace is blank, tab, carriage return, line feed and form feed.
struct StringUtil {
    /// Cut, or filled at its end.
    static QString fillString(const QString& text, int length, const QString& fill = " ");
    static QString toZeroFilledNumberChars(quint32 number, quint32 digits);
    /// A negative count gives the text once.
    static QString repeat(const QString& text, int count);
    static QString getFirstChar(const QString& text) { return text.left(1); }
    static QString capitalize(const QString& text);
    static QString uncapitalize(const QString& text);

    static bool isEmailFormat(const QString& text);
    static bool isPhoneNumberFormat(const QString& text);
    static bool isWhitespace(const QString& character);
    /// An empty text neither starts nor ends with anything.
    static bool startWithChars(const QString& text, const QString& chars);
    static bool endWithChars(const QString& text, const QString& chars);
    static bool startOrEndWithChars(const QString& text, const QString& chars);

    // A trimType below 0 trims only the start, one above 0 only the end. With nothing to trim
    // away, the result is empty.
    static QString trimWhitespace(const QString& text, int trimType = 0);
    static QString trimChar(const QString& text, const QString& character, int trimType = 0);
    static QString trimCharsAnd(const QString& text, const QString& sequence, int trimType = 0);
    static QString trimCharsOr(const QString& text, const QStringList& characters,
                               int trimType = 0);

    /// Fills "{0}", "{1}" …; a single list fills them with its items, a single object "{name}".
    static QString substitute(const QString& text, const rt::Value::Arguments& arguments);
    /// As rt::restricted(); a null pattern passes everything.
    static QString restrict(const QString& text, const QString& pattern);
    /// "a:1;b:2" as members of the record, or of a new object.
    static rt::Value decodeKeyValueStr(const QString& text, const QString& between = ";",
                                       const QString& within = ":", rt::Value record = {});

    // Before and after the last ".".
    static QString getFileName(const QString& name);
    static QString getFileExtension(const QString& name);
};

}  // namespace objutil
