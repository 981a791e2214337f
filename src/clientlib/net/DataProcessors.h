#pragma once

#include "clientlib/net/ContentType.h"
#include "runtime/base/Value.h"

#include <QByteArray>

#include <optional>

/// Bodies as JSON. Objects of registered classes come back as such (see SimpleObjectUtils). Here as
/// in the others, a body that cannot be read is handed on as rt::Bytes.
class JSONDataProcessor {
public:
    JSONDataProcessor();
    static inline const QString contentType = ContentType::JSON;
    static QByteArray processOutData(const rt::Value& value);
    static rt::Value processInData(const QByteArray& bytes);
};

/// Sends a value as its JSON text, so a text goes out in quotes, and receives plain text.
class TextDataProcessor {
public:
    TextDataProcessor();
    static inline const QString contentType = ContentType::PLAIN_TEXT;
    static QByteArray processOutData(const rt::Value& value);
    static rt::Value processInData(const QByteArray& bytes);
};

/// Bodies as rt::XmlElement.
class XMLDataProcessor {
public:
    XMLDataProcessor();
    static inline const QString contentType = ContentType::XML;
    static QByteArray processOutData(const rt::Value& value);
    static rt::Value processInData(const QByteArray& bytes);
};

/// Bodies as rt::Bytes; sending anything else is an error.
class BinaryDataProcessor {
public:
    BinaryDataProcessor();
    static inline const QString contentType = ContentType::BINARY;
    static QByteArray processOutData(const rt::Value& value);
    static rt::Value processInData(const QByteArray& bytes);
};

/// One of the classes above, chosen at run time.
struct DataProcessor {
    QByteArray (*processOutData)(const rt::Value&);
    rt::Value (*processInData)(const QByteArray&);

    template <class Processor>
    static DataProcessor of() {
        return {&Processor::processOutData, &Processor::processInData};
    }
    /// By a "Content-Type" header, whatever parameters follow the type.
    static std::optional<DataProcessor> forContentType(const QString& contentType);
};
