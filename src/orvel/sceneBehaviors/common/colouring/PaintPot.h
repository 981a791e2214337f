#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel {

/// A palette, a brush or a pen: its item "empty", or a container whose item "color" is tinted.
/// It begins empty.
class PaintPot : public PageView {
public:
    explicit PaintPot(QString paintedItem) : _paintedItem(std::move(paintedItem)) {}

    bool isEmpty() const { return _empty->visible(); }
    void showEmpty() { switchView(true); }
    void showWithColor() { switchView(false); }
    quint32 color() const { return _paint->color(); }
    void setColor(quint32 rgb) { _paint->setColor(rgb); }

    void onCreateComplete() override {
        _empty = getItem("empty");
        _painted = getItem<plumo::SUContainer>(_paintedItem);
        _paint = _painted->getItem<rt::Image>("color");
        showEmpty();
    }

private:
    void switchView(bool isEmpty) {
        _empty->setVisible(isEmpty);
        _painted->setVisible(!isEmpty);
    }

    const QString _paintedItem;
    rt::DisplayObject::Ptr _empty;
    plumo::SUContainer::Ptr _painted;
    rt::Image::Ptr _paint;
};

}  // namespace orvel
