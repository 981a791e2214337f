#pragma once

#include <QString>

/// Names of the bodies that requests and answers can have.
struct ContentType {
    static inline const QString JSON = "application/json";
    static inline const QString XML = "text/xml";
    static inline const QString PLAIN_TEXT = "text/plain";
    static inline const QString BINARY = "application/octet-stream";
};
