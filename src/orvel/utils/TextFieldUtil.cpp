/*
 * Finds font sizes at which texts fit their fields. Fitting a field takes two passes: the first
 * measures single words in screen pixels on a ruler that does not wrap, the second tries the whole
 * text in the field itself, in design units. The second starts from the size that the first has
 * left, so a long word counts even where the wrapped text would fit.
 */
#include "orvel/utils/TextFieldUtil.h"

#include "plumo/TTF.h"
#include "runtime/display/Screen.h"
#include "runtime/text/NativeText.h"
#include "text/model/FontFit.h"

#include <QRegularExpression>

namespace orvel {
namespace {

using plumo::TTF;

constexpr int WORD_MARGIN = 2;  // pixels

/// In pixels of the screen.
int sizeForWords(const rt::TextField& field, double scale) {
    // With 100 units left beside the gap and a scale of 2, a word has to be narrower than 198
    // pixels.
    const int limit = int((field.width() - TTF::HORIZONTAL_GAPPING) * scale) - WORD_MARGIN;
    int size = int(field.fontSize() * scale);
    rt::NativeText ruler;
    ruler.wordWrap = false;
    rt::TextFormat format = field.format();
    const auto fits = [&](int tried) {
        format.size = tried;
        ruler.setDefaultFormat(format);
        return ruler.textWidth() < limit;
    };

    // A Han character ends a word like a space does, since a line may break beside it. Only the
    // runs between such places have to stay whole.
    static const QRegularExpression breaks("[ \r\n]|\\p{Han}");
    for (const QString& word :
         TextFieldUtil::measured(field).text().split(breaks, Qt::SkipEmptyParts)) {
        ruler.setText(word);
        // Each word starts from the size left by the one before. The bound never lies above the
        // start: a size of 3 gets 3, not 4.
        size = text::shrinkFontUntil(size, fits, std::min(size, TextFieldUtil::SMALLEST_SIZE));
    }
    return size;
}

}  // namespace

int TextFieldUtil::autoScaleTextField(rt::TextField& field) {
    const double scale = rt::Screen::current().contentScaleFactor();
    const QSizeF room(field.width() - TTF::HORIZONTAL_GAPPING,
                      field.height() - TTF::VERTICAL_GAPPING);
    const auto fits = [&](int tried) {
        // Each try changes the field itself, because its own layout is what is measured.
        field.setFontSize(tried);
        const QRectF bounds = field.textBounds();
        return bounds.width() <= room.width() && bounds.height() <= room.height();
    };
    // Back to design units, rounded down so that the words still fit: 31 pixels at a scale of 2
    // give 15.
    const int size = int(sizeForWords(field, scale) / scale);
    return text::shrinkFontUntil(size, fits, std::min(size, SMALLEST_SIZE));
}

double TextFieldUtil::shareSmallestSize(const std::vector<rt::TextField::Ptr>& fields,
                                        double largest) {
    double size = largest;
    // Read all before setting any: sizes of 30 and 24 make both 24. Without fields the answer is
    // the largest size allowed.
    for (const auto& field : fields)
        if (field) size = std::min(size, field->fittedFontSize());
    for (const auto& field : fields)
        if (field) field->setFontSize(size);
    return size;
}

rt::NativeText TextFieldUtil::measured(const rt::TextField& field) {
    rt::NativeText text;
    text.setWidth(field.width());
    text.setHeight(field.height());
    text.setDefaultFormat(field.format());
    field.isHtml() ? text.setHtml(field.text()) : text.setText(field.text());
    return text;
}

}  // namespace orvel
