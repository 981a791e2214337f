#pragma once

#include "runtime/base/SharedObject.h"

#include <QByteArray>
#include <QString>

#include <memory>
#include <utility>
#include <vector>

namespace rt {

/// An element of an XML document with its attributes and child elements in document order.
class XmlElement : public SharedObject {
public:
    using Ptr = std::shared_ptr<XmlElement>;

    explicit XmlElement(QString name = {}) : name(std::move(name)) {}

    /// The document element. Throws Error with line and reason when the text is not well formed.
    static Ptr parse(const QByteArray& document);

    bool hasAttribute(const QString& attribute) const;
    /// Empty text when absent, unless a fallback is given.
    QString attribute(const QString& attribute, const QString& fallback = {}) const;
    /// Decimal, or hexadecimal after "0x"; what is no number gives the fallback.
    double number(const QString& attribute, double fallback = 0) const;
    /// The number without its fraction.
    int integer(const QString& attribute, int fallback = 0) const;
    /// True only for "true"; the fallback only when the attribute is absent.
    bool flag(const QString& attribute, bool fallback = false) const;
    void setAttribute(const QString& attribute, const QString& value);

    std::vector<Ptr> childrenNamed(const QString& name) const;
    /// The first child of that name, or null.
    Ptr child(const QString& name) const;

    Ptr clone() const;

    QString name;
    /// The text directly inside the element.
    QString text;
    std::vector<std::pair<QString, QString>> attributes;
    std::vector<Ptr> children;
};

}  // namespace rt
