#pragma once

#include <QByteArray>
#include <QMap>
#include <QString>
#include <QStringList>

namespace artc {

/// Fills palette colours, numbers and components into drawings; art/README.md tells the notation.
class Template {
public:
    /// Throws rt::Error when the folder has no readable palette.
    explicit Template(const QString& artFolder);

    /// The finished SVG. Throws rt::Error naming the file and what it asks for in vain.
    QByteArray fill(const QString& file);

    /// Everything that was read so far.
    const QStringList& usedFiles() const { return _usedFiles; }

private:
    using Names = QMap<QString, QString>;

    QString read(const QString& file);
    QString fillPlaceholders(QString text, const Names& names) const;
    QString valueOf(const QString& placeholder, const Names& names) const;
    QString fillIncludes(const QString& text);
    QString component(Names attributes);

    QString _folder;
    Names _palette;
    QStringList _usedFiles;
    QStringList _open;
    int _lastId = 0;
};

}  // namespace artc
