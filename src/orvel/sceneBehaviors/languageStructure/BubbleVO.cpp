/*
 * Turns question components into dialogue sentences and picks one font size for a group of them.
 * of() leaves the font unset, so fitFont() has to run over the finished list before the sentences
 * are shown.
 */
#include "orvel/sceneBehaviors/languageStructure/BubbleVO.h"

#include "orvel/utils/TextFieldUtil.h"
#include "plumo/TTF.h"
#include "text/model/FontFit.h"

namespace orvel::languageStructure {
namespace {

constexpr int MAX_FONT_SIZE = 42;
constexpr double TEXT_FIELD_WIDTH = 440;

}  // namespace

BubbleVO BubbleVO::of(const QuestionComponentVO& component) {
    BubbleVO sentence;
    sentence.text = component.text;
    // Mixed endings go as well: "Hi.\r\n" loses first the \n and then the \r.
    while (sentence.text.endsWith('\n') || sentence.text.endsWith('\r'))
        sentence.text.chop(1);
    if (component.resources) sentence.soundPaths = component.resources->soundPaths;
    sentence.isOnLeftSide = component.isKey;
    sentence.isNull = false;
    return sentence;
}

void fitFont(std::vector<BubbleVO>& sentences, const QString& font, double height) {
    QStringList texts;
    for (const BubbleVO& sentence : sentences)
        texts << sentence.text;
    rt::NativeText ruler;
    ruler.setWidth(TEXT_FIELD_WIDTH);
    // Measured as one text, with each sentence on a new line, so a long sentence makes the others
    // smaller too.
    ruler.setHtml(texts.join("<br>"));

    const auto fits = [&](int size) {
        rt::TextFormat format;
        format.font = font;
        format.size = size;
        ruler.setDefaultFormat(format);
        return ruler.textHeight() <= height - plumo::TTF::VERTICAL_GAPPING;
    };
    const int size = text::shrinkFontUntil(MAX_FONT_SIZE, fits, TextFieldUtil::SMALLEST_SIZE);
    for (BubbleVO& sentence : sentences) {
        sentence.fontSize = size;
        sentence.fontName = font;
    }
}

}  // namespace orvel::languageStructure
