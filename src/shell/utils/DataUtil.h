#pragma once

#include "runtime/base/Value.h"
#include "runtime/text/TextField.h"

#include <QString>
#include <QStringList>

/// Small operations on queries, dates, named properties and texts.
class DataUtil {
public:
    /// Whether the lists share an element; 1 and "1" are the same.
    static bool checkAnyOneExistInArray(const rt::Value& sources, const rt::Value& targets);

    /// The Date header of an answer with the year at its end: "Sun, 06 Nov 08:49:37 GMT+0000 1994".
    static QString parseServerTimeStrForDate(const QString& serverTimeStr);

    /// Names and values go into the address as they are. Throws ArgumentError for an empty one.
    static QString appendURLQuery(const QString& url, const rt::Value& queryMap);
    /// Adds the pairs of a query to the map, or to a new one.
    static rt::Value queryStrToObject(const QString& queryStr, const rt::Value& queryMap = {});

    /// Percent-encodes what an address cannot hold and leaves its delimiters as they are.
    static QString encodeURI(const QString& text);

    /// Letters and digits.
    static QString generateRandomString(int strlen);

    // Numeric properties by name, such as the layout of a view; names that the object lacks are
    // skipped.
    static rt::Value getProperties(const std::shared_ptr<rt::SharedObject>& target,
                                   const QStringList& properties);
    static void setProperties(const std::shared_ptr<rt::SharedObject>& target,
                              const rt::Value& propertiesData);

    /// Cuts the text, `step` characters at a time, until it is no wider than `w`, and ends it with
    /// "...".
    static void limitTextFieldWidth(rt::TextField& tf, double w, int step = 1);
};
