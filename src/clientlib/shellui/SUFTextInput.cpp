/*
 * Builds a text input from a layout item and checks what was typed into it. build() sets skins and
 * limits, then padding, the format of the editor and the prompt. permitMaxChar is static, one
 * limit for all inputs: building can write it and checkMaxChars() reads it.
 */
#include "clientlib/shellui/SUFTextInput.h"

#include "clientlib/shellui/Attributes.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Image.h"

#include <algorithm>

namespace shellui {

// The middle cell spans x 20 to 70 and y 15 to 17; the corners around it keep their size.
const QRectF SUFTextInput::TEXT_INPUT_SCALE_9_GRID(20, 15, 50, 2);

namespace {

void setSkins(SUFTextInput& input, const rt::XmlElement& item, const SUComponentFactory& factory) {
    using Skin = SUFTextInput::Skin;
    const auto looks = attributes::looks(item, factory, 3);
    const auto plain = [](const rt::Texture::Ptr& look) {
        return look ? std::make_shared<rt::Image>(look) : nullptr;
    };
    // Only the normal skin can be sliced. A missing texture sets a null skin, with or without
    // "scale9".
    if (looks[0] && item.flag("scale9"))
        input.setSkin(Skin::Normal, std::make_shared<rt::Scale9Image>(
                                        looks[0], SUFTextInput::TEXT_INPUT_SCALE_9_GRID));
    else
        input.setSkin(Skin::Normal, plain(looks[0]));
    input.setSkin(Skin::Focused, plain(looks[1]));
    input.setSkin(Skin::Disabled, plain(looks[2]));
}

void setLimits(SUFTextInput& input, const rt::XmlElement& item) {
    rt::TextEditor& editor = *input.editor();
    const int maxChars = item.integer("maxChars");
    // With "false" the editor gets no limit from the item; the number is kept for checkMaxChars(),
    // which tests only when it is called.
    if (item.attribute("autoCheckMax") == "false")
        SUFTextInput::permitMaxChar = maxChars;
    else
        editor.maxChars = maxChars;
    editor.setPassword(item.flag("isPassword"));
    editor.restrict = item.attribute("restrict");
}

}  // namespace

std::shared_ptr<SUFTextInput> SUFTextInput::build(const rt::XmlElement::Ptr& item,
                                                  SUComponentFactory& factory) {
    auto input = std::make_shared<SUFTextInput>();
    setSkins(*input, *item, factory);
    setLimits(*input, *item);
    input->setPadding(item->integer("paddingTop", 5), item->integer("paddingRight", 20),
                      item->integer("paddingBottom", 5), item->integer("paddingLeft", 20));
    input->setTextEditorFactory(
        item->attribute("font", "Arial"), item->number("size", 20), quint32(item->integer("color")),
        item->attribute("textAlign", "left"), item->attribute("softKeyboardType", "default"),
        item->flag("multiline"));

    rt::TextFormat format = attributes::textFormat(*item);
    // The prompt has this grey whatever "color" says, and "align" moves the prompt alone: the
    // typed text follows "textAlign".
    format.color = 0x999999;
    if (item->hasAttribute("align")) format.align = item->attribute("align");
    input->setPromptFormat(format);
    input->setPrompt(item->attribute("prompt"));
    return input;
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
    // A limit of zero or less means none. With 10, a text of 10 UTF-16 units passes and one of 11
    // does not.
    return permitMaxChar <= 0 || text().size() <= permitMaxChar;
}

bool SUFTextInput::checkValid() const {
    const auto isAllowed = [](QChar character) {
        const char16_t c = character.unicode();
        // The ASCII bound below is needed because isLetterOrNumber() also accepts letters of other
        // scripts. "abc1" passes, "a_b" and an empty text do not.
        const bool isChinese = c >= 0x4E00 && c <= 0x9FA5;
        return isChinese || (c < 0x80 && character.isLetterOrNumber());
    };
    return !text().isEmpty() && std::all_of(text().begin(), text().end(), isAllowed);
}

}  // namespace shellui
