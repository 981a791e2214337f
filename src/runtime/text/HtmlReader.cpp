/*
 * Turns html into plain text with format runs in one pass from front to back. read() looks at each
 * "<" and "&"; readTag() and readEntity() move the position on when they understand what follows
 * and leave it alone when they return false, so that the character becomes ordinary text. Open
 * elements stand in a list with the format each one sets, and the format for new text is the sum
 * of that list from the outermost inwards. An instance reads once, as read() gives its result
 * away.
 */
#include "runtime/text/HtmlReader.h"

#include <QHash>

#include <algorithm>
#include <optional>
#include <vector>

namespace rt {

namespace {

// Limits that no real text reaches. They keep the time of reading in step with the length.
constexpr int mostUnendedTags = 8;
// Each close() goes through the open elements and adds up their formats, so this bounds the work
// for one tag.
constexpr size_t deepestNesting = 32;
// Counts the characters behind the "&" in which the ";" must stand, the ";" included: a name has
// nine at most.
constexpr qsizetype longestEntity = 10;

struct Tag {
    QString name;
    QHash<QString, QString> attributes;
    bool isEnd = false;
};

std::optional<double> toNumber(const QString& text) {
    bool isNumber = false;
    const double number = text.trimmed().toDouble(&isNumber);
    return isNumber ? std::optional(number) : std::nullopt;
}

/// Sizes that are relative to the text around them are left out.
std::optional<double> toFontSize(const QString& text) {
    return text.startsWith(u'+') || text.startsWith(u'-') ? std::nullopt : toNumber(text);
}

std::optional<quint32> toColor(QString text) {
    text = text.trimmed();
    // The "#" may be missing: "#FF8000" and "FF8000" both give 0xFF8000. Of eight digits the mask
    // keeps the last six.
    if (text.startsWith(u'#')) text.remove(0, 1);
    bool isColor = false;
    const quint32 color = text.toUInt(&isColor, 16);
    return isColor ? std::optional(color & 0xFFFFFF) : std::nullopt;
}

class HtmlReader {
public:
    explicit HtmlReader(const QString& html) : _html(html) {}

    FormattedText read() {
        while (_at < _html.size()) {
            const QChar next = _html[_at];
            if (next == u'<' && readTag()) continue;
            if (next == u'&' && readEntity()) continue;
            // The first character is taken whatever it is. A "<" or "&" that was refused above
            // would otherwise stop the search at once, and the loop would stand still.
            qsizetype end = _at + 1;
            while (end < _html.size() && _html[end] != u'<' && _html[end] != u'&')
                ++end;
            write(_html.mid(_at, end - _at));
            _at = end;
        }
        return std::move(_result);
    }

private:
    void write(const QString& text) {
        _result.append(text, _format);
        // Text behind a paragraph makes its line break an ordinary one again.
        if (!text.isEmpty()) _result.endsWithParagraph = false;
    }

    /// False where the "<" is only a character.
    bool readTag() {
        if (_html.mid(_at, 4) == "<!--") {
            const qsizetype end = _html.indexOf("-->", _at);
            // A comment that does not end swallows the rest of the text.
            _at = end < 0 ? _html.size() : end + 3;
            return true;
        }
        // Each tag without a ">" has been searched to the end of the text. After eight of them,
        // further "<" are plain characters, as a text full of "<a" would otherwise take time by
        // the square of its length.
        if (_unendedTags == mostUnendedTags) return false;
        qsizetype at = _at + 1;
        Tag tag;
        tag.isEnd = at < _html.size() && _html[at] == u'/';
        if (tag.isEnd) ++at;
        const qsizetype nameBegin = at;
        while (at < _html.size() && _html[at].isLetterOrNumber())
            ++at;
        tag.name = _html.mid(nameBegin, at - nameBegin).toLower();
        // A name has to begin with a letter, so "a < b" and "<3" stay text.
        if (tag.name.isEmpty() || !tag.name[0].isLetter()) return false;
        if (!readAttributes(at, tag)) {
            ++_unendedTags;
            return false;
        }
        // The position moves only now, when the tag is complete; the returns of false above leave
        // the "<" to be written as text.
        _at = at;
        if (tag.isEnd)
            close(tag.name);
        else
            open(tag);
        return true;
    }

    /// Goes on behind the ">"; false when there is none.
    bool readAttributes(qsizetype& at, Tag& tag) const {
        const auto isNameEnd = [](QChar c) {
            return c.isSpace() || c == u'=' || c == u'>' || c == u'/';
        };
        while (true) {
            while (at < _html.size() && (_html[at].isSpace() || _html[at] == u'/'))
                ++at;
            if (at == _html.size() || _html[at] == u'>') break;
            // Takes at least one character, even a stray "=", so that each round moves on.
            const qsizetype nameBegin = at++;
            while (at < _html.size() && !isNameEnd(_html[at]))
                ++at;
            const QString name = _html.mid(nameBegin, at - nameBegin).toLower();
            while (at < _html.size() && _html[at].isSpace())
                ++at;
            // A name without "=" is dropped. When a name comes twice, the last value stays.
            if (at < _html.size() && _html[at] == u'=') tag.attributes[name] = readValue(++at);
        }
        return at++ < _html.size();
    }

    QString readValue(qsizetype& at) const {
        while (at < _html.size() && _html[at].isSpace())
            ++at;
        if (at == _html.size()) return {};
        const QChar quote = _html[at];
        const bool isQuoted = quote == u'"' || quote == u'\'';
        const qsizetype begin = isQuoted ? ++at : at;
        // Without quotes a slash belongs to the value: href=a/b is read whole. In quotes, blanks
        // and ">" belong to it too.
        const auto isEnd = [&](QChar c) {
            return isQuoted ? c == quote : c.isSpace() || c == u'>';
        };
        while (at < _html.size() && !isEnd(_html[at]))
            ++at;
        const QString value = _html.mid(begin, at - begin);
        if (isQuoted && at < _html.size()) ++at;
        return value;
    }

    bool readEntity() {
        const qsizetype length = QStringView(_html).mid(_at + 1, longestEntity).indexOf(u';');
        if (length < 0) return false;
        const QString character = decoded(_html.mid(_at + 1, length));
        if (character.isEmpty()) return false;
        write(character);
        // The 2 stands for "&" and ";": in "&amp;" the length is 3 and the position moves by 5.
        _at += length + 2;
        return true;
    }

    static QString decoded(const QString& entity) {
        static const QHash<QString, QString> named = {{"amp", "&"},  {"lt", "<"},
                                                      {"gt", ">"},   {"quot", "\""},
                                                      {"apos", "'"}, {"nbsp", u"\u00A0"_qs}};
        if (!entity.startsWith(u'#')) return named.value(entity.toLower());
        // "#65" is read with base 10 and "#x41" with base 16; both give "A".
        const bool isHex = entity.mid(1, 1).toLower() == "x";
        bool isNumber = false;
        const char32_t code = entity.mid(isHex ? 2 : 1).toUInt(&isNumber, isHex ? 16 : 10);
        // Zero, surrogates and numbers beyond Unicode are no characters. The empty result makes
        // readEntity() refuse, and the entity stays in the text as written.
        const bool isCharacter =
            isNumber && code > 0 && code <= QChar::LastValidCodePoint && !QChar::isSurrogate(code);
        return isCharacter ? QString::fromUcs4(&code, 1) : QString();
    }

    void open(const Tag& tag) {
        if (tag.name == "br") return write("\n");
        // A list item starts a new line unless it already stands at the start of one. This break
        // is written before the element opens and so has the format of the text around it.
        const bool isInLine = !_result.text().isEmpty() && !_result.text().endsWith(u'\n');
        if (tag.name == "li" && isInLine) write("\n");
        // The outermost element gives way to the new one. Its format lasts until the next close()
        // adds up the list again, and its own end tag then finds nothing to close.
        if (_open.size() == deepestNesting) _open.erase(_open.begin());
        _open.push_back({tag.name, formatOf(tag)});
        _format = _format.with(_open.back().format);
        if (tag.name == "li") write(u"\u2022 "_qs);
    }

    void close(const QString& name) {
        const auto last = std::find_if(_open.rbegin(), _open.rend(), [&](const Element& element) {
            return element.name == name;
        });
        // An end tag without an open element does nothing, not even a line break for a paragraph.
        if (last == _open.rend()) return;
        if (name == "p" || name == "li") {
            // Written while the element is still open, so the break carries the paragraph's
            // format. The mark has to follow, because write() clears it.
            write("\n");
            _result.endsWithParagraph = true;
        }
        // The base of a reverse iterator lies one element further on, hence the step by one. Just
        // this element goes: after "<b><i>" a "</b>" leaves the italic in force.
        _open.erase(std::next(last).base());
        updateFormat();
    }

    void updateFormat() {
        _format = {};
        // Inner elements come last, so what they set wins over the outer ones.
        for (const Element& element : _open)
            _format = _format.with(element.format);
    }

    // Sets just what the tag itself says. An attribute that is missing or cannot be read leaves
    // its field unset, and the value of an outer element shows through.
    TextFormat formatOf(const Tag& tag) const {
        TextFormat format;
        const auto text = [&](const char* name) -> std::optional<QString> {
            const auto found = tag.attributes.find(name);
            return found == tag.attributes.end() ? std::nullopt : std::optional(*found);
        };
        const auto number = [&](const char* name) { return toNumber(tag.attributes.value(name)); };
        if (tag.name == "b") format.bold = true;
        if (tag.name == "i") format.italic = true;
        if (tag.name == "u") format.underline = true;
        if (tag.name == "a") format.url = text("href");
        if (tag.name == "p") format.align = alignment(tag.attributes.value("align").toLower());
        if (tag.name == "font") {
            format.font = text("face");
            format.size = toFontSize(tag.attributes.value("size"));
            format.color = toColor(tag.attributes.value("color"));
            format.letterSpacing = number("letterspacing");
        }
        if (tag.name == "textformat") {
            format.leading = number("leading");
            format.indent = number("indent");
            format.leftMargin = number("leftmargin");
            format.rightMargin = number("rightmargin");
        }
        return format;
    }

    static std::optional<QString> alignment(const QString& name) {
        const bool isKnown =
            name == "left" || name == "center" || name == "right" || name == "justify";
        return isKnown ? std::optional(name) : std::nullopt;
    }

    struct Element {
        QString name;
        TextFormat format;
    };
    // A reference, so the html has to outlive the reader; readHtml() uses the reader up within one
    // expression.
    const QString& _html;
    qsizetype _at = 0;
    int _unendedTags = 0;
    FormattedText _result;
    std::vector<Element> _open;
    TextFormat _format;
};

}  // namespace

FormattedText readHtml(const QString& html) {
    return HtmlReader(html).read();
}

}  // namespace rt
