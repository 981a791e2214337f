#pragma once

#include "clientlib/shellui/Attributes.h"
#include "clientlib/shellui/UIHelper.h"

namespace plumo {

struct AlignType {
    static inline const QString HORIZONTAL = "horizontal";
    static inline const QString VERTICAL = "vertical";
};

/// The shell's helper, with the same screen, and the rules in which themes differ.
class UIHelper : public shellui::UIHelper {
public:
    /// Of captions and text fields whose items name none.
    static inline QString defaultUICompFontName = "Courier New";

    /// The number that the text begins with; when it ends in "%", that share of the total. 0 for a
    /// text that is not valid.
    static double resolveAbsOrPercentValue(const QString& text, double total = 0);
    /// It begins with a number and has one "%" at most.
    static bool isValidAbsOrPercentValue(const QString& text);
    /// Unlike resolveCoordinateY it passes over what follows the number.
    static double resolveCoordinateX(const QString& text, bool allowExpression = false,
                                     const rt::DisplayObject* target = nullptr);

    /// Puts the pivot at the middle or the far edge; "left" and "top" leave it where it is.
    static void alignHorizontal(rt::DisplayObject& view, const QString& align);
    static void alignVertical(rt::DisplayObject& view, const QString& align);

    /// Its make() gives images that stretch only in the centre.
    static shellui::attributes::Skin createScale9Texture(rt::Texture::Ptr texture,
                                                         const QRectF& centre) {
        return {std::move(texture), centre};
    }
};

}  // namespace plumo
