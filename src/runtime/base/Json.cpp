/*
 * Reads JSON text into a Value and writes a Value as JSON. fromJson decodes the bytes and gives
 * the text to a JsonReader, whose methods call each other down the nesting and share one cursor;
 * the first mistake throws an Error that names a line. toJson goes the other way through write,
 * which calls itself for items and members and appends to one string.
 */
#include "runtime/base/Json.h"

#include "runtime/base/Error.h"

#include <QLocale>
#include <QStringDecoder>

#include <cmath>

// Qt's own documents sort the members of an object; servers and configuration files give them an
// order that the app keeps.

namespace rt {

namespace {

// Each method starts at _at and leaves it behind what it has read. The text is held by reference
// and must outlive the reader.
class JsonReader {
public:
    explicit JsonReader(const QString& text) : _text(text) {}

    Value document() {
        const Value value = read(0);
        skipBlanks();
        if (_at != _text.size()) fail("something follows the value");
        return value;
    }

private:
    // Each level of nesting takes stack, so the limit turns a text of endless brackets into an
    // Error. The outermost value has depth 0, and one at depth 513 fails.
    static constexpr int maxDepth = 512;

    [[noreturn]] void fail(const QString& reason) const { fail(reason, _at); }

    /// Names the line of `place`, or of the mistake that people make most often.
    [[noreturn]] void fail(const QString& reason, qsizetype place) const {
        // What a Chinese keyboard types, and what belongs there.
        static const QString typed = "“”‘’，、：｛｝［］【】　", meant = R"("""",,:{}[][] )";
        const QStringView all(_text), text = all.mid(_textAt, _textEnd - _textAt);
        // The two strings pair up by position: a '，' at the cursor is the fifth sign of the first,
        // so the message asks for the fifth of the second, a ','.
        const auto mark = _at < all.size() ? typed.indexOf(all[_at]) : -1;
        if (mark >= 0)
            blame(_at, QString("%1 stands where '%2' belongs").arg(typed[mark], meant[mark]));
        // A text that was not ended has run on to the beginning of the next one.
        const bool isBehindText = all.mid(_textEnd, _at - _textEnd).trimmed().isEmpty();
        // In {"a": "x, with "b": 1} on the next line, the first text runs on to the mark before b,
        // and the reader stumbles over the b right behind it. The line break within that text
        // gives the mistake away, so the line where the text began is blamed.
        if (isBehindText && (text.contains('\n') || text.contains(u'”')))
            blame(_textAt, reason + ", or a text is not ended by '\"'");
        blame(place, reason);
    }

    [[noreturn]] void blame(qsizetype place, const QString& reason) const {
        const auto line = QStringView(_text).left(place).count('\n') + 1;
        throw Error(QString("not valid JSON in line %1: ").arg(line) + reason);
    }

    // At the end this is the null character, which equals nothing that the callers look for, so
    // they need no check of their own.
    QChar peek() const { return _at < _text.size() ? _text[_at] : QChar(); }

    void skipBlanks() {
        while (_at < _text.size() && QStringView(u" \t\r\n").contains(_text[_at]))
            ++_at;
    }

    // Blanks are skipped even when the answer is false, so the cursor then stands on the sign that
    // was found instead.
    bool take(QChar expected) {
        skipBlanks();
        if (peek() != expected) return false;
        ++_at;
        return true;
    }

    void require(QChar expected) {
        if (!take(expected)) fail(QString("'") + expected + "' is missing");
    }

    /// Behind an item, where as a rule the comma is forgotten.
    void requireEnd(QChar bracket) {
        if (take(bracket)) return;
        // The cursor has passed the blanks behind the item. For a list with 1 and 2 on two lines
        // and no comma it stands at the 2, and going back to just behind the 1 names the line
        // where the comma belongs. An opening bracket always lies before, so the loop ends.
        qsizetype end = _at;
        while (_text[end - 1].isSpace())
            --end;
        fail(QString("',' or '%1' is missing").arg(bracket), end);
    }

    bool takeWord(QStringView word) {
        // Only the beginning is compared: "nullx" gives null here, and the x fails in whichever
        // method reads on.
        if (!QStringView(_text).mid(_at).startsWith(word)) return false;
        _at += word.size();
        return true;
    }

    Value read(int depth) {
        if (depth > maxDepth) fail("nested too deeply");
        skipBlanks();
        if (peek() == '{') return readObject(depth);
        if (peek() == '[') return readList(depth);
        if (peek() == '"') return readText();
        if (takeWord(u"true")) return true;
        if (takeWord(u"false")) return false;
        if (takeWord(u"null")) return nullptr;
        // Whatever begins like no other value ends here too, and fails with "no value".
        return readNumber();
    }

    Value readObject(int depth) {
        Value object = Value::object();
        require('{');
        if (take('}')) return object;
        do {
            skipBlanks();
            // A comma behind the last member fails here, because a name has to begin with a
            // quotation mark.
            const QString name = readText();
            require(':');
            object.set(name, read(depth + 1));
        } while (take(','));
        requireEnd('}');
        return object;
    }

    Value readList(int depth) {
        Value list = Value::list();
        require('[');
        if (take(']')) return list;
        do {
            list.append(read(depth + 1));
        } while (take(','));
        requireEnd(']');
        return list;
    }

    Value readNumber() {
        const qsizetype start = _at;
        while (QStringView(u"+-.eE0123456789").contains(peek()) && _at < _text.size())
            ++_at;
        bool isNumber = false;
        const double number = QStringView(_text).mid(start, _at - start).toDouble(&isNumber);
        if (!isNumber) fail("no value");
        return number;
    }

    QString readText() {
        require('"');
        QString text;
        _textAt = _textEnd = _at;
        while (true) {
            // Calls blame directly to name the line where the text began; the cursor is at the end
            // of the document by now.
            if (_at >= _text.size()) blame(_textAt, "a text is not ended by '\"'");
            const QChar next = _text[_at++];
            // Moved on with each sign, so that fail() sees the text read so far even when an
            // escape in its middle is wrong.
            _textEnd = _at;
            if (next == '"') return text;
            text += next == '\\' ? readEscape() : next;
        }
    }

    QChar readEscape() {
        const QChar next = peek();
        ++_at;
        switch (next.unicode()) {
            case 'b':
                return '\b';
            case 'f':
                return '\f';
            case 'n':
                return '\n';
            case 'r':
                return '\r';
            case 't':
                return '\t';
            case '"':
            case '\\':
            case '/':
                return next;
            case 'u': {
                bool isHex = false;
                const ushort code = _text.mid(_at, 4).toUShort(&isHex, 16);
                // mid() gives fewer than four signs at the end of the document, and "41" alone
                // would pass as hexadecimal, hence the check of the length.
                if (!isHex || _at + 4 > _text.size()) fail("a damaged \\u");
                _at += 4;
                return QChar(code);
            }
            default:
                fail("an unknown escape");
        }
    }

    const QString& _text;
    qsizetype _at = 0;
    // The last text, without the quotation mark before it.
    qsizetype _textAt = 0;
    qsizetype _textEnd = 0;
};

QString quoted(const QString& text) {
    QString result = "\"";
    for (const QChar c : text) {
        switch (c.unicode()) {
            case '"':
                result += "\\\"";
                break;
            case '\\':
                result += "\\\\";
                break;
            case '\n':
                result += "\\n";
                break;
            case '\r':
                result += "\\r";
                break;
            case '\t':
                result += "\\t";
                break;
            default:
                if (c.unicode() < 0x20)
                    result += QString("\\u%1").arg(c.unicode(), 4, 16, QChar('0'));
                else
                    result += c;
        }
    }
    return result + "\"";
}

// The indent is the level of the value itself, or -1 for output without line breaks. Items go one
// level deeper, and the closing bracket returns to the level of the value.
void write(const Value& value, QString& out, int indent) {
    const bool isIndented = indent >= 0;
    const auto lineBreak = [&](int level) {
        if (isIndented) out += "\n" + QString(level * 2, ' ');
    };
    const int inner = isIndented ? indent + 1 : -1;
    switch (value.kind()) {
        case Value::Kind::Flag:
            out += value.toFlag() ? "true" : "false";
            break;
        case Value::Kind::Number: {
            const double number = value.toNumber();
            // Servers that expect an id refuse "2e+06".
            const bool isPlain = number == std::floor(number) && std::abs(number) < 1e15;
            // JSON has no infinity or NaN. Whole numbers below 1e15 fit into a qint64 and are
            // written with all their digits, as 2000000; the rest gets the fewest digits that read
            // back as the same number, as 0.1.
            if (!std::isfinite(number))
                out += "null";
            else if (isPlain)
                out += QString::number(qint64(number));
            else
                out += QString::number(number, 'g', QLocale::FloatingPointShortest);
            break;
        }
        case Value::Kind::Text:
            out += quoted(value.text());
            break;
        case Value::Kind::List: {
            out += '[';
            bool isFirst = true;
            for (const Value& item : value.items()) {
                if (!isFirst) out += ',';
                isFirst = false;
                lineBreak(inner);
                write(item, out, inner);
            }
            // An empty list gets no line break and stays "[]".
            if (!isFirst) lineBreak(indent);
            out += ']';
            break;
        }
        case Value::Kind::Object: {
            out += '{';
            bool isFirst = true;
            for (const auto& [name, member] : value.members()) {
                // Leaves out undefined members and all kinds from Function on. The comparison
                // relies on the order of Value::Kind, where the kinds that are data must come
                // before Function.
                const bool isData = member.kind() != Value::Kind::Undefined &&
                                    member.kind() < Value::Kind::Function;
                if (!isData) continue;
                if (!isFirst) out += ',';
                // Set only once a member is really written, so those left out leave no stray
                // comma.
                isFirst = false;
                lineBreak(inner);
                out += quoted(name) + (isIndented ? ": " : ":");
                write(member, out, inner);
            }
            if (!isFirst) lineBreak(indent);
            out += '}';
            break;
        }
        // Besides null this takes undefined values and functions in a list: leaving them out would
        // shift the items behind them.
        default:
            out += "null";
    }
}

}  // namespace

Value Value::fromJson(const QByteArray& json) {
    auto decode = QStringDecoder(QStringDecoder::Utf8);
    // The decoder converts only when its result becomes a QString, so the type must be spelled out
    // here: with auto, hasError() would be asked before anything was decoded. The reader also
    // refers to this variable.
    const QString text = decode(json);
    if (decode.hasError()) throw Error("not valid JSON: the text is not UTF-8");
    return JsonReader(text).document();
}

Value jsonOrNull(const QByteArray& json) {
    try {
        return Value::fromJson(json);
    } catch (const Error&) {
        // A valid document that is just "null" gives the same answer as a malformed one.
        return nullptr;
    }
}

QByteArray Value::toJson(bool indented) const {
    QString text;
    write(*this, text, indented ? 0 : -1);
    return text.toUtf8();
}

}  // namespace rt
