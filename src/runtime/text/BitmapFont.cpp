/*
 * Lays out text with characters cut from a texture and adds them to a sprite as images. The
 * constructor turns the XML description into a table of characters and kernings, with measures
 * divided by the texture's scale. fill chooses a size, has rowsOf break the text into rows in the
 * font's own units, and repeats this with smaller sizes while the text does not fit. A registry
 * shared by the whole program holds fonts by lower-case name, and the "mini" font is drawn when it
 * is first asked for.
 */
#include "runtime/text/BitmapFont.h"

#include "runtime/base/Error.h"
#include "runtime/display/Image.h"
#include "runtime/text/Fonts.h"
#include "runtime/text/TextFormat.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

// Automatic shrinking in fill does not step below this size. A style that asks for a smaller one
// still gets it.
constexpr double smallestSize = 5;

std::map<QString, BitmapFont::Ptr>& registry() {
    static std::map<QString, BitmapFont::Ptr> instance;
    return instance;
}

// Draws the characters 32 to 126 side by side into one picture and writes the matching
// description, so that the font goes through the same constructor as any other.
BitmapFont::Ptr miniFont() {
    constexpr int size = 8, cell = 12, first = 32, last = 126;
    QImage picture(cell * (last - first + 1), cell, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    TextFormat format;
    format.size = size;
    QPainter painter(&picture);
    painter.setFont(fonts::fontFor(format));
    painter.setPen(Qt::white);
    QString characters;
    for (int code = first; code <= last; ++code) {
        // Each character has a cell 12 wide: "A", code 65, starts at 12 * 33 = 396. Its region is
        // 11 wide, which leaves a column between neighbours.
        const int x = cell * (code - first);
        // The y given is the baseline. At 8 in a cell of 12 it leaves room below for letters such
        // as "g".
        painter.drawText(x, size, QChar(code));
        characters += QString(R"(<char id="%1" x="%2" width="%3" height="%3" xadvance="%4"/>)")
                          .arg(code)
                          .arg(x)
                          .arg(cell - 1)
                          .arg(painter.fontMetrics().horizontalAdvance(QChar(code)));
    }
    // Painting must be finished before the picture is handed to the texture.
    painter.end();
    const QString description =
        QString(
            R"(<font><info face="mini" size="%1"/><common lineHeight="%1"/><chars>%2</chars></font>)")
            .arg(size)
            .arg(characters);
    return std::make_shared<BitmapFont>(Texture::fromImage(picture),
                                        XmlElement::parse(description.toUtf8()));
}

}  // namespace

BitmapFont::BitmapFont(Texture::Ptr texture, const XmlElement::Ptr& description)
    : _texture(std::move(texture)) {
    if (!_texture || !description)
        throw ArgumentError("a bitmap font needs texture and description");
    const XmlElement::Ptr info = description->child("info");
    const XmlElement::Ptr common = description->child("common");
    const XmlElement::Ptr characters = description->child("chars");
    if (!info || !common || !characters || characters->children.empty())
        throw Error("the description of a bitmap font has no characters");

    _name = info->attribute("face");
    // Font tools may write a negative size, so the sign is dropped. A size of 32 on a texture of
    // scale 2 becomes 16.
    _size = std::abs(info->number("size")) / _texture->scale();
    _lineHeight = common->number("lineHeight") / _texture->scale();
    // Written as a negation so that NaN is refused too. fill divides by this size.
    if (!(_size > 0)) throw Error("the bitmap font \"" + _name + "\" has no size");
    for (const XmlElement::Ptr& character : characters->childrenNamed("char"))
        addCharacter(*character);
    if (const XmlElement::Ptr kernings = description->child("kernings"))
        for (const XmlElement::Ptr& kerning : kernings->childrenNamed("kerning"))
            _kernings[{char32_t(kerning->number("first")), char32_t(kerning->number("second"))}] =
                kerning->number("amount") / _texture->scale();
}

void BitmapFont::addCharacter(const XmlElement& description) {
    const double scale = _texture->scale();
    const QRectF region(description.number("x"), description.number("y"),
                        description.number("width"), description.number("height"));
    Character character{nullptr, description.number("xoffset") / scale,
                        description.number("yoffset") / scale,
                        description.number("xadvance") / scale};
    // A packer may have cut the border off the font's picture.
    const QPointF border = _texture->content().topLeft() * scale;
    // A character without area, such as a blank, keeps a null texture and counts through its
    // advance alone.
    if (!region.isEmpty()) character.texture = Texture::part(_texture, region.translated(-border));
    // When an id occurs twice, the later character replaces the earlier one.
    _characters.insert_or_assign(char32_t(description.number("id")), character);
}

void BitmapFont::dispose() {
    // The parts are disposed before the texture they are cut from. Images made by fill share these
    // parts, so they are affected as well.
    for (const auto& [id, character] : _characters)
        if (character.texture) character.texture->dispose();
    _characters.clear();
    _texture->dispose();
}

// Works in unscaled font units, maxWidth included. With every advance 10 and maxWidth 50, "aaa
// bbbb" breaks at the second "b", which would end at 60. The row is cut back to "aaa", width 30,
// and "bbbb" starts the next one. The rows point into _characters, so they must not outlive it.
BitmapFont::Rows BitmapFont::rowsOf(const std::u32string& text, double maxWidth,
                                    const Style& style) const {
    Rows result;
    size_t next = 0;
    while (true) {
        Row row;
        double x = 0;
        char32_t previous = 0;
        size_t lastBlank = std::u32string::npos;
        size_t lengthAtBlank = 0;
        for (; next < text.size() && text[next] != U'\n'; ++next) {
            const auto found = _characters.find(text[next]);
            // A character the font lacks takes no room and leaves previous as it was, so its
            // neighbours are kerned as if they touched.
            if (found == _characters.end()) continue;
            const Character& character = found->second;
            const auto kerning = _kernings.find({previous, text[next]});
            if (style.kerning && kerning != _kernings.end()) x += kerning->second;

            const bool isBlank = text[next] == U' ';
            // The test for x > 0 lets the first character of a row stay even if it is wider than
            // maxWidth. Without it such a character would break again and again, and the loop
            // would not end.
            if (style.wordWrap && !isBlank && x > 0 && x + character.advance > maxWidth) break;
            if (isBlank) {
                lastBlank = next;
                lengthAtBlank = row.characters.size();
            }
            row.characters.emplace_back(&character, x);
            x += character.advance;
            previous = text[next];
        }
        // The inner loop stops at the end, at a line break or at a character that did not fit.
        // Only the last is a wrap.
        const bool isWrapped = next < text.size() && text[next] != U'\n';
        if (isWrapped && lastBlank != std::u32string::npos) {
            row.characters.resize(lengthAtBlank);
            next = lastBlank;
        } else if (isWrapped) {
            // There is no blank to go back to, so the word goes on in the next row. fill takes
            // this as not fitting.
            result.cutsWord = true;
        }
        if (!row.characters.empty())
            row.width = row.characters.back().second + row.characters.back().first->advance;
        result.rows.push_back(std::move(row));
        // Checked after the row is stored, so empty text gives one empty row, and a line break at
        // the end adds one.
        if (next >= text.size()) return result;
        // Skips the line break or the blank that ended the row. After a cut word neither is there,
        // and nothing is lost.
        if (text[next] == U'\n' || text[next] == U' ') ++next;
    }
}

void BitmapFont::fill(Sprite& sprite, double width, double height, const QString& text,
                      const Style& style) const {
    const std::u32string characters = text.toStdU32String();
    // A style size of -1.5 with a font of size 16 gives 24.
    double size = style.size < 0 ? -style.size * _size : style.size;
    double scale = 1;
    Rows laidOut;
    for (;; --size) {
        scale = size / _size;
        // The width is brought into font units: at scale 0.5, a width of 100 has room for 200.
        laidOut = rowsOf(characters, width / scale, style);
        bool fits =
            !laidOut.cutsWord && double(laidOut.rows.size()) * _lineHeight * scale <= height;
        for (const Row& row : laidOut.rows)
            fits = fits && row.width * scale <= width;
        // Starting from 12, the sizes 12, 11 and so on down to 5 are tried. The last layout is
        // used even if it still does not fit.
        if (fits || !style.autoScale || size - 1 < smallestSize) break;
    }

    const double textHeight = double(laidOut.rows.size()) * _lineHeight * scale;
    // The free height is negative when the text is too tall, and the same share of it then lies
    // above the top.
    double y = (height - textHeight) * shareBefore(style.vAlign);
    for (const Row& row : laidOut.rows) {
        const double left = (width - row.width * scale) * shareBefore(style.hAlign);
        for (const auto& [character, x] : row.characters) {
            if (!character->texture) continue;
            auto image = std::make_shared<Image>(character->texture);
            image->setPosition(left + (x + character->xOffset) * scale,
                               y + character->yOffset * scale);
            image->setScale(scale);
            image->setColor(style.color);
            sprite.addChild(image);
        }
        y += _lineHeight * scale;
    }
}

void BitmapFont::registerFont(const Ptr& font, const QString& name) {
    // A font already under the name is replaced but not disposed.
    registry()[(name.isEmpty() ? font->name() : name).toLower()] = font;
}

void BitmapFont::unregisterFont(const QString& name, bool dispose) {
    const auto found = registry().find(name.toLower());
    if (found == registry().end()) return;
    if (dispose) found->second->dispose();
    registry().erase(found);
}

BitmapFont::Ptr BitmapFont::find(const QString& name) {
    // Registered without a name, the font goes under its face, which miniFont sets to "mini". A
    // font that is already registered under that name is kept.
    if (name == "mini" && !registry().contains(name)) registerFont(miniFont());
    const auto found = registry().find(name.toLower());
    return found == registry().end() ? nullptr : found->second;
}

}  // namespace rt
