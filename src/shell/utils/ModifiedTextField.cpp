/*
 * Builds the field as the base class does, then swaps a font whose name contains "Heiti" or is
 * exactly "黑体".
 */
#include "shell/utils/ModifiedTextField.h"

#include "shell/constant/EmbedFontConfig.h"

std::shared_ptr<shellui::SUSTextField> ModifiedTextField::build(
    const rt::XmlElement::Ptr& item, shellui::SUComponentFactory& factory) {
    const auto field = SUSTextField::build(item, factory);
    const QString& font = field->fontName();
    if (font.contains("Heiti") || font == "黑体") field->setFontName(EmbedFontConfig::font_StHeiti);
    return field;
}
