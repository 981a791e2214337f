/*
 * Turns a source with let, if, for and include elements and {{placeholders}} into finished text.
 * Template holds the art folder and the palette; each fill() builds a new Filling, so the names,
 * open components and id counter of one file do not reach the next. Filling walks the parsed nodes
 * in order and sends texts and attribute values through fillPlaceholders(), which asks valueOf()
 * pass by pass. fillVariants() first gets the sets of names from variants() and then fills the
 * file once with each.
 */
#include "tools/artc/Template.h"

#include "runtime/base/Expression.h"
#include "tools/artc/Files.h"
#include "tools/artc/Markup.h"

#include <QDir>
#include <QFileInfo>
#include <QHash>
#include <QRegularExpression>

#include <algorithm>
#include <span>

namespace artc {

namespace {

/// Replaces every match by what the function makes of it.
template <typename Function>
QString replaced(const QString& text, const QRegularExpression& pattern, Function replacement) {
    QString result;
    qsizetype end = 0;
    for (const QRegularExpressionMatch& match : pattern.globalMatch(text)) {
        result += QStringView(text).mid(end, match.capturedStart() - end);
        result += replacement(match);
        end = match.capturedEnd();
    }
    return result += QStringView(text).mid(end);
}

/// Components ask for the same few sums again and again, and a parser is costly.
std::optional<double> calculate(const QString& expression) {
    // One table for each thread needs no lock. A failure is remembered too, as an empty optional,
    // so a bad sum is not evaluated twice.
    thread_local QHash<QString, std::optional<double>> known;
    const auto found = known.constFind(expression);
    return found != known.cend() ? *found : known[expression] = rt::evaluate(expression);
}

/// "a|b|c" or "0..4".
QStringList alternatives(const QString& list) {
    static const QRegularExpression range("^(-?\\d+)\\.\\.(-?\\d+)$");
    const QRegularExpressionMatch ends = range.match(list);
    if (!ends.hasMatch()) return list.split('|');
    // Both ends count: 0..4 gives 0, 1, 2, 3, 4. When the first number is above the last, as in
    // 3..1, the list is empty and a loop over it puts out nothing.
    QStringList numbers;
    for (int i = ends.captured(1).toInt(); i <= ends.captured(2).toInt(); ++i)
        numbers += QString::number(i);
    return numbers;
}

/// "3 > 2", "1+1 <= 2".
bool isTrue(const QString& comparison) {
    static const QRegularExpression form("^([^<>=!]+)(<=?|>=?|==|!=)([^<>=!]+)$");
    const QRegularExpressionMatch parts = form.match(comparison);
    const auto left = calculate(parts.captured(1)), right = calculate(parts.captured(3));
    if (!left || !right) throw rt::Error("cannot compare " + comparison);
    const QString sign = parts.captured(2);
    // The last line looks in the operator for the one sign that is true of the two numbers: 1+1 <=
    // 2 compares 2 with 2, finds '=' in "<=" and holds. != contains '=' as well and would give the
    // opposite, so it is answered first.
    if (sign == "!=") return *left != *right;
    return sign.contains(*left < *right ? '<' : *left > *right ? '>' : '=');
}

/// Qt refuses a gradient that is defined twice, as it is where a drawing shows a part twice.
QString withoutRepeatedDefinitions(const QString& svg) {
    // The match is lazy, so each block ends at its own closing tag. Only a block equal to an
    // earlier one character for character is dropped.
    static const QRegularExpression definitions("<defs>[\\s\\S]*?</defs>");
    QStringList seen;
    return replaced(svg, definitions, [&](const QRegularExpressionMatch& match) {
        return seen.contains(match.captured()) ? QString() : seen.emplace_back(match.captured());
    });
}

/// The filling of one file.
class Filling {
public:
    Filling(const QString& artFolder, const Names& palette, const QString& file, Names names)
        : _artFolder(artFolder),
          _palette(palette),
          _suffix(QFileInfo(file).suffix()),
          _open{file},
          _names(std::move(names)) {}

    QString text() {
        Names locals;
        const QString filled = fill(Markup::ofFile(_open.first()).children, locals);
        return isDrawing() ? withoutRepeatedDefinitions(filled) : filled;
    }

    /// Every choice of one alternative for each attribute, with the names of the file.
    std::vector<Template::Variant> variantsOf(Markup::Attributes attributes) const {
        const auto isName = [](const auto& attribute) { return attribute.first == "name"; };
        if (std::ranges::none_of(attributes, isName)) throw rt::Error("a variant needs a name");
        // The name goes last, because a list can use only what was chosen before it: size="1|2"
        // with name="star{{size}}" gives star1 and star2.
        std::ranges::stable_partition(attributes, std::not_fn(isName));
        std::vector<Template::Variant> variants;
        for (Names& names : combinations(attributes, _names)) {
            const QString name = names.take("name");
            variants.push_back({name, names});
        }
        return variants;
    }

private:
    bool isDrawing() const { return _suffix == "svg"; }

    QString fill(std::span<const Markup> nodes, Names& locals) {
        QString result;
        for (const Markup& node : nodes) {
            if (node.tag.isEmpty()) result += fillPlaceholders(node.text, locals);
            if (node.tag == "let") let(node, locals);
            if (node.tag == "if") result += choose(node, locals);
            if (node.tag == "for") result += repeat(node, locals);
            if (node.tag == "include") result += include(node, locals);
            if (node.tag == "else") throw rt::Error("<else/> stands outside of an <if>");
        }
        return result;
    }

    // A name that is already local, such as a parameter or a loop name, is changed there. Any
    // other becomes a name of the whole file and outlasts the component or loop that set it. A
    // round of a loop has its own copy of the locals, so a change to one of them ends with the
    // round.
    void let(const Markup& node, Names& locals) {
        for (const auto& [name, value] : node.attributes) {
            const QString filled = fillPlaceholders(value, locals);
            (locals.contains(name) ? locals : _names)[name] = filled;
        }
    }

    QString choose(const Markup& node, Names& locals) {
        // All attributes must hold. test is a comparison; any other is a name whose value must be
        // among the alternatives, so size="1|3" holds when size is 1 or 3.
        const bool holds = std::ranges::all_of(node.attributes, [&](const auto& attribute) {
            const QString value = fillPlaceholders(attribute.second, locals);
            if (attribute.first == "test") return isTrue(value);
            const QString actual = fillPlaceholders("{{" + attribute.first + "}}", locals);
            return alternatives(value).contains(actual);
        });
        const auto& all = node.children;
        // Only a direct child divides the branches, so the else of a nested if stays with that
        // one. A second else would fall into the other branch, where fill() throws.
        const auto other = std::ranges::find(all, "else", &Markup::tag);
        if (holds) return fill({all.begin(), other}, locals);
        return other == all.end() ? QString() : fill({other + 1, all.end()}, locals);
    }

    QString repeat(const Markup& node, const Names& locals) {
        QString result;
        for (Names& names : combinations(node.attributes, locals))
            result += fill(node.children, names);
        return result;
    }

    // Multiplies the given names by one list after the other, the last running fastest: a="1|2"
    // b="0..1" gives 1 0, 1 1, 2 0, 2 1. Each list is filled with the names chosen so far, so it
    // can depend on earlier ones. An empty range leaves no combination at all.
    std::vector<Names> combinations(const Markup::Attributes& lists, const Names& given) const {
        std::vector<Names> all{given};
        for (const auto& [name, list] : lists)
            for (Names& names : std::exchange(all, {}))
                for (const QString& value : alternatives(fillPlaceholders(list, names))) {
                    names[name] = value;
                    all.push_back(names);
                }
        return all;
    }

    QString include(const Markup& node, Names& locals) {
        Names given;
        for (const auto& [name, value] : node.attributes)
            given[name] = fillPlaceholders(value, locals);
        // These are taken out first, because parametersOf() refuses what the component does not
        // declare. Outside of drawings, transform is an ordinary parameter.
        const QString file = componentFile(given.take("part"));
        const QString transform = isDrawing() ? given.take("transform") : QString();
        // Filled with the caller's names before the component is opened, so the content looks for
        // components from the caller's folder and may use this same one without counting as a
        // circle.
        const QString content = fill(node.children, locals);
        if (_open.contains(file)) throw rt::Error("it includes itself");

        _open += file;
        const QString body = within(QFileInfo(file).fileName(), [&] {
            const Markup& component = Markup::ofFile(file);
            Names parameters = parametersOf(component, given);
            parameters["content"] = content;
            return fill(component.children, parameters);
        });
        _open.removeLast();
        if (!isDrawing() || body.trimmed().isEmpty()) return body;
        return "<g transform=\"" + transform + "\">" + shapesOf(body) + "</g>";
    }

    // The attributes of the component declare its parameters and give their defaults, which given
    // values replace. Every component also has an id, a new number for each include unless a
    // default or given value replaces it.
    Names parametersOf(const Markup& component, const Names& given) {
        Names parameters{{"id", QString::number(++_lastId)}};
        for (const auto& [name, value] : component.attributes)
            parameters[name] = value;
        for (const QString& name : given.keys())
            if (!parameters.contains(name)) throw rt::Error("it has no parameter \"" + name + '"');
        parameters.insert(given);
        return parameters;
    }

    /// In the nearest folder "components" above the file that asks, or else in that of the art.
    QString componentFile(const QString& part) const {
        const QString name = "/components/" + part + '.' + _suffix;
        // Cuts off one folder after the other, /a/b and then /a, until the path is empty. It
        // starts at the innermost open file, which may itself be a component.
        for (QString folder = QFileInfo(_open.last()).absolutePath(); !folder.isEmpty();
             folder.truncate(folder.lastIndexOf('/')))
            if (QFile::exists(folder + name)) return folder + name;
        if (QFile::exists(_artFolder + name)) return _artFolder + name;
        throw rt::Error("there is no " + name.mid(1));
    }

    QString fillPlaceholders(QString text, const Names& locals) const {
        // The innermost come first, so that a name can be put together: {{ {{colour}}-dark }}.
        static const QRegularExpression innermost("\\{\\{([^{}]*)\\}\\}");
        // A value can bring new placeholders, which the next pass fills. If some are left after 16
        // passes, a name probably contains itself, and the error prevents an endless loop.
        for (int depth = 0; text.contains(innermost); ++depth) {
            if (depth == DEEPEST) throw rt::Error("a name stands for itself in " + text.left(200));
            text = replaced(text, innermost, [&](const QRegularExpressionMatch& match) {
                return valueOf(match.captured(1).trimmed(), locals);
            });
        }
        return text;
    }

    QString valueOf(const QString& placeholder, const Names& locals) const {
        // Locals hide the names of the file, and these hide the palette. The whole placeholder is
        // tried before it is read as a sum, so a colour called a-b is no subtraction.
        if (locals.contains(placeholder)) return locals[placeholder];
        if (_names.contains(placeholder)) return _names[placeholder];
        if (_palette.contains(placeholder))
            return (isDrawing() ? "#" : "0x") + _palette[placeholder];

        static const QRegularExpression word("[A-Za-z_]\\w*");
        // The brackets keep a value together: with w as 1+2, w*2 becomes (1+2)*2, which is 6.
        const QString sum = replaced(placeholder, word, [&](const QRegularExpressionMatch& match) {
            const QString name = match.captured();
            return '(' + locals.value(name, _names.value(name, name)) + ')';
        });
        // A value with a placeholder in it cannot be calculated yet and is wrapped for the next
        // pass: with w as {{h}} and h as 3, w+1 becomes {{({{h}})+1}}, then {{(3)+1}}, then 4.
        if (sum.contains("{{")) return "{{" + sum + "}}";
        if (const std::optional<double> value = calculate(sum)) return QString::number(*value);
        throw rt::Error("nothing is named {{" + placeholder + "}}");
    }

    static constexpr int DEEPEST = 16;

    const QString& _artFolder;
    const Names& _palette;
    QString _suffix;
    QStringList _open;
    Names _names;
    int _lastId = 0;
};

}  // namespace

Template::Template(const QString& artFolder) : _folder(QDir(artFolder).absolutePath()) {
    static const QRegularExpression colour("([\\w-]+)\\s+#([0-9A-Fa-f]{6})\\b");
    const QString palette = read(_folder + "/palette.txt");
    for (const QRegularExpressionMatch& match : colour.globalMatch(palette))
        _palette[match.captured(1)] = match.captured(2);
}

QByteArray Template::fill(const QString& file, const Names& names) const {
    const QString text =
        within(file, [&] { return Filling(_folder, _palette, file, names).text(); });
    // Nothing may stand before an XML declaration; the lines of a recipe keep their numbers.
    return (file.endsWith(".recipe") ? text : text.trimmed()).toUtf8();
}

std::vector<Template::Variant> Template::variants(const QString& file, const Variant& plain) const {
    if (!QFile::exists(file)) return {plain};
    return within(file, [&] {
        const Filling filling(_folder, _palette, file, plain.names);
        std::vector<Variant> all;
        for (const Markup& node : Markup::ofFile(file).children)
            if (node.tag == "variant")
                std::ranges::move(filling.variantsOf(node.attributes), std::back_inserter(all));
        return all.empty() ? std::vector{plain} : all;
    });
}

std::vector<Template::Filled> Template::fillVariants(const QString& file,
                                                     const Variant& plain) const {
    std::vector<Filled> all;
    for (const Variant& variant : variants(file, plain))
        if (const QByteArray text = fill(file, variant.names); !text.trimmed().isEmpty())
            all.push_back({variant.name, text});
    return all;
}

QString shapesOf(QString svg) {
    static const QRegularExpression root("</?svg\\b[^>]*>");
    return svg.remove(root);
}

}  // namespace artc
