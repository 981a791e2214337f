/*
 * Draws one letter cell whose state is kept nowhere but in the current frame of its background
 * clip. setState() turns a State into a frame and state() reads it back, so both need an
 * initialised cell.
 */
#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::findAndMatch {

/// One letter of the grid, on the frames of "BgMc".
class GridView : public PageView {
public:
    using Ptr = std::shared_ptr<GridView>;
    // The values are frame numbers of "BgMc", so their order must match its frames.
    enum State { NORMAL, SELECTED, FOUND };

    static constexpr double SIZE = 60;

    QPoint mPosition;

    void setChar(QChar letter) { _text->setText(letter); }
    State state() const { return State(_background->currentFrame()); }
    /// A found one takes no touches.
    void setState(State state) {
        _background->setCurrentFrame(state);
        setTouchable(state != FOUND);
    }

protected:
    void onInit() override {
        PageView::onInit();
        _background = getItem<rt::MovieClip>("BgMc");
        // A clip that played on would change the frame, and with it the state.
        _background->stop();
        _text = makeText(SIZE, SIZE, " ", FONT_SIZE);
        addChild(_text);
    }

private:
    static constexpr double FONT_SIZE = 36;

    rt::MovieClip::Ptr _background;
    rt::TextField::Ptr _text;
};

}  // namespace orvel::findAndMatch
