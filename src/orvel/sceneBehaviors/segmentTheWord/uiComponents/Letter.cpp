/*
 * Swaps a letter between still text and a moving skeleton, and glides it from place to place. All
 * glides go through glide(), which ends the motion before, comes to rest on arrival and then calls
 * back. It does not start the skeleton: a letter that was held keeps it until it lands, and one
 * that rested flies as text.
 */
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/Letter.h"

namespace orvel::segmentTheWord {

namespace {

// Reaches from 10 to 90 across a cell of 100, and from -20 to 100 down. The text box below is 20
// larger on each side, 120 by 160.
constexpr QRectF TOUCH_AREA{10, -20, 80, 120};
/// Room for a bold "m", and for what hangs below the line.
constexpr QRectF TEXT_BOX = TOUCH_AREA.adjusted(-20, -20, 20, 20);
constexpr double PUT_SECONDS = 1;
constexpr double HOME_SECONDS = 0.4;

}  // namespace

void Letter::setUpText(rt::TextField& field) {
    field.setPosition(TEXT_BOX.topLeft());
    field.setWidth(TEXT_BOX.width());
    field.setHeight(TEXT_BOX.height());
    field.setFontSize(SIZE);
    field.setBold(true);
}

void Letter::onInit() {
    PageView::onInit();
    _movie = mViewAssetsBundlePlugin->createComponentItemByName<plumo::SUSkeletonMovie>(
        "LetterLibrary", letter);
    // A character without a skeleton stays text throughout, which active() and rest() allow for.
    if (_movie) addChild(_movie);
    _text = makeText(SIZE, SIZE, letter, SIZE);
    setUpText(*_text);
    addChild(_text);
    rest();
}

rt::DisplayObject::Ptr Letter::hitTest(QPointF point, bool forTouch) {
    if (forTouch && !(visible() && touchable() && _text->visible())) return nullptr;
    return TOUCH_AREA.contains(point) ? rt::shared(this) : nullptr;
}

void Letter::active() {
    endMotion();
    if (!_movie) return;
    _text->setVisible(false);
    _movie->setVisible(true);
    _movie->play();
}

void Letter::rest() {
    _isGliding = false;
    _text->setVisible(true);
    if (_movie) {
        _movie->setVisible(false);
        _movie->stop();
    }
}

void Letter::endMotion() {
    cancelSteps();
    // A letter that is merely held is not gliding and keeps its skeleton, so it can fly on with
    // it.
    if (_isGliding) rest();
}

void Letter::placeAt(QPointF place) {
    cancelSteps();
    setPosition(place);
    rest();
}

// onArrival comes after rest(), so it finds the letter as text.
void Letter::glide(QPointF place, double seconds, std::function<void()> onArrival) {
    endMotion();
    _isGliding = true;
    steps()
        .tween(rt::shared(this), seconds, {{"x", place.x()}, {"y", place.y()}}, "easeInOutBack")
        .then([this] { rest(); })
        .then(std::move(onArrival))
        .run();
}

void Letter::moveTo(QPointF place, std::function<void()> onArrival) {
    glide(place, PUT_SECONDS, std::move(onArrival));
}

void Letter::reset() {
    glide({originX, 0}, HOME_SECONDS);
}

void Letter::moToCorrectPos() {
    glide({correctX, 0}, HOME_SECONDS);
}

}  // namespace orvel::segmentTheWord
