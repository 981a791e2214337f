#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"
#include "orvel/utils/CommonBlock.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel {

/// A block to choose, with a picture, a text or a symbol on it. It is 6 larger than its size, for
/// its shadow. Its looks leave it touchable; that is the page's to decide.
///
///     const auto option = makeView<OptionBlock>(QSizeF(145, 145));
///     option->setPicture(component.imagePath);
///     option->onChosen = [this, option = option.get()] { judge(*option); };
class OptionBlock : public PageView {
public:
    using Ptr = std::shared_ptr<OptionBlock>;
    using Look = CommonBlock::State;

    /// Without the blue border the right look is plain white.
    explicit OptionBlock(QSizeF size, bool hasBlueBorder = true)
        : _size(size), _hasBlueBorder(hasBlueBorder) {}

    /// Where the picture lies on a block of that size.
    static QRectF pictureBox(QSizeF size);

    // Its content, once it is initialised.
    /// In its pictureBox().
    const SkeletonView::Ptr& setPicture(const QString& path);
    /// In the middle, fitted between the margins.
    const rt::TextField::Ptr& setText(const QString& text, double fontSize, double margin = 0);
    /// In the middle.
    void setSymbol(const rt::DisplayObject::Ptr& symbol);
    /// Shown with the right look: an image is revealed, a movie plays once. The caller places it.
    void setTick(const rt::DisplayObject::Ptr& tick);
    const SkeletonView::Ptr& picture() const { return _picture; }
    const rt::TextField::Ptr& textField() const { return _text; }

    bool isKey = false;
    /// Whether it has the chosen look while a finger is on it.
    bool showsPress = true;
    /// A finger that came down on it was lifted, anywhere. It has the look that it had before the
    /// press.
    std::function<void()> onChosen;

    Look look() const { return _look; }
    /// Only the look: its picture plays on, and no tick shows.
    void show(Look look);
    /// Also rests its picture and forgets a finger that is down.
    void showNormal();
    void showChosen() { show(Look::CHOSEN); }
    void showRight(bool showsTick = true);
    /// The picture stands still and turns grey.
    void showWrong();
    /// White, without border or shadow.
    void showPlain() { show(Look::PLAIN); }

protected:
    void onInit() override;

private:
    void followFinger();

    QSizeF _size;
    bool _hasBlueBorder;
    Look _look = Look::NORMAL;
    rt::MovieClip::Ptr _background;
    SkeletonView::Ptr _picture;
    rt::TextField::Ptr _text;
    rt::DisplayObject::Ptr _tick;
    rt::FingerFollower _finger;
};

}  // namespace orvel
