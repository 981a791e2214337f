/*
 * Shows a block whose background frame follows its look, with content above it, and tells onChosen
 * when a press ends. _look is the lasting state; a press changes only the background frame, so a
 * drop or a cancel can restore it from _look. show() is the common path of all looks, and the
 * other methods add what belongs to theirs, such as the tick or a resting picture.
 */
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/UIHelper.h"

namespace orvel {
namespace {

using plumo::UIHelper;

constexpr QPointF PICTURE_PLACE{5, 5};
constexpr double PICTURE_SHARE = 0.95;

}  // namespace

QRectF OptionBlock::pictureBox(QSizeF size) {
    // A block of 145 gives a box of 137.75 that starts at (5, 5), so 2.25 stay free at the right
    // and bottom.
    return {PICTURE_PLACE, size * PICTURE_SHARE};
}

void OptionBlock::onInit() {
    PageView::onInit();
    auto frames =
        mSceneHelperPlugin->createCommonBlockTexturesWithAllType(_size.width(), _size.height());
    if (!_hasBlueBorder) frames[Look::RIGHT] = frames[Look::PLAIN];
    _background = std::make_shared<plumo::SUSMovieClip>(frames);
    addChildAt(_background, 0);
    followFinger();
}

const SkeletonView::Ptr& OptionBlock::setPicture(const QString& path) {
    if (_picture) _picture->removeFromParent(true);
    _picture = makeView<SkeletonView>(path, pictureBox(_size));
    _picture->setTouchable(false);
    // Index 1 is just above the background, so the content lies under a tick, whichever of them is
    // set first.
    addChildAt(_picture, 1);
    return _picture;
}

const rt::TextField::Ptr& OptionBlock::setText(const QString& text, double fontSize,
                                               double margin) {
    if (_text) _text->removeFromParent(true);
    // With a width of 145 and a margin of 10 the text is 125 wide and starts at 10.
    _text = makeText(_size.width() - 2 * margin, _size.height(), text, fontSize);
    _text->setX(margin);
    TextFieldUtil::autoScaleTextField(*_text);
    addChildAt(_text, 1);
    return _text;
}

void OptionBlock::setSymbol(const rt::DisplayObject::Ptr& symbol) {
    // Worked out once from the present size, so the symbol must have its final size by now.
    symbol->setPosition(UIHelper::half(_size.width() - symbol->width()),
                        UIHelper::half(_size.height() - symbol->height()));
    symbol->setTouchable(false);
    addChildAt(symbol, 1);
}

void OptionBlock::setTick(const rt::DisplayObject::Ptr& tick) {
    if (_tick) _tick->removeFromParent(true);
    _tick = tick;
    tick->setVisible(false);
    tick->setTouchable(false);
    addChild(tick);
}

void OptionBlock::followFinger() {
    _finger.carries = false;
    _finger.onGrab = [this](const auto&) {
        if (showsPress && _look == Look::NORMAL) _background->setCurrentFrame(Look::CHOSEN);
    };
    _finger.onCancel = [this](const auto&) { _background->setCurrentFrame(_look); };
    _finger.onDrop = [this](const auto&) {
        _background->setCurrentFrame(_look);
        // The page may have made the block untouchable during the press, so this is asked again.
        // The copy lets the handler replace onChosen while it runs.
        if (const auto tell = onChosen; tell && touchable()) tell();
    };
    _finger.watch(rt::shared(this));
}

void OptionBlock::show(Look look) {
    _look = look;
    _background->setCurrentFrame(look);
    if (_tick) _tick->setVisible(false);
    if (!_picture) return;
    const bool isGrey = look == Look::WRONG;
    _picture->setFilter(isGrey ? shellui::greyFilter() : nullptr);
}

void OptionBlock::showNormal() {
    _finger.letGo();
    show(Look::NORMAL);
    if (_picture) _picture->stop();
}

void OptionBlock::showRight(bool showsTick) {
    // Comes first, because show() hides the tick.
    show(Look::RIGHT);
    if (!_tick || !showsTick) return;
    _tick->setVisible(true);
    // A tick of any other kind just becomes visible.
    if (const auto movie = std::dynamic_pointer_cast<plumo::SUSkeletonMovie>(_tick))
        movie->play(1);
    else if (const auto image = std::dynamic_pointer_cast<rt::Image>(_tick))
        mSceneHelperPlugin->playRightMovie(image);
}

void OptionBlock::showWrong() {
    show(Look::WRONG);
    if (_picture) _picture->stop();
}

}  // namespace orvel
