#pragma once

#include "orvel/sceneBehaviors/sayTheWord/Coating.h"
#include "plumo/SUContainer.h"
#include "runtime/display/Image.h"
#include "runtime/display/Touch.h"

namespace orvel::sayTheWord {

/// Shows something under a coating that is rubbed away. When a finger is lifted and enough of it
/// has gone, the rest vanishes.
class STWConvas : public plumo::SUContainer {
public:
    STWConvas(const rt::DisplayObject::Ptr& shown, Coating coating);

    /// As the rest vanishes, and at every later lifting of a finger.
    std::function<void()> onUncovered, onTapUncovered;

    void coverAgain(Coating coating);
    bool isCovered() const { return _cover->visible(); }
    void dispose() override;

private:
    void follow(const rt::Touch& touch);
    void rub(QPointF from, QPointF to);
    void endStroke();

    Coating _coating;
    const rt::Image::Ptr _cover;
    /// Where each finger has rubbed last.
    std::map<int, QPointF> _fingers;
};

}  // namespace orvel::sayTheWord
