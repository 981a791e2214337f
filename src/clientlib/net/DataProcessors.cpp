/*
 * Converts between values and the bytes of HTTP bodies, with one processor for each kind of
 * content. forContentType() picks the processor by the content type; processOutData() then makes
 * the body to send and processInData() reads the one received. Incoming JSON or XML that cannot be
 * parsed is logged and handed on as raw bytes, so callers must check which kind of value they got.
 */
#include "clientlib/net/DataProcessors.h"

#include "clientlib/net/SimpleObjectUtils.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Xml.h"

#include <QXmlStreamWriter>

namespace {

const rt::Logger logger("DataProcessor");

rt::Value asBytes(const QByteArray& content) {
    return std::make_shared<rt::Bytes>(content);
}

// Writes an element and, by recursion, all below it. Attributes must follow the start tag at once,
// since the writer accepts none after text or children. The element's text goes in front of its
// children, wherever it stood between them.
void write(const rt::XmlElement& element, QXmlStreamWriter& writer) {
    writer.writeStartElement(element.name);
    for (const auto& [name, value] : element.attributes)
        writer.writeAttribute(name, value);
    if (!element.text.isEmpty()) writer.writeCharacters(element.text);
    for (const auto& child : element.children)
        write(*child, writer);
    writer.writeEndElement();
}

}  // namespace

JSONDataProcessor::JSONDataProcessor() {
    // The processors work through static methods alone, so making an object of one is an error.
    throw rt::Error("JSONDataProcessor can't create instance.");
}
TextDataProcessor::TextDataProcessor() {
    throw rt::Error("TextDataProcessor can't create instance.");
}
XMLDataProcessor::XMLDataProcessor() {
    throw rt::Error("XMLDataProcessor can't create instance.");
}
BinaryDataProcessor::BinaryDataProcessor() {
    throw rt::Error("BinaryDataProcessor can't create instance.");
}

QByteArray JSONDataProcessor::processOutData(const rt::Value& value) {
    return value.toJson();
}

rt::Value JSONDataProcessor::processInData(const QByteArray& bytes) {
    try {
        return SimpleObjectUtils::getInstane(rt::Value::fromJson(bytes));
    } catch (const rt::Error& error) {
        logger.error("parse response data to json error: {0}", {error.message()});
        // The caller gets the untouched body instead of an exception.
        return asBytes(bytes);
    }
}

QByteArray TextDataProcessor::processOutData(const rt::Value& value) {
    return value.toJson();
}

rt::Value TextDataProcessor::processInData(const QByteArray& bytes) {
    // Cannot fail: bytes that are not valid UTF-8 become replacement characters.
    return QString::fromUtf8(bytes);
}

QByteArray XMLDataProcessor::processOutData(const rt::Value& value) {
    // No value gives an empty body, an element is written out as XML, and anything else is sent as
    // its text, so XML that is already a string passes unchanged.
    if (value.isNone()) return {};
    const auto element = value.as<rt::XmlElement>();
    if (!element) return value.toText().toUtf8();
    QByteArray document;
    QXmlStreamWriter writer(&document);
    // Only the element is written; the document gets no XML declaration.
    write(*element, writer);
    return document;
}

rt::Value XMLDataProcessor::processInData(const QByteArray& bytes) {
    try {
        return rt::XmlElement::parse(bytes);
    } catch (const rt::Error& error) {
        logger.error("parse response data to xml error: {0}", {error.message()});
        return asBytes(bytes);
    }
}

QByteArray BinaryDataProcessor::processOutData(const rt::Value& value) {
    const auto bytes = value.as<rt::Bytes>();
    // Nothing but Bytes is accepted; text has to be encoded by the caller first.
    if (!bytes) throw rt::ArgumentError("BinaryDataProcessor can only process ByteArray");
    return bytes->data;
}

rt::Value BinaryDataProcessor::processInData(const QByteArray& bytes) {
    return asBytes(bytes);
}

std::optional<DataProcessor> DataProcessor::forContentType(const QString& contentType) {
    // Searches within the header, so a charset behind the type does no harm, but upper and lower
    // case must agree. The first match wins, and an unknown type gives nullopt, which leaves the
    // choice to the caller.
    if (contentType.contains(JSONDataProcessor::contentType)) return of<JSONDataProcessor>();
    if (contentType.contains(TextDataProcessor::contentType)) return of<TextDataProcessor>();
    if (contentType.contains(BinaryDataProcessor::contentType)) return of<BinaryDataProcessor>();
    if (contentType.contains(XMLDataProcessor::contentType)) return of<XMLDataProcessor>();
    return std::nullopt;
}
