#include "Template.h"

#include "Files.h"
#include "runtime/base/Error.h"
#include "runtime/base/Expression.h"

#include <QFileInfo>
#include <QRegularExpression>

namespace artc {

namespace {

/// Replaces every match by what the function makes of it.
template <typename Function>
QString replaced(const QString& text, const QRegularExpression& pattern, Function replacement) {
    QString result;
    qsizetype end = 0;
    for (auto matches = pattern.globalMatch(text); matches.hasNext();) {
        const QRegularExpressionMatch match = matches.next();
        result += QStringView(text).mid(end, match.capturedStart() - end);
        result += replacement(match);
        end = match.capturedEnd();
    }
    return result += QStringView(text).mid(end);
}

QMap<QString, QString> pairs(const QString& text, const QString& pattern) {
    QMap<QString, QString> found;
    for (auto matches = QRegularExpression(pattern).globalMatch(text); matches.hasNext();) {
        const QRegularExpressionMatch match = matches.next();
        found[match.captured(1)] = match.captured(2);
    }
    return found;
}

}  // namespace

Template::Template(const QString& artFolder) : _folder(artFolder) {
    _palette = pairs(read(_folder + "/palette.txt"), "([\\w-]+)\\s+(#[0-9A-Fa-f]{6})\\b");
}

QByteArray Template::fill(const QString& file) {
    _open = {file};
    return fillIncludes(fillPlaceholders(read(file), {})).toUtf8();
}

QString Template::read(const QString& file) {
    if (!_usedFiles.contains(file)) _usedFiles += file;
    return QString::fromUtf8(artc::read(file));
}

QString Template::fillPlaceholders(QString text, const Names& names) const {
    // The innermost come first, so that a name can be put together: {{ {{colour}}-dark }}.
    static const QRegularExpression innermost("\\{\\{([^{}]*)\\}\\}");
    while (text.contains(innermost))
        text = replaced(text, innermost, [&](const QRegularExpressionMatch& match) {
            return valueOf(match.captured(1).trimmed(), names);
        });
    return text;
}

QString Template::valueOf(const QString& placeholder, const Names& names) const {
    if (names.contains(placeholder)) return names[placeholder];
    if (_palette.contains(placeholder)) return _palette[placeholder];

    static const QRegularExpression word("[A-Za-z_]\\w*");
    const QString numbers = replaced(placeholder, word, [&](const QRegularExpressionMatch& match) {
        return '(' + names.value(match.captured(), match.captured()) + ')';
    });
    const std::optional<double> value = rt::evaluate(numbers);
    if (!value)
        throw rt::Error("nothing is named {{" + placeholder + "}} in " +
                        QFileInfo(_open.last()).fileName());
    return QString::number(*value);
}

QString Template::fillIncludes(const QString& text) {
    static const QRegularExpression include("<include\\s([^>]*)/>");
    return replaced(text, include, [this](const QRegularExpressionMatch& match) {
        return component(pairs(match.captured(1), "([\\w-]+)=\"([^\"]*)\""));
    });
}

QString Template::component(Names attributes) {
    const QString file = _folder + "/components/" + attributes.take("part") + ".svg";
    if (_open.contains(file)) throw rt::Error(file + " includes itself");
    _open += file;
    const QString source = read(file);
    const qsizetype headEnd = source.indexOf("-->");

    Names names = pairs(source.left(headEnd), "([\\w-]+)=(\\S+)");
    names["id"] = QString::number(++_lastId);
    const QString transform = attributes.take("transform");
    for (auto given = attributes.cbegin(); given != attributes.cend(); ++given) {
        if (!names.contains(given.key()))
            throw rt::Error(file + " has no parameter \"" + given.key() + '"');
        names[given.key()] = given.value();
    }
    const QString body = fillIncludes(fillPlaceholders(source.mid(headEnd + 3), names));
    _open.removeLast();
    return "<g transform=\"" + transform + "\">" + body + "</g>";
}

}  // namespace artc
