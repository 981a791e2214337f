/*
 * Lets the pupil draw a line from one item to another and keeps the two as partners. The setters
 * store a value, mark it in mChanged and ask for a single validate() on the next frame, which
 * turns the marks into looks. Touches enter at onTouchHandler(), which passes a finger outside the
 * item to drag() or drop(); these ask searchPartnerCallback what lies under it. Partners hold weak
 * references to each other, and once they are paired the line is drawn by the positive one.
 */
#include "orvel/sceneBehaviors/matching/uiComponents/SpiderObjectBaseView.h"

#include "runtime/display/Bar.h"
#include "runtime/display/EachFrame.h"

namespace orvel::matching {

namespace {

constexpr quint32 BLUE_COLOR = 0x32B1E7;
constexpr quint32 RED_COLOR = 0xFE5656;
constexpr quint32 WHITE_COLOR = 0xFFFFFF;

}  // namespace

void SpiderObjectBaseView::onInitChildren() {
    quadSize = getItem<rt::Quad>("quadSize");
    imgWhiteLine = getItem<rt::Image>("imgWhiteLine");
    imgWhiteCircle = getItem<rt::Image>("imgWhiteCircle");
    quadSize->setVisible(false);
    imgWhiteLine->setTouchable(false);
    getItem<plumo::SUSImage>("imgWhiteLine")->includeInLayout = false;
    updateLineStatus();
}

// An equal value neither marks anything nor asks for a frame, so repeated calls during a drag cost
// nothing.
template <class T>
void SpiderObjectBaseView::change(T& setting, const T& value, bool& mark) {
    if (setting == value) return;
    setting = value;
    mark = true;
    validateSoon();
}

// A null question is stored too, but its mark stays set in validate() until a real question comes.
void SpiderObjectBaseView::setData(const QuestionVO::Ptr& question) {
    change(mData, question, mChanged.data);
}

void SpiderObjectBaseView::setTouchStatus(TouchStatus status) {
    change(_touchStatus, status, mChanged.touch);
}

void SpiderObjectBaseView::setConnectionStatus(ConnectionStatus status) {
    change(_connectionStatus, status, mChanged.connection);
}

void SpiderObjectBaseView::setSizeNeedZoomIn(bool zooms) {
    change(_zoomsIn, zooms, mChanged.zoomIn);
}

void SpiderObjectBaseView::setSizeNeedZoomOut(bool zooms) {
    change(_zoomsOut, zooms, mChanged.zoomOut);
}

void SpiderObjectBaseView::setBackground(const rt::MovieClip::Ptr& background) {
    if (background == mcBackground) return;
    if (mcBackground) mcBackground->removeFromParent(true);
    mcBackground = background;
    // Index 1 keeps the background above the first child and below the others, so the item needs a
    // child before this call.
    addChildAt(background, 1);
}

void SpiderObjectBaseView::setBlock(double width, double height, bool hasBlueBorder) {
    setBackground(std::make_shared<rt::MovieClip>(
        mSceneHelperPlugin->createCommonBlockTextures(width, height, hasBlueBorder)));
}

double SpiderObjectBaseView::width() const {
    return quadSize ? quadSize->width() : PageView::width();
}

// Until measureSize() clears the marks, a quad of 100 answers 130 when it is about to zoom in and
// 80 when it is about to zoom out. Zooming in wins if both are pending.
double SpiderObjectBaseView::height() const {
    if (!quadSize) return PageView::height();
    if (_zoomsIn && mChanged.zoomIn) return quadSize->height() + sizeZoomInDiff;
    if (_zoomsOut && mChanged.zoomOut) return quadSize->height() - sizeZoomOutDiff;
    return quadSize->height();
}

QPointF SpiderObjectBaseView::circleGlobalPosition() const {
    return localToGlobal({imgWhiteCircle->x(), imgWhiteCircle->y()});
}

// Only the quad counts, though it is invisible: a line that reaches out of the item does not widen
// its area.
bool SpiderObjectBaseView::containsPoint(QPointF localPoint, bool) {
    return quadSize->getBounds().contains(localPoint);
}

void SpiderObjectBaseView::validateSoon() {
    if (std::exchange(_awaitsFrame, true)) return;
    rt::eachFrame(_life.token(), [this](double) {
        // Cleared before validate(), so that a setter called in there can ask for another frame.
        _awaitsFrame = false;
        validate();
        return false;
    });
}

// The order matters. Touch and connection both set the background's frame and the circle's colour,
// so the later one wins: an item that is released and judged wrong in the same frame ends up red.
// The line comes last because updateConnectionStatus() marks it.
void SpiderObjectBaseView::validate() {
    measureSize();
    if (mData && std::exchange(mChanged.data, false)) {
        updateProperties();
        updateLayout();
    }
    if (std::exchange(mChanged.touch, false)) updateTouchStatus();
    if (std::exchange(mChanged.connection, false)) updateConnectionStatus();
    if (std::exchange(mChanged.line, false)) updateLineStatus();
}

void SpiderObjectBaseView::measureSize() {
    mChanged.zoomIn = mChanged.zoomOut = false;
}

void SpiderObjectBaseView::showLook(CommonBlock::State look, quint32 circleColor) {
    if (mcBackground)
        mcBackground->setCurrentFrame(look < mcBackground->numFrames() ? look
                                                                       : CommonBlock::NORMAL);
    imgWhiteCircle->setColor(circleColor);
}

// A released item goes back to the normal frame, but its circle stays blue while it has a partner.
void SpiderObjectBaseView::updateTouchStatus() {
    if (_touchStatus == TouchStatus::Touch) return showLook(CommonBlock::CHOSEN, BLUE_COLOR);
    showLook(CommonBlock::NORMAL, partnerItemView() ? BLUE_COLOR : WHITE_COLOR);
}

// The line's colour and thickness are only stored here; the mark set below makes validate() draw
// them in the same pass. A judged line is 4 thick instead of 2, and its item can be touched again
// only after another status has been shown.
void SpiderObjectBaseView::updateConnectionStatus() {
    using enum ConnectionStatus;
    const auto show = [this](CommonBlock::State look, quint32 color) {
        showLook(look, color);
        _line.color = color;
    };
    switch (_connectionStatus) {
        case Normal:
            show(CommonBlock::NORMAL, WHITE_COLOR);
            break;
        case DrawingLine:
            show(CommonBlock::CHOSEN, BLUE_COLOR);
            break;
        case Connected:
            show(CommonBlock::NORMAL, BLUE_COLOR);
            break;
        case Right:
            show(rightLook, BLUE_COLOR);
            break;
        case Wrong:
            show(CommonBlock::WRONG, RED_COLOR);
            break;
    }
    const bool isJudged = _connectionStatus == Right || _connectionStatus == Wrong;
    setTouchable(!isJudged);
    _line.thickness = isJudged ? FAT_LINE_HEIGHT : THIN_LINE_HEIGHT;
    mChanged.line = true;
    // One item of the pair is enough: the positive one holds the line, and
    // disconnectWidthPartner() frees the other as well.
    if (_connectionStatus == Wrong && role == ROLE_POSITIVE) blinkAndComeApart();
}

void SpiderObjectBaseView::blinkAndComeApart() {
    steps().blink({imgWhiteLine}).then([this] { disconnectWidthPartner(); }).run();
}

void SpiderObjectBaseView::updateLineStatus() {
    imgWhiteLine->setVisible(_line.isShown);
    if (!_line.isShown) return;
    imgWhiteLine->setColor(_line.color);
    // The bar still has the turn of the last line, so it is set straight before it gets its new
    // height.
    imgWhiteLine->setRotation(0);
    imgWhiteLine->setHeight(2 * _line.thickness);  // half of its picture is clear
    rt::layBar(*imgWhiteLine, _line.way.p1(), _line.way.p2());
}

// Keeps the line in the item's own coordinates, from its circle to the finger. A positive item
// draws only to the right or down, a native one only to the left or up. With a positive circle at
// x = 200 and the finger at x = 150, dx is -50 and the line stays as it was. A new line starts
// blue and thin, as the thickness falls back to its default.
void SpiderObjectBaseView::drawRealTimeLine(QPointF globalEndPosition) {
    const QLineF way({imgWhiteCircle->x(), imgWhiteCircle->y()}, globalToLocal(globalEndPosition));
    const double forwards = isHorizontal ? way.dx() : way.dy();
    if (role == ROLE_POSITIVE ? forwards < 0 : forwards > 0) return;
    _line = {.way = way, .color = BLUE_COLOR, .isShown = true};
    mChanged.line = true;
    validateSoon();
}

// To be called on the positive item. Both are freed first, since disconnectWidthPartner() wipes
// the line and sets former partners to Normal; done later, it would undo the new pair.
void SpiderObjectBaseView::connectPartnerForPositiveRole(SpiderObjectBaseView& nativeRoleItem) {
    nativeRoleItem.disconnectWidthPartner();
    disconnectWidthPartner();
    _partner = rt::shared(&nativeRoleItem);
    nativeRoleItem._partner = rt::shared(this);
    drawRealTimeLine(nativeRoleItem.circleGlobalPosition());
    setConnectionStatus(ConnectionStatus::Connected);
    nativeRoleItem.setConnectionStatus(ConnectionStatus::Connected);
}

// Wipes the line at once, without waiting for a frame. An item without a partner keeps its
// connection status, so callers that need Normal set it themselves.
void SpiderObjectBaseView::disconnectWidthPartner() {
    _line = {};
    updateLineStatus();
    // Emptied before the partner is called, which ends the mutual calls: the partner calls back,
    // finds no partner here and the chain stops.
    const Ptr partner = std::exchange(_partner, {}).lock();
    if (!partner) return;
    setConnectionStatus(ConnectionStatus::Normal);
    partner->disconnectWidthPartner();
}

void SpiderObjectBaseView::resetStatus() {
    // First, so that the last step of a blink cannot come later and break a new pair.
    cancelSteps();
    disconnectWidthPartner();
    setTouchStatus(TouchStatus::None);
    setConnectionStatus(ConnectionStatus::Normal);
}

void SpiderObjectBaseView::onTouchHandler(rt::TouchPhase phase, QPointF global) {
    using enum rt::TouchPhase;
    // The touched item moves in front of its siblings, so that its line is not covered by them.
    if (phase == Began)
        return parent()->setChildIndex(rt::shared(this), parent()->numChildren() - 1);
    if (_touchStatus != TouchStatus::Touch) return;

    const bool isOutside = !liesUnder(global);
    if (phase == Moved && isOutside) return drag(global);
    if (phase == Ended && isOutside) return drop(global);
    // A finger that stayed within the item leaves an existing pair alone; without a partner, the
    // line drawn so far goes.
    if (phase != Moved && !partnerItemView()) disconnectWidthPartner();
}

// Leaving the item breaks its pair, so a line can be drawn anew from either end. This comes before
// the drawing because it wipes the line.
void SpiderObjectBaseView::drag(QPointF global) {
    if (partnerItemView()) disconnectWidthPartner();
    drawRealTimeLine(global);
    setConnectionStatus(ConnectionStatus::DrawingLine);
    if (searchPartnerCallback) searchPartnerCallback(*this, global, false);
}

void SpiderObjectBaseView::drop(QPointF global) {
    if (!searchPartnerCallback) return;
    SpiderObjectBaseView* found = searchPartnerCallback(*this, global, true);
    if (found == this) return;
    // Freed before the result is looked at, so that a drop on nothing, or on an item of the same
    // role, leaves no line behind.
    disconnectWidthPartner();
    if (!found || found->role == role) {
        setConnectionStatus(ConnectionStatus::Normal);
        return;
    }
    // Whichever end the finger began at, the positive item makes the connection and so holds the
    // line.
    role == ROLE_POSITIVE ? connectPartnerForPositiveRole(*found)
                          : found->connectPartnerForPositiveRole(*this);
    if (connectWithPartnerSuccessCallback) connectWithPartnerSuccessCallback();
}

}  // namespace orvel::matching
