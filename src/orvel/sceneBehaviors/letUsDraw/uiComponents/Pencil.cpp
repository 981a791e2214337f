/*
 * Fits the pencil's movie into a fixed box and colours its bones in the tones of one colour.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/Pencil.h"

#include "orvel/sceneBehaviors/common/colouring/ColouringPicture.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"

namespace orvel::letUsDraw {

Pencil::Pencil(const plumo::SUSkeletonMovie::Ptr& movie, const PencilColor& color) : _color(color) {
    tint(*movie);
    stretchInto(*movie, {0, 0, WIDTH, HEIGHT});
    addChild(movie);
    setPivotX(WIDTH / 2);
}

void Pencil::tint(const plumo::SUSkeletonMovie& figure) const {
    const auto& [main, light, middle, dark] = _color;
    int bone = 0;
    for (const quint32 tone : {light, dark, middle, middle, light, middle, dark}) {
        // The count goes on past a bone without a picture, so each tone keeps its bone: the
        // second, dark, belongs to "color2".
        const auto image =
            ColouringPicture::imageOn(*figure.armature(), "color" + QString::number(++bone));
        if (image) image->setColor(tone);
    }
}

}  // namespace orvel::letUsDraw
