/*
 * Holds the colours, font and spacing with which essay passages are parsed and drawn. The course
 * style picks the background, and size and leading change only as a pair through setFontSize().
 */
#pragma once

#include "praxo/common/LearningsMapping.h"
#include "praxo/writing/WritingColors.h"
#include "text/model/DefaultStyleFactory.h"

namespace praxo::essay {

struct EssayStyleFactory : text::DefaultStyleFactory {
    static constexpr quint32 BackgroundColor_Tots = 0xDEF0FF;
    static constexpr quint32 BackgroundColor_Teens = 0xEFEFEF;
    /// Of an answer that the teacher has marked.
    static constexpr quint32 CANNOT_UPLOAD_COLOR = 0x808080;
    static constexpr quint32 DEFAULT_TEXT_CLOOR = WritingColors::TEXT;
    static constexpr int FONT_SIZE = 26;
    static constexpr double LEADING_SHARE = 0.4;

    /// For the style of the course.
    explicit EssayStyleFactory(const QString& type) {
        defaultBackgroundColor =
            LearningsMapping::isTeens(type) ? BackgroundColor_Teens : BackgroundColor_Tots;
        defaultTextColor = underlineColor = DEFAULT_TEXT_CLOOR;
        defaultHintTextColor = WritingColors::HINT;
        cursorColor = WritingColors::CURSOR;
        defaultMonospacedFont = "Arial";
        reset();
    }

    void setFontSize(int size) {
        defaultFontSize = size;
        // The leading is cut to a whole number: size 26 gives 10.4 and so 10, size 16 gives 6.4
        // and so 6.
        defaultLeading = int(size * LEADING_SHARE);
    }
    // Undoes the shrinking that AdjustSubjectiveEssaySize leaves behind in the factory.
    void reset() { setFontSize(FONT_SIZE); }
};

}  // namespace praxo::essay
