/*
 * Checks the blocks that hold text and typed letters, first alone, then in groups that judge
 * answers, then in the manager that keeps them in order. Single blocks are built by hand; the
 * others come from blocksOf(), which takes a markup with markers and the answers for each field.
 * Typing goes through append() or fill(), and the results are read back as markup, inputs,
 * verdicts or offsets. In the markup a # stands for a place that is still empty.
 */
#include "Texts.h"
#include "text/parser/ParagraphParser.h"

using namespace text;
using testing::ElementsAre;
using Slots = LimitInputTextBlock;

// The blank takes no slot, so the field shows c##. With the caret back at 0, x and y go in before
// the c, and z is dropped because the three slots are full. Deleting at caret 2 takes away the y
// before it.
TEST(LetterSlots, TakeWhatFitsAtTheCaret) {
    Slots cat("cat");
    EXPECT_EQ(cat.html(), "###");
    cat.append("c");
    cat.append(" ");
    EXPECT_EQ(cat.html(), "c##");
    cat.updateFocusIndex(0);
    cat.append("xyz");
    EXPECT_EQ(cat.output(), "xyc");
    EXPECT_EQ(cat.focusIndex(), 2);
    cat.delOneCharAtFocus();
    EXPECT_EQ(cat.output(), "xc#");
}

// A full field is left at once while editing, but when the caret is moved it takes one more step
// past the end. The caret index itself stays within 0 and 3.
TEST(LetterSlots, AreLeftWhenFullOrMovedOutOf) {
    Slots cat("cat");
    cat.append("cat");
    EXPECT_TRUE(cat.needJumpToNext(Slots::MODE_EDIT));
    EXPECT_FALSE(cat.needJumpToNext(Slots::MODE_MOVE));
    cat.forwardFocus();
    EXPECT_TRUE(cat.needJumpToNext(Slots::MODE_MOVE));
    EXPECT_EQ(cat.focusIndex(), 3);

    cat.updateFocusIndex(0);
    EXPECT_FALSE(cat.needJumpToNext(Slots::MODE_EDIT));
    EXPECT_FALSE(cat.needJumpToPre(Slots::MODE_MOVE));
    cat.backwardFocus();
    EXPECT_TRUE(cat.needJumpToPre(Slots::MODE_MOVE));
    EXPECT_EQ(cat.focusIndex(), 0);
}

// The three slots of the key do not cut the stored answer: all five letters of tiger are counted,
// so offsets behind the field stay right.
TEST(LetterSlots, CountAStoredAnswerThatIsTooLong) {
    Slots cat("cat");
    cat.setFinalInput("tiger", false);
    EXPECT_EQ(cat.expectCharNum(), 5);
}

// Free input is padded with three marks after "a ", five characters in all, and may grow beyond
// that. Of " b c" just the b and the c are added. Once locked, the field shows its text without
// padding, yet when cleared it still counts as five.
TEST(FreeInput, KeepsItsWidthUntilItIsLocked) {
    UnLimitInputTextBlock field("anything");
    field.append("a ");
    EXPECT_EQ(field.html(), "a ###");
    field.append(" b c");
    field.append("de");
    EXPECT_EQ(field.html(), "a bcde");
    EXPECT_FALSE(field.needJumpToNext(Slots::MODE_EDIT));
    field.setFinalInput("ab");
    field.isLock = true;
    EXPECT_EQ(field.html(), "ab");
    field.clearInput();
    EXPECT_EQ(field.expectCharNum(), 5);
}

// Trimming shortens the text, so the caret has to move back with it; otherwise the b would be
// inserted at a place that is gone.
TEST(FreeInput, GoesOnAtItsEndAfterTrimming) {
    UnLimitInputTextBlock field;
    field.append(" a ");
    field.trim();
    field.append("b");
    EXPECT_EQ(field.realInput(), "ab");
}

// The count is that of the seven typed characters, not of the longer escaped markup.
TEST(FreeInput, IsEscapedOnlyInTheMarkup) {
    UnLimitInputTextBlock field;
    field.append("<b>&lt;");
    EXPECT_EQ(field.html(), "&lt;b&gt;&amp;lt;");
    EXPECT_EQ(field.output(), "<b>&lt;");
    EXPECT_EQ(field.expectCharNum(), 7);
}

TEST(Gaps, StandForTheirText) {
    ParagraphBlock gap;
    EXPECT_EQ(gap.html(), "xxx");
    gap.setText(QString(26, u'a'));
    EXPECT_EQ(gap.expectCharNum(), 20);

    // This value is static and so shared between blocks. At 10 a symbol, an extra width of 25
    // needs three x, and the blank inside "a b" is shown as t.
    ParagraphBlock::ONE_SYMBOL_SIZE = 10;
    ClozeBlock cloze;
    cloze.setText("a b");
    cloze.extraSize = {25, 0};
    EXPECT_EQ(cloze.html(), "atbxxx");

    ReadAndMatchBlock blank("apple");
    blank.setText("pear");
    EXPECT_EQ(blank.html(), "#####");
    // Until this flag is cleared the blank shows its marks, even though a text is already set.
    blank.isEmpty = false;
    EXPECT_EQ(blank.html(), "pear");
}

// A closing tag whose paragraph began in another block counts as one character more, 3 + 1 = 4.
// When the block holds both tags, just the three letters count.
TEST(TextBlock, CountsTheEndOfAParagraphThatItDidNotOpen) {
    TextBlock block("end");
    block.setHtml("end</p>");
    EXPECT_EQ(block.expectCharNum(), 4);
    block.setHtml("<p align='center'><b>end</b></p>");
    EXPECT_EQ(block.expectCharNum(), 3);
}

TEST(TextBlock, IsClonedIntoAGroupOfItsOwn) {
    const auto blocks = blocksOf("___ run", {{"b|ird"}});
    const Slots::Ptr source = blocks->getFirstInputBlock();
    source->append("ad");
    // Locking comes before cloning, since the clone is expected to be locked as well.
    blocks->lockAll();

    blocks->pushAt(source->clone(), blocks->getIndexByBlock(source));
    const Slots::Ptr key = blocks->findNext(source);
    EXPECT_GT(key->id(), source->id());
    EXPECT_TRUE(key->isLock);
    EXPECT_EQ(key->style, TextStyle());
    EXPECT_EQ(key->group()->lastBlock(), key);
    EXPECT_EQ(key->group()->getCorrectAns(*key), "ird");
    EXPECT_EQ(source->group()->lastBlock(), source);
    // The group's answer is the whole word with its given b, so the clone shows bird although its
    // own key is ird. The markup is then b, ad#, bird and the rest.
    key->setFinalInput(source->group()->getAnswer());
    EXPECT_EQ(blocks->html(), "bad#bird run");
}

TEST(TextGroup, JudgesWhatIsTyped) {
    // Finished and correct are separate verdicts. With the keys "a lot of" and "a lot", the words
    // a and lot already match the second key, so they are correct while the third field is still
    // empty. Putting zz there finishes the group and makes it wrong. Case matters, but blanks
    // around the answer do not.
    const struct {
        QString marker;
        QStringList keys, typed;
        bool isFinished, isCorrect;
    } cases[] = {
        {"___", {"cat"}, {"ca"}, false, false},
        {"___", {"cat"}, {" cat"}, true, true},
        {"___", {"cat"}, {"Cat"}, true, false},
        {"___", {"b|ird"}, {"ird"}, true, true},
        {"<_>", {"I like it"}, {""}, false, false},
        {"<_>", {"I like it"}, {"I like it "}, true, true},
        {"<_>", {"colour", "color"}, {"color"}, true, true},
        {"<?>", {"a lot of", "a lot"}, {"a", "lot", ""}, false, true},
        {"<?>", {"a lot of", "a lot"}, {"a", "lot", "zz"}, true, false},
        {"<?>", {"a lot", "a lot of"}, {"a", "bit"}, true, false},
    };
    for (const auto& [marker, keys, typed, isFinished, isCorrect] : cases) {
        SCOPED_TRACE(typed.join(u','));
        const auto blocks = blocksOf(marker, {keys});
        fill(*blocks, typed);
        EXPECT_EQ(blocks->isFinished(), isFinished);
        // Each case has a single group, so it must be listed under its own verdict and be missing
        // under the opposite one.
        EXPECT_EQ(blocks->checkAll(isCorrect).size(), 1U);
        EXPECT_TRUE(blocks->checkAll(!isCorrect).empty());
    }
    EXPECT_EQ(blocksOf("<_>", {{"colour", "color"}})->getInputGroup()[0]->getAnswer(),
              "colour / color");
}

TEST(TypingTextGroup, NamesTheWrongWordsOfEachAnswer) {
    const auto blocks = blocksOf<TypingParser>("____", {{"I am f|ine", "I was fime"}});
    const TextGroup::Ptr line = blocks->getInputGroup()[0];
    fill(*blocks, {"I", "am", "ime"});
    EXPECT_FALSE(line->isCorrect());
    // One list for each answer, with the line's blocks numbered from 0 and the blanks and the
    // given f included. Against the first answer just the typed ime at 5 is wrong. Against the
    // second, 2 and 4 are named, although f and ime together spell fime.
    EXPECT_THAT(line->getWrongIndex(), ElementsAre(ElementsAre(5), ElementsAre(2, 4)));
    fill(*blocks, {"I", "am", "ine"});
    EXPECT_TRUE(line->isCorrect());
}

TEST(TextGroup, RecoversWhatWasTyped) {
    // Given letters and words are taken out of the stored answer: bard loses its b, and "this is
    // fine" is split around its given is. Where there are several keys, the one that fits the
    // stored text guides the split. Words that are missing leave their fields empty.
    const struct {
        QString marker;
        QStringList keys;
        QString stored;
        QStringList inputs;
    } cases[] = {
        {"___", {"b|ird"}, "bard", {"ard"}},
        {"___", {"cats run"}, "dogs ran", {"dogs", "ran"}},
        {"<_>", {"big dog"}, "small cat", {"small cat"}},
        {"<_>", {"this [is] fine"}, "this is fine", {"this ", " fine"}},
        {"<_>", {"this [is] fine", "this [is] good"}, "this is good", {"this ", " good"}},
        {"___", {"cats [can] run"}, "dogs", {"dogs", ""}},
    };
    for (const auto& [marker, keys, stored, inputs] : cases) {
        const auto blocks = blocksOf(marker, {keys});
        blocks->recover({stored});
        EXPECT_EQ(inputsOf(*blocks), inputs);
    }
}

TEST(BlockManager, RecoversOnlyRightAnswersAndLogsASurplus) {
    testing_support::LogCapture log;
    const auto blocks = blocksOf("___ ___", {{"cat"}, {"dog"}});
    // The entry marked false leaves its field empty. The third entry has no group to go to, which
    // is logged and does not stop the recovery of dog.
    blocks->recoverForRight({{"cot", false}, {"dog", true}, {"x", true}});
    EXPECT_EQ(inputsOf(*blocks), QStringList({"", "dog"}));
    EXPECT_THAT(log.lines.join(u'\n').toStdString(),
                testing::HasSubstr("groupLength:[2],dataLength:[3]"));
}

TEST(BlockManager, KeepsOffsetsAndOrderWhenBlocksAreInserted) {
    const auto blocks = blocksOf("I ___$@a$@ <?>!", {{"cat"}, {"a b"}});
    const auto inputs = blocks->inputBlock();
    // Two characters for "I ", three slots, nothing for the tag and one blank make 6. The two
    // slots inserted below turn this into 8.
    EXPECT_EQ(blocks->getChatNumBeforeBlock(inputs[1]), 6);
    EXPECT_EQ(blocks->findNextDiffGroupBlock(inputs[0]), inputs[1]);
    // The remaining field after this one belongs to the same group, so there is no next group to
    // go to.
    EXPECT_EQ(blocks->findNextDiffGroupBlock(inputs[1]), nullptr);

    const auto first = std::make_shared<Slots>("ab");
    EXPECT_THROW(blocks->getChatNumBeforeBlock(first), rt::Error);
    blocks->pushTo(first, 0);
    EXPECT_EQ(blocks->getFirstInputBlock(), first);
    // The text "I " stands between the two, so the search passes over blocks that take no input.
    EXPECT_EQ(blocks->findPre(inputs[0]), first);
    EXPECT_EQ(blocks->getBlockById(first->id()), first);
    EXPECT_EQ(blocks->getChatNumBeforeBlock(inputs[1]), 8);
}

TEST(BlockManager, UnderlinesGivenWordsLikeTheirField) {
    const auto underlined = [](const QString& marker, TextStyle::UnderlineStyle line) {
        QStringList texts;
        const auto blocks = blocksOf("x " + marker, {{"a [big] [red] cat"}});
        for (const auto& block :
             blocks->getBlocksByStyle({.underline = true, .underlineStyle = line}))
            texts << block->text();
        return texts.join(u',');
    };
    EXPECT_EQ(underlined("___", TextStyle::DOTTED), "a,big,red,cat");
    EXPECT_EQ(underlined("<?>", TextStyle::SOLID), "a,big,red,cat");
    // A free field keeps the blanks next to the given words as part of its text, so these are
    // underlined too. With word fields the blanks are not listed.
    EXPECT_EQ(underlined("<_>", TextStyle::SOLID), "a ,big, ,red, cat");
}

TEST(ReadAndMatchBlockManager, ListsWordsAndPassage) {
    ReadAndMatchBlockManager blocks(blocksOf<ReadAndMatchParser>("[apple] or [pear].")->blocks());
    // A wrong word is listed on its own and must not turn up in the passage below.
    blocks.push(std::make_shared<ReadAndMatchErrorBlock>("plum"));
    EXPECT_EQ(blocks.getRights(true), QStringList({"[apple]", "[pear]"}));
    EXPECT_EQ(blocks.getWrongs(), QStringList{"plum"});
    EXPECT_EQ(blocks.getContent("_"), "_ or _.");
    // The callback gets the number of the blank, counted from 0, not the index of its block.
    EXPECT_EQ(blocks.getContent({}, [](int blank) { return QString::number(blank); }), "0 or 1.");
}
