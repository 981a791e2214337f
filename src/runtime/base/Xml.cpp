/*
 * Reads XML text into a tree of elements held by shared pointers, and answers questions about that
 * tree. Parsing goes through the document once, and a stack of open elements gives each new one
 * its parent. The typed getters build on the plain attribute lookup, so a missing attribute leads
 * to the fallback in each of them. Single lookups scan in order and stop at the first match.
 */
#include "runtime/base/Xml.h"

#include "runtime/base/Error.h"
#include "runtime/base/Value.h"

#include <QXmlStreamReader>

namespace rt {

namespace {

/// Trees are walked and released by recursion.
constexpr size_t maxDepth = 512;

}  // namespace

XmlElement::Ptr XmlElement::parse(const QByteArray& document) {
    QXmlStreamReader reader(document);
    Ptr root;
    // The path from the root down to the element being read. Its last entry receives the next
    // child or text.
    std::vector<Ptr> open;
    while (!reader.atEnd()) {
        switch (reader.readNext()) {
            case QXmlStreamReader::StartElement: {
                auto element = std::make_shared<XmlElement>(reader.qualifiedName().toString());
                for (const QXmlStreamAttribute& attribute : reader.attributes())
                    element->attributes.emplace_back(attribute.qualifiedName().toString(),
                                                     attribute.value().toString());
                if (open.empty())
                    root = element;
                else
                    open.back()->children.push_back(element);
                open.push_back(element);
                // The raised error makes atEnd() true, so the loop ends and the throw below
                // reports it. The root counts as a level: 512 open elements pass, the 513th fails.
                if (open.size() > maxDepth) reader.raiseError("nested too deeply");
                break;
            }
            case QXmlStreamReader::EndElement:
                open.pop_back();
                break;
            case QXmlStreamReader::Characters:
                // Pieces of mere white space, such as indentation, are dropped. Text around a
                // child is joined: "a<b/>c" leaves "ac".
                if (!reader.isWhitespace()) open.back()->text += reader.text();
                break;
            default:
                break;
        }
    }
    if (reader.hasError())
        throw Error("XML line " + QString::number(reader.lineNumber()) + ": " +
                    reader.errorString());
    return root;
}

bool XmlElement::hasAttribute(const QString& attribute) const {
    for (const auto& [key, value] : attributes)
        if (key == attribute) return true;
    return false;
}

QString XmlElement::attribute(const QString& attribute, const QString& fallback) const {
    for (const auto& [key, value] : attributes)
        if (key == attribute) return value;
    return fallback;
}

double XmlElement::number(const QString& attribute, double fallback) const {
    // The parameter hides the method of the same name, hence "this->".
    return hasAttribute(attribute) ? Value(this->attribute(attribute)).toNumber(fallback)
                                   : fallback;
}

int XmlElement::integer(const QString& attribute, int fallback) const {
    // The fallback goes through both conversions; a double holds every int exactly.
    return Value(number(attribute, fallback)).toInt(fallback);
}

bool XmlElement::flag(const QString& attribute, bool fallback) const {
    // The comparison is exact: "True" or "1" gives false, even with a fallback of true.
    return hasAttribute(attribute) ? this->attribute(attribute) == "true" : fallback;
}

void XmlElement::setAttribute(const QString& attribute, const QString& value) {
    // A present attribute is changed in place and keeps its position; a new one goes to the end.
    for (auto& [key, present] : attributes) {
        if (key != attribute) continue;
        present = value;
        return;
    }
    attributes.emplace_back(attribute, value);
}

std::vector<XmlElement::Ptr> XmlElement::childrenNamed(const QString& name) const {
    std::vector<Ptr> found;
    for (const Ptr& child : children)
        if (child->name == name) found.push_back(child);
    return found;
}

XmlElement::Ptr XmlElement::child(const QString& name) const {
    for (const Ptr& child : children)
        if (child->name == name) return child;
    return nullptr;
}

XmlElement::Ptr XmlElement::clone() const {
    // Children are cloned in turn, so changing the copy's tree leaves this one as it is.
    auto copy = std::make_shared<XmlElement>(name);
    copy->text = text;
    copy->attributes = attributes;
    for (const Ptr& child : children)
        copy->children.push_back(child->clone());
    return copy;
}

}  // namespace rt
