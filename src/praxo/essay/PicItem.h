#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "praxo/common/view/TapOrHold.h"

#include <list>

namespace praxo::essay {

/// A window, "movieBg", onto a picture that may be larger. The finger drags the picture, and an
/// arrow at each side where there is more to see moves it step by step.
class PicItem : public shellui::SUContainer {
public:
    static constexpr double TWEEN_TIME = 0.1;

    void onCreateComplete() override;
    /// Shows the picture, which may be null, in the middle of the small window. Under a sound
    /// button the window begins lower.
    void init(const shellui::SUSkeletonMovie::Ptr& image, bool containSound = true);
    void beSmall() { setSmall(true); }
    void beBig() { setSmall(false); }
    /// Takes the picture away.
    void destroy();

    QRectF window() const;
    QRectF picture() const { return {QPointF(_holder->x(), _holder->y()), _size}; }

private:
    struct Arrow {
        const char* name;
        QPointF way;  // of the picture
    };
    static const Arrow ARROWS[4];

    void setSmall(bool isSmall);
    void layOut();
    /// The nearest place at which the picture leaves no gap, or is centred where it is smaller.
    QPointF limited(QPointF corner) const;
    bool canMove(QPointF way) const;
    void moveTo(QPointF corner);
    void showArrows();
    void step(const Arrow& arrow);
    void drag(const rt::Touch& touch);

    rt::Sprite::Ptr _holder = std::make_shared<rt::Sprite>();  // at the picture's top left corner
    QSizeF _size{0, 0};
    bool _hasSound = true;
    bool _isSmall = true;
    QPointF _grip;
    const Arrow* _held = nullptr;
    std::list<TapOrHold> _gestures;
    rt::Lifetime _stepLife;
};

}  // namespace praxo::essay
