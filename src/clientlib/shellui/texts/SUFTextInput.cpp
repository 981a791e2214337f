/*
 * Builds an input field from a layout item and checks what was typed into it. build() prepares the
 * prompt's format and leaves the rest to setUp(), which sets the skins, the length limit, the
 * editor and the prompt. The two checks only report; they leave the text as it is.
 */
#include "clientlib/shellui/texts/SUFTextInput.h"

#include "clientlib/shellui/Attributes.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Image.h"

#include <algorithm>

namespace shellui {

const QRectF SUFTextInput::TEXT_INPUT_SCALE_9_GRID(20, 15, 50, 2);

namespace {

void setSkins(SUFTextInput& input, const rt::XmlElement& item, const SUComponentFactory& factory) {
    using Skin = SUFTextInput::Skin;
    const auto looks = attributes::looks(item, factory, 3);
    const auto plain = [](const rt::Texture::Ptr& look) {
        return look ? std::make_shared<rt::Image>(look) : nullptr;
    };
    // Only the normal look can be drawn in nine parts, and only if it exists. A missing look gives
    // a null skin.
    if (looks[0] && item.flag("scale9"))
        input.setSkin(Skin::Normal, std::make_shared<rt::Scale9Image>(
                                        looks[0], SUFTextInput::TEXT_INPUT_SCALE_9_GRID));
    else
        input.setSkin(Skin::Normal, plain(looks[0]));
    input.setSkin(Skin::Focused, plain(looks[1]));
    input.setSkin(Skin::Disabled, plain(looks[2]));
}

}  // namespace

std::shared_ptr<SUFTextInput> SUFTextInput::build(const rt::XmlElement::Ptr& item,
                                                  SUComponentFactory& factory) {
    rt::TextFormat prompt = attributes::textFormat(*item);
    // The prompt shares the item's text format except for its grey, which replaces any colour
    // given there; "align" applies to the prompt, "textAlign" to the typed text.
    prompt.color = 0x999999;
    if (item->hasAttribute("align")) prompt.align = item->attribute("align");

    auto input = std::make_shared<SUFTextInput>();
    input->setUp(*item, factory, prompt);
    return input;
}

void SUFTextInput::setUp(const rt::XmlElement& item, const SUComponentFactory& factory,
                         const rt::TextFormat& promptFormat) {
    setSkins(*this, item, factory);
    const bool isCheckedByScreen = item.attribute("autoCheckMax") == "false";
    (isCheckedByScreen ? sharedLimit() : editor()->maxChars) = item.integer("maxChars");
    editor()->setPassword(item.flag("isPassword"));
    editor()->restrict = item.attribute("restrict");
    setPadding(item.integer("paddingTop", 5), item.integer("paddingRight", 20),
               item.integer("paddingBottom", 5), item.integer("paddingLeft", 20));
    setTextEditorFactory(item.attribute("font", "Arial"), item.number("size", 20),
                         quint32(item.integer("color")), item.attribute("textAlign", "left"),
                         item.attribute("softKeyboardType", "default"), item.flag("multiline"));
    setPromptFormat(promptFormat);
    setPrompt(item.attribute("prompt"));
}

void SUFTextInput::setTextEditorFactory(const QString& font, double size, quint32 color,
                                        const QString& textAlign, const QString& softKeyboardType,
                                        bool multiline) {
    rt::TextFormat format;
    format.font = font;
    format.size = size;
    format.color = color;
    format.align = textAlign;
    editor()->setFormat(format);
    editor()->softKeyboardType = softKeyboardType;
    editor()->isMultiline = multiline;
}

bool SUFTextInput::checkMaxChars() const {
    // The size counts UTF-16 units, so a character outside the basic plane, such as an emoji,
    // counts as two.
    return sharedLimit() <= 0 || text().size() <= sharedLimit();
}

bool SUFTextInput::checkValid() const {
    const auto isAllowed = [](QChar character) {
        const char16_t c = character.unicode();
        const bool isChinese = c >= 0x4E00 && c <= 0x9FA5;
        // Without the bound of 0x80, letters such as "é" would pass too.
        return isChinese || (c < 0x80 && character.isLetterOrNumber());
    };
    // all_of() is true for an empty range, hence the separate test for an empty text.
    return !text().isEmpty() && std::all_of(text().begin(), text().end(), isAllowed);
}

}  // namespace shellui
