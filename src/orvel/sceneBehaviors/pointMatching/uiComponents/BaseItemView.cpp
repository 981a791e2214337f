/*
 * Keeps the links between items and their looks. Partners point at each other, while the line
 * belongs to the one on which connectEnd() was called, so code that touches _line must expect it
 * to be null. connectMove() stretches a loose line after the finger; connectEnd() replaces it with
 * a lasting one, and clear() undoes either from whichever side it is called.
 */
#include "orvel/sceneBehaviors/pointMatching/uiComponents/BaseItemView.h"

#include "runtime/display/Bar.h"

namespace orvel::pointMatching {

constexpr quint32 BLUE = 0x32C8ED;
constexpr quint32 RED = 0xFF0000;
constexpr quint32 WHITE = 0xFFFFFF;
constexpr double THICK_LINE = 3;
/// Above and below the line in its picture.
constexpr double CLEAR_ROWS = 2;

void BaseItemView::onInit() {
    PageView::onInit();
    mPointImage =
        mViewAssetsBundlePlugin->createComponentItemByName<rt::Image>("ItemView", "point");
    addChild(mPointImage);
}

void BaseItemView::setItem(const rt::DisplayObject::Ptr& item, QPointF pointPlace) {
    mItem = item;
    // At the bottom, so that the point is drawn over the face.
    addChildAt(item, 0);
    mPointImage->setPosition(pointPlace);
}

void BaseItemView::createLine() {
    _line = mViewAssetsBundlePlugin->createComponentItemByName<plumo::SUFScale9Image>("ItemView",
                                                                                      "line");
    _line->setColor(BLUE);
    _line->setTouchable(false);
    addChild(_line);
}

void BaseItemView::updateLine(QPointF global) {
    if (!_line) createLine();
    rt::layBar(*_line, beginPoint(), globalToLocal(global));
}

void BaseItemView::connectMove(QPointF global) {
    // True at most once in a drag: afterwards there is no partner, and the loose line is kept and
    // only laid anew.
    if (_partner) clear();
    updateLine(global);
}

void BaseItemView::connectEnd(BaseItemView& hitTarget) {
    // With links A-B and C-D, joining A to D first frees B and C, which turn normal.
    clear();
    hitTarget.clear();
    _partner = &hitTarget;
    hitTarget._partner = this;
    updateLine(hitTarget.localToGlobal(hitTarget.beginPoint()));
    showNormal();
    hitTarget.showNormal();
}

void BaseItemView::clear() {
    if (const auto line = std::exchange(_line, nullptr)) line->removeFromParent(true);
    BaseItemView* const partner = std::exchange(_partner, nullptr);
    if (!partner) return;
    // Cut before the call below, or the two would clear each other without end. That call is
    // needed because the line may be the partner's.
    partner->_partner = nullptr;
    partner->clear();
    partner->showNormal();
}

void BaseItemView::lineBeThick() {
    // The picture's clear rows count in its height, so a line of 3 needs 5.
    if (_line) _line->setHeight(THICK_LINE + CLEAR_ROWS);
}

void BaseItemView::showLine(bool isShown) {
    if (_line) _line->setVisible(isShown);
}

void BaseItemView::showNormal() {
    mPointImage->setColor(_partner ? BLUE : WHITE);
}

void BaseItemView::showSelected() {
    mPointImage->setColor(BLUE);
}

void BaseItemView::showRight() {
    mPointImage->setColor(BLUE);
    setTouchable(false);
}

void BaseItemView::showError() {
    mPointImage->setColor(RED);
    if (_line) _line->setColor(RED);
}

void BaseItemView::hideBg() {
    mPointImage->setVisible(false);
    setTouchable(true);
}

void BaseItemView::reset() {
    // Comes first, as showNormal() paints the point blue while there is a partner.
    clear();
    showNormal();
    setTouchable(true);
    mPointImage->setVisible(true);
    stop();
}

}  // namespace orvel::pointMatching
