#pragma once

#include "runtime/base/Xml.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"

#include <QString>

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace rt {

/// A font whose characters are parts of a texture, described by XML with the elements info (face,
/// size), common (lineHeight, base), chars/char (id, x, y, width, height, xoffset, yoffset,
/// xadvance) and kernings/kerning (first, second, amount).
class BitmapFont : public SharedObject {
public:
    using Ptr = std::shared_ptr<BitmapFont>;

    /// Throws Error when the description has no characters.
    BitmapFont(Texture::Ptr texture, const XmlElement::Ptr& description);
    void dispose() override;

    const QString& name() const { return _name; }
    double size() const { return _size; }
    double lineHeight() const { return _lineHeight; }

    struct Style {
        double size = -1;  // below 0: multiples of the font's own size
        quint32 color = 0xFFFFFF;
        QString hAlign = "center";
        QString vAlign = "center";
        bool autoScale = true;
        bool kerning = true;
        bool wordWrap = true;
    };
    /// Adds one image for each character to the sprite, inside width x height. Characters that the
    /// font lacks are left out.
    void fill(Sprite& sprite, double width, double height, const QString& text,
              const Style& style) const;

    /// Fonts that text fields find by name, in any case of letters. "mini", a tiny one for figures
    /// and Latin letters, is always there.
    static void registerFont(const Ptr& font, const QString& name = {});
    static void unregisterFont(const QString& name, bool dispose = true);
    static Ptr find(const QString& name);

private:
    struct Character {
        Texture::Ptr texture;  // null for a blank
        double xOffset, yOffset, advance;
    };
    struct Row {
        std::vector<std::pair<const Character*, double>> characters;  // with their x
        double width = 0;
    };
    struct Rows {
        std::vector<Row> rows;
        bool cutsWord = false;
    };
    void addCharacter(const XmlElement& description);
    Rows rowsOf(const std::u32string& text, double maxWidth, const Style& style) const;

    Texture::Ptr _texture;
    QString _name;
    double _size = 0;
    double _lineHeight = 0;
    std::map<char32_t, Character> _characters;
    std::map<std::pair<char32_t, char32_t>, double> _kernings;
};

}  // namespace rt
