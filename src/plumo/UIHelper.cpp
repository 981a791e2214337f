/*
 * Turns layout texts into lengths, coordinates and pivots. Numbers are read from the start of a
 * text, and valueOf() decides whether they are shares of a total.
 */
#include "plumo/UIHelper.h"

#include "runtime/base/LeadingNumber.h"

namespace plumo {

namespace {

double valueOf(const QString& text, double number, double total) {
    // Only a "%" at the very end counts: "25%" of 800 is 200, but "25%x" stays 25.
    return text.endsWith('%') ? number * total / 100 : number;
}

}  // namespace

double UIHelper::resolveAbsOrPercentValue(const QString& text, double total) {
    return isValidAbsOrPercentValue(text) ? valueOf(text, *rt::leadingNumber(text), total) : 0;
}

bool UIHelper::isValidAbsOrPercentValue(const QString& text) {
    return text.count('%') <= 1 && rt::leadingNumber(text).has_value();
}

double UIHelper::resolveCoordinateX(const QString& text, bool allowExpression,
                                    const rt::DisplayObject* target) {
    // A text that begins with a number does not reach the shell's expressions: "10+5" gives 10.
    if (const auto number = rt::leadingNumber(text)) return valueOf(text, *number, screenWidth);
    return shellui::UIHelper::resolveCoordinateX(text, allowExpression, target);
}

void UIHelper::alignHorizontal(rt::DisplayObject& view, const QString& align) {
    if (const auto anchor = anchorX(view, align)) view.setPivotX(*anchor);
}

void UIHelper::alignVertical(rt::DisplayObject& view, const QString& align) {
    if (const auto anchor = anchorY(view, align)) view.setPivotY(*anchor);
}

}  // namespace plumo
