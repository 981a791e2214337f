/*
 * Checks where laid-out text, gaps and pictures end up and which events the field sends to its
 * listeners. Most tests show a tree of blocks, change a block or add a display, and compare
 * positions with box(), the box of a character counted from 0 in the shown text. Blanks and gaps
 * take up characters too, so the numbers in box() depend on their marks. Changes to a block reach
 * the layout through update() or when the clock moves on, so one of these comes before the
 * measuring.
 */
#include "RenderTest.h"
#include "runtime/display/Filter.h"
#include "text/parser/ParagraphParser.h"
#include "text/render/MatchRender.h"
#include "text/render/VisualTextCreator.h"

using namespace text;

namespace {

using Bridge = RenderTest<>;
using Passage = RenderTest<>;
using Pictures = RenderTest<>;
using ShownText = RenderTest<>;

}  // namespace

TEST_F(Bridge, SendsEachEventOnceAFrameAndInOrder) {
    show(blocksOf("___ ___", {{"a"}, {"b"}}));
    EXPECT_EQ(events(), "RENDER_COMPLETE RENDER_COMPLETE FOCUS_CHANGE READY");
    EXPECT_EQ(framesDuring(1000), 1);

    QRectF frame;
    view->on(GTextFieldRender::EVENT_FOCUS_CHANGE, life,
             [&](TextFocusEvent& event) { frame = event.frame; });
    // Events are held back while the view is hidden. Several changes made meanwhile are then
    // reported once for each kind, in a fixed order, with the clicked link last.
    view->setVisible(false);
    type("a {return} {return}");
    view->textFieldRender()->dispatchEventWith(TextRenderEvent::EVENT_CLICK_LINK, true);
    EXPECT_EQ(events(), "");
    view->setVisible(true);
    EXPECT_EQ(events(), "RENDER_COMPLETE BLOCK_CHANGE BLOCK_END FOCUS_CHANGE CLICK_LINK");
    // Character 0 is the first field and 1 the blank, so 2 is the second field, where the caret
    // has gone.
    EXPECT_EQ(frame, box(2));
}

TEST_F(Bridge, GetsReadyOffTheStageAfterItsDelay) {
    const auto text = std::make_shared<GTextFieldRender>();
    const auto render = text->init<ParagraphRender>(blocksOf<ClozeParser>("a ___"));
    int times = 0;
    text->on(GTextFieldRender::EVENT_READY, life, [&] { ++times; });
    // At 69 ms the text is laid out and measured, but the ready event must still be waiting. The
    // second afterwards shows that it comes exactly once.
    clock.advance(20 + 49);
    EXPECT_EQ(render->nativeText().text(), "a www ");
    EXPECT_EQ(render->width(), 60);
    EXPECT_EQ(times, 0);
    clock.advance(1000);
    EXPECT_EQ(times, 1);
}

TEST_F(Bridge, MayBeDisposedByItsListener) {
    show(blocksOf("___", {{"a"}}));
    events();
    type("{return}");
    // The member is emptied before the view is disposed, so nothing later in the test can reach
    // it. The events that would follow in the same round must not be sent any more.
    view->on(GTextFieldRender::EVENT_RENDER_COMPLETE, life,
             [this] { std::exchange(view, nullptr)->removeFromParent(true); });
    EXPECT_EQ(events(), "RENDER_COMPLETE");
}

// The block holds the view and the view's render holds the block, a ring that reference counts
// alone would keep alive. Disposing the view has to break it. The weak pointer watches this
// without holding the view itself.
TEST_F(Bridge, EndsAlsoWhenItsBlocksHoldIt) {
    const auto render = show<MatchRender>(blocksOf<ReadingParser>("I ___ it."));
    blocks->blocks()[1]->cusData = view;
    render->addDisplayObjectAtBlockLine(blocks->blocks()[1], picture(10, 10));
    const std::weak_ptr<GTextFieldRender> left = view;
    blocks.reset();
    std::exchange(view, nullptr)->removeFromParent(true);
    EXPECT_TRUE(left.expired());
}

TEST_F(Passage, MakesRoomUnderTheLineOfAGap) {
    const auto render = show<ClozeRender>(blocksOf<ClozeParser>("One|I ___ it.|Three"));
    const auto gap = blocks->getBlocksByType<ClozeBlock>()[0];
    const double height = render->textHeight();
    const auto list = picture(100, 40);
    // This position is overwritten: the list is placed at the left edge, right under the line of
    // the gap.
    list->setX(7);
    render->addDisplayObjectAtBlockLine(gap, list);
    EXPECT_EQ(render->nativeText().lineMetrics(1).leading, 50);
    EXPECT_EQ(list->getBounds().topLeft(), QPointF(0, box(4).bottom()));
    // The view grows by the 40 of the list and 5 more, and removing the list gives exactly this
    // back.
    EXPECT_EQ(view->height(), height + 40 + 5);
    render->removeDisplayObjectA(list);
    EXPECT_EQ(render->textHeight(), height);
}

TEST_F(Passage, CentresADisplayOverAGap) {
    const auto render = show<ParagraphRender>(blocksOf<ClozeParser>("I ___ it."));
    const auto gap = blocks->getBlocksByType<ClozeBlock>()[0];
    // Ten less than the gap's height leaves 5 above and 5 below, which is the offset expected
    // further down. Over plain text a display starts at the top left corner of the block and is
    // not centred.
    const auto overGap = picture(10, gap->size().height() - 10);
    const auto overText = picture(10, 10);
    render->addOverlayDisplayObject(overGap, gap);
    render->addOverlayDisplayObject(overText, blocks->blocks().back());
    EXPECT_EQ(overGap->getBounds().topLeft(), box(2).topLeft() + QPointF(0, 5));
    EXPECT_EQ(overText->getBounds().topLeft(), box(5).topLeft());
    EXPECT_NEAR(gap->size().width(), box(4).right() - box(2).left(), 1);
    EXPECT_EQ(render->getBlockOfTargetPoint(box(3).center()), gap);
    EXPECT_EQ(render->getBlockOfTargetPoint(box(0).center()), nullptr);
    // The letters that hold the gap open are painted in the background colour, so they cannot be
    // seen.
    EXPECT_EQ(render->nativeText().formatAt(2).color, styles.defaultBackgroundColor);
    EXPECT_THROW(render->addDisplayObject(overText, 0), rt::Error);
}

TEST_F(Passage, ShortensOnlyAGapThatIsWiderThanTheField) {
    const auto render = show<ClozeRender>(blocksOf<ClozeParser>("___"), 400);
    const auto gap = blocks->getBlocksByType<ClozeBlock>()[0];
    gap->setText("elephant");
    render->update();
    EXPECT_EQ(gap->text(), "elephant");

    // Too wide for a line of 400, so update() shortens the text of the block itself and keeps its
    // beginning. The word before it fits and stays whole.
    gap->setText("a very long answer that no line can hold");
    render->update();
    EXPECT_TRUE(gap->text().startsWith("a very long"));
    EXPECT_LT(gap->size().width(), 400);
    EXPECT_EQ(render->nativeText().text().trimmed(), gap->characters());
}

TEST_F(Passage, NoLineBreakPartsAGap) {
    const auto render = show<ClozeRender>(blocksOf<ClozeParser>("She is ___ today."), 800);
    const auto gap = blocks->getBlocksByType<ClozeBlock>()[0];
    // Each answer offers a place where a line could break: a blank, a hyphen, a slash, or between
    // two Chinese characters.
    for (const char* answer : {"two years old", "twenty-one", "and/or", "二十一岁"}) {
        gap->setText(answer);
        // The 13 widths move the line end across the gap. The first and the last character must
        // have the same top at each of them, or the gap has been parted.
        for (int width = 250; width < 500; width += 20) {
            render->setWidth(width);
            render->update();
            const auto boxes = render->characterBoxes(gap);
            EXPECT_EQ(boxes.front().top(), boxes.back().top()) << answer << " at " << width;
        }
    }
}

TEST_F(Passage, GivesABlankOnePieceOfGroundForEachLine) {
    const auto render = show<MatchRender>(blocksOf<ReadAndMatchParser>("I like [it]."), 300);
    const auto blank = blocks->getBlocksByType<ReadAndMatchBlock>()[0];
    // An empty blank takes five characters. There is one blank here, so number 1 is out of range
    // and throws.
    EXPECT_EQ(render->getBlockPos(0).size(), 5U);
    EXPECT_THROW(render->getBlockPos(1), rt::Error);
    render->setBlockFilter(blank, rt::ShadowFilter::glow());

    blank->setText("big apples");
    blank->isEmpty = false;
    render->update();
    const auto ground = render->viewOf(blank);
    // Filling the blank takes away the filter that was set while it was empty.
    EXPECT_EQ(ground->filter(), nullptr);
    EXPECT_EQ(render->nativeText().formatAt(7).color, styles.defaultTextColor);
    ASSERT_EQ(ground->pieces().size(), 2U);
    EXPECT_EQ(ground->pieces()[0].topLeft(), box(7).topLeft() - QPointF(1, 0));
    EXPECT_EQ(ground->pieces()[1], (box(11) | box(16)).adjusted(0, 0, 1, 0));
}

TEST_F(Passage, TellsTheBlankThatIsTouched) {
    const auto render = show<MatchRender>(blocksOf<ReadAndMatchParser>("[a] or [b]"));
    const auto second = blocks->getBlocksByType<ReadAndMatchBlock>()[1];
    TextBlock::List clicked;
    render->on(TextRenderEvent::MATCH_BLOCK_CLICK, life,
               [&](TextDataEvent& event) { clicked.push_back(event.block); });
    render->setActive(true);
    // The first blank takes characters 0 to 4 and " or " 5 to 8, so character 10 lies in the
    // second blank. Dragging onto it sets a filter, and the drag and the tap together give a
    // single click.
    drag(box(0).center(), box(10).center());
    EXPECT_NE(render->viewOf(second)->filter(), nullptr);
    tap(box(10).center());
    EXPECT_THAT(clicked, testing::ElementsAre(second));

    const auto word = picture(20, 20);
    view->addDisplay(word);
    word->setPosition(box(10).x(), box(10).y());
    // A display dropped on the passage is matched to the blank by its own position, without a
    // touch.
    EXPECT_EQ(render->getBlockOnTouch(*word), second);
}

TEST_F(Pictures, AreScaledToTheFontAndPushTheTextAside) {
    show(blocksOf("a$@0$@b"));
    const auto first = picture(40, 20);
    const auto second = picture(10, 10);
    view->addDisplayObject(first, 1, true);
    view->addDisplayObject(second, 3, false, true, {0, 3});
    // The height of 20 is brought to the font size of 42, a factor of 2.1, so the width of 40
    // becomes 84. The 10 by 10 picture becomes 42 by 42 in the same way.
    EXPECT_EQ(first->getBounds(), QRectF(box(1).topLeft(), QSizeF(84, 42)));
    EXPECT_NEAR(second->x(), first->x() + 84, 1);
    // The 3 comes from the offset passed with the second picture.
    EXPECT_EQ(second->y(), first->y() + 3);
    EXPECT_NEAR(box(3).left(), second->x() + 42, 1);
}

TEST_F(Pictures, OfTheirOwnSizeMoveTheLinesApart) {
    const auto render = show(blocksOf("One|a$@0$@b$@1$@"));
    const auto tall = picture(60, 60);
    view->addDisplayObject(tall, 1, true, false);
    view->addDisplayObject(picture(50, 50), 4, true, false);
    // The picture keeps its 60, which is 18 more than the font size of 42. Half of that, 9, stands
    // above the line.
    EXPECT_EQ(tall->y(), box(5).top() - 9);
    EXPECT_EQ(render->nativeText().lineMetrics(0).leading, 19);
    EXPECT_EQ(render->nativeText().lineMetrics(1).leading, 4);
}

TEST_F(Pictures, StandAfterABlank) {
    show<MatchRender>(blocksOf<ReadingParser>("I ___ it."));
    const auto tick = picture(40, 20);
    view->addDisplayObject(tick, 1, true);
    // Two characters for "I " and five for the blank put the picture at character 7, and the text
    // goes on after its 84.
    EXPECT_EQ(tick->getBounds(), QRectF(box(7).topLeft(), QSizeF(84, 42)));
    EXPECT_NEAR(box(8).left(), tick->x() + 84, 1);
}

TEST_F(ShownText, StepsItsSizeToANumberOfLines) {
    const auto render = VisualTextCreator::create("The cat sits on the mat", 300);
    // A reference into the block, so the later checks see each new size.
    TextStyle& style = render->blockManager()->blocks()[0]->style;
    ASSERT_EQ(render->numline(), 2);
    render->setMaxLine(1);
    const int size = style.fontSize();
    EXPECT_EQ(render->numline(), 1);
    render->setMaxLine(5);
    EXPECT_EQ(render->maxLine(), 2);
    // Five lines are allowed, but growing stops after one step, where the text breaks into its
    // second line. This also shows that the size before was the largest that fits on one line.
    EXPECT_EQ(style.fontSize(), size + 1);
    // Zero lifts the limit and brings back the size of 42.
    render->setMaxLine(0);
    EXPECT_EQ(style.fontSize(), 42);
}

TEST_F(ShownText, StepsATitleToOneLine) {
    const auto render = VisualTextCreator::create("*The cat sits on the mat*", 300);
    ASSERT_EQ(render->numline(), 2);
    render->setMaxLine(1);
    EXPECT_EQ(render->numline(), 1);
    // The line must still fill most of the 300, so the title was not made smaller than needed.
    EXPECT_GT(render->textWidth(), 250);
}

// A height that is large enough leaves the size at 42, a lower one shrinks it, and a height that
// no text fits stops at size 1. The new size is read after the clock has moved, because the layout
// follows later.
TEST_F(ShownText, ShrinksIntoAFixedHeightButNotBelowOne) {
    const auto render = show<VisualTextFieldRender>(blocksOf("The cat sits on|the mat"), 300);
    const auto sizeIn = [&](double height) {
        view->setTextHeight(height);
        view->autoSize();
        clock.advance(2);
        return *render->nativeText().formatAt(0).size;
    };
    EXPECT_EQ(sizeIn(300), 42);
    EXPECT_EQ(sizeIn(60), 21);
    EXPECT_EQ(sizeIn(1), 1);
}

TEST_F(ShownText, ShowsTheMarkersOfFieldsAndHasNoCursor) {
    const auto text = VisualTextCreator::createForGpu(
        "I ___ <_> <?>$@tag$@<font color=\"#FF0000\">a ___</font>", 800);
    bool hasFocus = false;
    text->on(GTextFieldRender::EVENT_FOCUS_CHANGE, life, [&] { hasFocus = true; });
    addToStage(text);
    // Enough time for a focus event to arrive if there were a field to take it.
    clock.advance(100);
    const rt::NativeText& shown = text->textFieldRender()->nativeText();
    EXPECT_EQ(shown.text(), "I ___ <_> <?>a ___");
    EXPECT_EQ(shown.formatAt(0).color, 0U);
    // The tag shows nothing, so the markers end at 12 and the coloured text runs from 13 to 17.
    EXPECT_EQ(shown.formatAt(13).color, 0xFF0000U);
    EXPECT_EQ(shown.formatAt(17).color, 0xFF0000U);
    EXPECT_FALSE(hasFocus);
}
