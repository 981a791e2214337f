/*
 * Turns taps into click events and draws bands behind answered gaps. linkEvent is kept between
 * taps: mockClick() and updateBG() write it, and listeners read it to learn where the last tap
 * fell.
 */
#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseRender.h"

namespace orvel::clickAndChoose {

constexpr int SHORTEST_LINK = 4;

void ClickAndChooseRender::setUp(Width width, bool removeKeyEvent) {
    ClozeRender::setUp(width, removeKeyEvent);
    // The bands lie under the text and take no touches from it.
    _highlights->setTouchable(false);
    addChildAt(_highlights, 0);
    ClickAndChooseBlock::EmptyBlockWidth = measure(ClickAndChooseBlock::EmptyString).width();
}

void ClickAndChooseRender::mockClick(QPointF point) {
    if (getIndexByPoint(point) < 0) return;
    const QString link = linkAt(point);
    // A gap links to its own id, which has any number of digits.
    const bool isStemLink = link.size() >= SHORTEST_LINK && !getBlockOfTargetPoint(point);
    // Until a link or an answer has set the event, taps elsewhere are dropped.
    if (!isStemLink && linkEvent.isEmpty()) return;
    // A link replaces the event. A tap elsewhere adds STATIC_KEY to it, and a second one adds
    // nothing more.
    if (isStemLink)
        linkEvent = link;
    else if (!linkEvent.contains(STATIC_KEY))
        linkEvent += STATIC_KEY;
    dispatchEventWith(text::TextRenderEvent::EVENT_CLICK_LINK, true);
}

void ClickAndChooseRender::updateBG(const ClickAndChooseBlock::Ptr& gap, int questionIndex) {
    if (gap->isUnanswered()) return _highlights->removeChildren(true);
    // An answer at index 2 gives "2:ClickAndChooseBlock", so taps are told of even without a link.
    // The default index of -1 sets nothing.
    if (linkEvent.isEmpty() && questionIndex >= 0)
        linkEvent = QString::number(questionIndex) + ':' + STATIC_KEY;
    const auto band = std::make_shared<text::Band>();
    band->cover(characterBoxes(gap), HIGHLIGHT);
    _highlights->addChild(band);
}

void ClickAndChooseRender::addDisplayObject(const rt::DisplayObject::Ptr& display, int index,
                                            bool isAfter, bool scaleToFontSize, QPointF offset) {
    // Scaled first, so that insertPlaceholder() gets the display at its final size.
    if (scaleToFontSize) scaleToFont(*display);
    insertPlaceholder(display, index, isAfter, offset);
    update();
}

}  // namespace orvel::clickAndChoose
