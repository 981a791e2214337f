/*
 * Gives a word its look and cuts it into blocks that can be coloured one by one. The factory holds
 * the colours and the default format, the parser makes the blocks with the factory's normal style,
 * and the render draws them. WordView joins the three.
 */
#pragma once

#include "text/parser/Markup.h"
#include "text/parser/ParagraphParser.h"
#include "text/render/VisualTextFieldRender.h"

namespace orvel::phonics {

struct PhonicsStyleFactory : text::DefaultStyleFactory {
    static constexpr quint32 NORMAL_COLOR = 0x666666;
    static constexpr quint32 SPECIAL_COLOR = 0x30BDE0;
    static constexpr quint32 SELECT_COLOR = 0xFF0000;

    PhonicsStyleFactory(const QString& fontName, int size)
        : DefaultStyleFactory{.defaultTextColor = NORMAL_COLOR,
                              .defaultFontSize = size,
                              .defaultMonospacedFont = fontName,
                              .align = "center",
                              .bold = true} {}
};

/// One block for each character but the brackets; none of them is markup.
class PhonicsParser : public text::ParagraphParser {
public:
    PhonicsParser() : ParagraphParser(text::ParagraphConst::p1) {}

protected:
    // Splitting on an empty separator also yields empty strings at both ends, which SkipEmptyParts
    // drops. "cake" becomes c, a, k, e, so the index of a block is the index of its letter.
    QStringList cut(const QString& word) const override {
        return QString(word).remove('[').remove(']').split("", Qt::SkipEmptyParts);
    }
    text::TextGroup::Ptr createGroup(const QString& letter) const override {
        return groupOf(std::make_shared<text::TextBlock>(letter, styleFactory().normal()),
                       text::TextGroup::TYPE_P0);
    }
};

class PhonicsRender : public text::VisualTextFieldRender {
public:
    void setNativeWidth(double width) { setWidth(width + 10); }
    // The default format must have a size, as it is dereferenced unchecked.
    double fontSize() const { return *nativeText().defaultFormat().size; }
    void setFontSize(int size) {
        setDefaultTextFormat(text::TextStyle().setFontSize(size).textFormat());
    }
};

}  // namespace orvel::phonics
