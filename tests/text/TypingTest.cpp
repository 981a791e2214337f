/*
 * Drives text renderers with key names, real key presses and taps, and compares what comes of it:
 * the inputs kept in the blocks, the focused field, the events and, in the drawing tests, single
 * pixels. Each call of show replaces the blocks and the view, so cases in a loop start from an
 * untouched text. Keys take two ways: type hands names straight to the view, while press goes
 * through the screen as a keyboard does.
 */
#include "RenderTest.h"
#include "text/parser/ParagraphParser.h"
#include "text/parser/SubjectiveEssayParser.h"
#include "text/render/MatchRender.h"
#include "text/render/TypingRender.h"

#include <random>

using namespace text;

namespace {

class Typing : public RenderTest<> {
protected:
    // Through the screen a key reaches a text only while that text is enabled; type works even
    // when it is not. The tests read the result as whether the key was used.
    bool press(Qt::Key key, const QString& text = {}) {
        return screen.key(rt::events::KEY_DOWN, key, text);
    }
    // Gives the place of the renderer's last block among the input blocks. If that block is no
    // input, find stops at the end and the result is the number of inputs.
    int focused() const {
        const auto& inputs = blocks->inputBlock();
        const auto block = view->textFieldRender<TextFieldRender>()->lastBlock();
        return int(std::ranges::find(inputs, block) - inputs.begin());
    }
};

using TypingPictures = RenderTest<testing_support::DrawingTest>;

}  // namespace

TEST_F(Typing, KeysEditAndMoveTheFocus) {
    // The answers make five fields, hence four commas: "ab c" gives two and <?> with "x y" gives
    // two, one for each word, while <_> is a single field that may hold blanks. A third letter
    // does not fit into "ab", a blank leaves a field only when it is full, and two blanks in a row
    // count as one.
    const struct {
        QString keys, inputs;
        int focused;
        bool ends;
    } cases[] = {
        {"{del}", ",,,,", 0, false},
        {"a b c", "ab,,,,", 0, false},
        {"a {space}", "a,,,,", 0, false},
        {"a b {space} c {space}", "ab,c,,,", 1, false},
        {"a b {space} c {del}", "ab,,,,", 0, false},
        {"{return} {return} {del}", ",,,,", 2, false},
        {u"{return} {return} a {space} {space} €"_qs, u",,a €,,"_qs, 2, false},
        {"{return} {return} {return} a {space} b", ",,,a,b", 4, false},
        {"{return} {return} {return} {return} {space}", ",,,,", 4, true},
        {"{return} {return} {return} {return} {return}", ",,,,", 4, true},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.keys);
        show(blocksOf("___ <_> <?>", {{"ab c"}, {"x y"}, {"x y"}}));
        type(each.keys);
        EXPECT_EQ(inputsOf(*blocks).join(u','), each.inputs);
        EXPECT_EQ(focused(), each.focused);
        EXPECT_EQ(events().contains("BLOCK_END"), each.ends);
    }
}

TEST_F(Typing, KeysPassOverLockedFields) {
    show(blocksOf("___ ___ ___ ___", {{"a"}, {"b"}, {"c"}, {"d"}}));
    // With groups 1 and 3 locked, return leads from 0 to 2. From there the right arrow finds no
    // open field and ends the text, and the left arrow passes 1 on its way back to 0.
    blocks->getInputGroup()[1]->setLock(true);
    blocks->getInputGroup()[3]->setLock(true);
    type("{return}");
    EXPECT_EQ(focused(), 2);
    // Reading the events also empties them, so the next check sees only what the right arrow
    // causes.
    EXPECT_FALSE(events().contains("BLOCK_END"));
    press(Qt::Key_Right);
    EXPECT_TRUE(events().contains("BLOCK_END"));
    press(Qt::Key_Left);
    EXPECT_EQ(focused(), 0);
}

TEST_F(Typing, ARealKeyboardTypesOnlyItsCharacters) {
    show(blocksOf("<_>", {{"x"}}));
    press(Qt::Key_I, "I");
    press(Qt::Key_Apostrophe, "'");
    press(Qt::Key_Percent, "%");
    press(Qt::Key_Space, " ");
    EXPECT_TRUE(press(Qt::Key_Greater, ">"));
    EXPECT_FALSE(press(Qt::Key_Less, "<"));
    // Control character 1 is what Ctrl+A gives as text. It is refused like a key that brings no
    // text at all.
    EXPECT_FALSE(press(Qt::Key_A, "\x01"));
    EXPECT_FALSE(press(Qt::Key_Back));
    // The field now holds "I'% >" with the cursor at its end. One step to the left puts the cursor
    // behind the blank, which Backspace then removes.
    press(Qt::Key_Left);
    press(Qt::Key_Backspace, "\b");
    EXPECT_EQ(inputsOf(*blocks)[0], "I'%>");

    view->setEnable(false);
    EXPECT_FALSE(press(Qt::Key_A, "a"));
    // This goes past the screen, so b is typed although the text is disabled, and lands where the
    // cursor stood, between % and >.
    type("b");
    EXPECT_EQ(inputsOf(*blocks)[0], "I'%b>");
}

TEST_F(Typing, ARealKeyboardTypesIntoTheTextThatWasTappedLast) {
    show(blocksOf("<_>", {{"x"}}));
    const auto second = std::make_shared<GTextFieldRender>();
    const auto secondBlocks = blocksOf("<_>", {{"x"}});
    second->init(secondBlocks, styles, 800);
    second->setY(300);
    addToStage(second);
    clock.advance(100);

    // Before any tap the first text takes the key. The tap at y 320 hits the second one, which
    // starts at 300, and once that is hidden the keys go back to the first, which ends with "ac".
    press(Qt::Key_A, "a");
    tap(QPointF(10, 320));
    press(Qt::Key_B, "b");
    second->setVisible(false);
    press(Qt::Key_C, "c");
    EXPECT_EQ(inputsOf(*blocks)[0], "ac");
    EXPECT_EQ(inputsOf(*secondBlocks)[0], "b");
}

TEST_F(Typing, ATapPutsTheCursorAfterTheCharacter) {
    const auto render = show(blocksOf("___ and ___", {{"cat"}, {"horse"}}));
    view->setPosition(100, 200);
    fill(*blocks, {"cat", "hos"});
    render->update();
    // The boxes are measured within the text, and the view was moved to 100, 200, so the centre is
    // turned into a place on the stage first.
    const auto tapOn = [&](int character) { tap(view->localToGlobal(box(character).center())); };

    // Characters 0 to 2 are the first gap and 8 to 12 the second, so 9 is the o of "hos". The
    // cursor goes in front of 10, and r makes "hors".
    tapOn(9);
    EXPECT_EQ(render->lastFrame(), box(10));
    type("r");
    // Place 12 is still empty. The cursor goes behind the four letters typed so far, so e
    // completes the word.
    tapOn(12);
    type("e");
    EXPECT_EQ(inputsOf(*blocks)[1], "horse");
    EXPECT_EQ(render->lastFrame(), box(12));

    blocks->getInputGroup()[0]->setLock(true);
    // After a tap on the locked gap, deleting changes neither this gap nor the one edited before.
    tapOn(0);
    type("{del}");
    EXPECT_EQ(inputsOf(*blocks), QStringList({"cat", "horse"}));
}

TEST_F(Typing, BoundsSpanTheTypedTextAndOneMore) {
    const auto render = show(blocksOf("___.", {{"cat"}}));
    type("c");
    // With one letter of three typed, the bounds are boxes 0 and 1 together. The last block is the
    // full stop, which is no input and therefore has no bounds to give.
    EXPECT_EQ(render->getBlockBounds(blocks->getFirstInputBlock()->id()), box(0) | box(1));
    EXPECT_THROW(render->getBlockBounds(blocks->blocks().back()->id()), rt::Error);
}

TEST_F(Typing, TheLineShrinksAndGrowsBack) {
    const auto line = show<TypingRender>(blocksOf<TypingParser>("___", {{"x"}}), 300);
    line->setMaxWidth(290);
    line->setAdaptive(true);
    for (int i = 0; i < 20; ++i)
        type("m");
    const int size = line->currentSize();
    EXPECT_LT(size, 42);
    EXPECT_LE(line->textWidth(), 290);
    // Width grows about in proportion to the font size, so one size more would have to exceed 290.
    // This proves that the line shrinks no further than it must.
    EXPECT_GT(line->textWidth() * (size + 1) / size, 290);
    EXPECT_EQ(line->numline(), 1);
    EXPECT_EQ(line->y(), 0);

    for (int i = 0; i < 19; ++i)
        press(Qt::Key_Backspace);
    // One m of twenty is left, which fits at the full size of 42 again.
    EXPECT_EQ(line->nativeText().formatAt(0).size, 42);
}

TEST_F(Typing, AFullLineThatDoesNotAdaptOnlyDeletes) {
    const auto line = show<TypingRender>(blocksOf<TypingParser>("___", {{"x"}}), 300);
    for (int i = 0; i < 20; ++i)
        type("m");
    // Letters are taken until the line has passed 300, so it is too wide by a single m. In this
    // state return does not end the text, and one deletion brings the line back within its width.
    EXPECT_GT(line->textWidth(), 300);
    type("{return}");
    EXPECT_FALSE(events().contains("BLOCK_END"));
    type("{del}");
    EXPECT_LE(line->textWidth(), 300);
}

TEST_F(Typing, ASubjectiveFieldIsTightUntilTheNextUpdate) {
    const auto render = show<SubjectiveEssayRender>(blocksOf<SubjectiveEssayParser>("Why? <=>"));
    EXPECT_EQ(view->height(), render->textHeight() + 10);
    render->setTextHeight(300);
    // Setting a height changes only the margin at first, from 10 to 5 beyond the text; the 300
    // itself counts from the next update on.
    EXPECT_EQ(view->height(), render->textHeight() + 5);
    render->update();
    EXPECT_EQ(view->height(), 300);
}

TEST_F(Typing, NoMarkupAndNoKeyShiftsAGap) {
    const QStringList pieces = {"___",
                                "<_>",
                                "<?>",
                                "<=>",
                                "$@",
                                "*",
                                "|",
                                "\n",
                                "\r",
                                "[",
                                "]",
                                "<",
                                ">",
                                "&",
                                "&lt;",
                                "&am",
                                "p;",
                                "<b",
                                "</b>",
                                "<p>",
                                "</p>",
                                "</P>",
                                "<!--",
                                "-->",
                                "'",
                                "\"",
                                "<li>",
                                " ",
                                "word",
                                "<font",
                                "</font>",
                                "<br>",
                                "#",
                                "{del}",
                                "{space}",
                                "{return}",
                                u"猫"_qs,
                                "<a href='event:1'>",
                                "<p align='center'>"};
    // The fixed seed repeats the same rounds in every run, so a failure can be looked into again.
    std::mt19937 random(7);
    const auto any = [&] { return pieces[qsizetype(random() % size_t(pieces.size()))]; };
    const auto some = [&](int count) {
        QString joined;
        while (count-- > 0)
            joined += any();
        return joined;
    };
    // The characters of each block must stand in the shown text exactly where the blocks before it
    // end. A piece of markup or a key that shifted the count would make a later block differ.
    const auto expectGapsInPlace = [&] {
        const rt::NativeText& shown = view->textFieldRender()->nativeText();
        for (const auto& block : blocks->blocks()) {
            if (block->hasMarkup() || block->characters().contains(u'\r')) continue;
            // A failed ASSERT leaves only this lambda. The loop below ends through HasFailure,
            // with the markup of that round in the trace.
            ASSERT_EQ(
                shown.text().mid(blocks->getChatNumBeforeBlock(block), block->expectCharNum()),
                block->characters());
        }
    };
    for (int round = 0; round < 300 && !HasFailure(); ++round) {
        const QString markup = some(6) + "___" + some(4) + "[a]" + some(4);
        SCOPED_TRACE(markup);
        // This first parse only tells how many groups want answers; blocksOf parses the same
        // markup again and fills them in.
        EssayParser parser;
        parser.parse(markup);
        IParser::Answers answers;
        for (const auto& group : parser.groups())
            if (group->needUpdate) answers.push_back({some(3), some(2)});
        show(blocksOf(markup, answers));
        for (int key = 0; key < 6; ++key)
            view->keyDown(any());
        blocks->checkAll(true);
        expectGapsInPlace();
        // The same markup goes through two more parsers and their renderers, this time without
        // answers or keys.
        show<ClozeRender>(blocksOf<ClozeParser>(markup));
        expectGapsInPlace();
        show<MatchRender>(blocksOf<ReadAndMatchParser>(markup));
        expectGapsInPlace();
    }
}

TEST_F(Typing, MarkupGoesOnAcrossAField) {
    const auto render = show(blocksOf("*A ___ day*<u>Hi &amp; <_>!</u>", {{"big"}, {"x"}}));
    type("{return} & l t ; < b >");
    // An untouched gap shows as three #. The typed &lt; and <b> stay the characters they are and
    // do not turn into markup.
    EXPECT_EQ(render->nativeText().text(), "A ### day\nHi & &lt;<b>!");
    // Character 6 is the d of "day", still bold behind the gap. Character 22 is the ! behind the
    // typed <b>, which is underlined but not bold.
    EXPECT_EQ(render->nativeText().formatAt(6).bold, true);
    EXPECT_EQ(render->nativeText().formatAt(22).bold, false);
    EXPECT_EQ(render->nativeText().formatAt(22).underline, true);
}

TEST_F(TypingPictures, SlotsAreDashedAndFreeInputIsOneLine) {
    // The colour is set before the blocks are made, because the parser is given the styles. Text
    // and stage share it, so a pixel that differs is something drawn on top.
    styles.defaultBackgroundColor = screen.stage()->color = 0xDEF0FF;
    show(blocksOf("___ <_>", {{"cat"}, {"dog"}}, styles));
    type("c");
    view->setShowCourser(true);
    const QImage shown = screen.snapshot();
    const auto at = [&](double x, double y) {
        // The mask drops the alpha byte, so that pixels compare with plain RGB numbers.
        return shown.pixel(qRound(x), qRound(y)) & 0xFFFFFF;
    };
    const double below = box(0).bottom();

    // The line below a slot leaves out the slot's left edge, which keeps neighbouring slots apart,
    // and there is none below the blank at 3.
    EXPECT_EQ(at(box(1).left(), below), 0xDEF0FFU);
    EXPECT_EQ(at(box(1).left() + 1, below + 1), 0x0099FFU);
    EXPECT_EQ(at(box(3).center().x(), below), 0xDEF0FFU);
    // Characters 4 to 8 belong to the free input, whose line must have no break at any pixel.
    for (int x = qRound(box(4).left()); x < qRound(box(8).right()); ++x)
        ASSERT_EQ(at(x, below), 0x0099FFU);
    EXPECT_EQ(at(box(1).left(), box(1).top()), 0xFF0000U);
    // Places not yet typed in take up room but must stay unseen: along their middle, red may be at
    // most 2 away from the 0xDE of the background.
    for (int x = qRound(box(2).left()); x < box(8).right(); ++x)
        ASSERT_NEAR(qRed(at(x, box(2).center().y())), 0xDE, 2) << "a placeholder shows";
}

TEST_F(TypingPictures, ChangedLinesLookAsIfAllWereDrawnAnew) {
    screen.setStageSize(1024 / 1.25, 768 / 1.25);
    const auto render =
        show(blocksOf("a|b|c|jumpy <_> frogs|Åre ___|f|g|h|i|j", {{"x"}, {"y"}}), 400);
    view->setTextHeight(700);
    const auto expectFreshPicture = [&] {
        const QImage shown = screen.snapshot();
        // Another height makes the whole text be drawn anew, which gives the picture to compare
        // with.
        view->setTextHeight(701);
        EXPECT_TRUE(screen.snapshot() == shown);
        view->setTextHeight(700);
        // Draws the text at its old height again, so that the next change starts from a finished
        // picture and touches only its own lines.
        screen.snapshot();
    };
    screen.snapshot();
    type("g");
    expectFreshPicture();
    type("r e e n {space} g a r d e n");
    expectFreshPicture();
    blocks->getFirstInputBlock()->style.setColor(0x00FF00);
    render->update();
    expectFreshPicture();
    blocks->getFirstInputBlock()->clearInput();
    render->update();
    expectFreshPicture();
}

TEST_F(Typing, TheCursorBlinksOnlyInABareRenderer) {
    const auto hosted = show(blocksOf("___", {{"cat"}}));
    view->setShowCourser(true);
    const auto bare = std::make_shared<TextFieldRender>();
    bare->init(blocksOf("___", {{"cat"}}));
    bare->setShowCourser(true);
    clock.advance(600);
    // At 600 the bare renderer is in the dark part of its blink, while the one inside a view stays
    // lit. A key lights the bare one again without waiting for the clock.
    EXPECT_TRUE(hosted->decorations().cursor().visible());
    EXPECT_FALSE(bare->decorations().cursor().visible());
    bare->keyDown("c");
    EXPECT_TRUE(bare->decorations().cursor().visible());
    bare->setShowCourser(false);
    bare->update();
    EXPECT_TRUE(bare->decorations().cursor().bars().empty());
}
