#pragma once

#include <QList>
#include <QString>

#include <utility>
#include <vector>

namespace artc {

/// A source, taken apart into the tags of the template notation and the text between them.
struct Markup {
    using Attributes = QList<std::pair<QString, QString>>;

    /// Empty for text.
    QString tag;
    QString text;
    Attributes attributes;
    std::vector<Markup> children;

    /// The whole file, as the children of a node whose attributes are the parameters that its first
    /// comment lists. A file is read once. Throws rt::Error when a tag is malformed or not closed.
    static const Markup& ofFile(const QString& file);
};

}  // namespace artc
