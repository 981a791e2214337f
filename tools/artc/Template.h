#pragma once

#include <QByteArray>
#include <QMap>
#include <QString>

#include <vector>

namespace artc {

using Names = QMap<QString, QString>;

/// Fills colours, numbers and components into drawings, layouts, skeletons and recipes;
/// art/README.md tells the notation. Any thread may use it.
class Template {
public:
    /// One of the things that a source stands for.
    struct Variant {
        QString name;
        Names names;
    };
    struct Filled {
        QString name;
        QByteArray text;
    };

    /// Throws rt::Error when the folder has no readable palette.
    explicit Template(const QString& artFolder);

    /// The finished text. Throws rt::Error naming the file and what it asks for in vain.
    QByteArray fill(const QString& file, const Names& names = {}) const;

    /// What the <variant> lines of the file ask for; without any, or without the file, `plain`.
    std::vector<Variant> variants(const QString& file, const Variant& plain) const;

    /// The finished text of each variant, but for those that come out empty.
    std::vector<Filled> fillVariants(const QString& file, const Variant& plain) const;

private:
    QString _folder;
    Names _palette;
};

/// A drawing without its <svg> element, to be put into another.
QString shapesOf(QString svg);

}  // namespace artc
