/*
 * Checks the small rules that activities share: marked text, tries, options, overlaps, blinking,
 * tween groups, fitted text, colouring and snapshots. Most cases compare a result with a number
 * that can be worked out by hand from the input. Blinks and tween groups are driven by explicit
 * advanceTime() calls, so their outcome depends on the size and number of the frames and not on
 * the clock. Overlap and snapshot tests place their objects with square(), which puts them on the
 * stage.
 */
#include "orvel/motion/TweenGroup.h"
#include "orvel/sceneBehaviors/common/uiComponents/PencilDrawCanvas.h"
#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "orvel/sceneBehaviors/common/utils/HitTestUtil.h"
#include "orvel/sceneBehaviors/common/utils/PageOptions.h"
#include "orvel/sceneBehaviors/common/utils/Tries.h"
#include "orvel/sceneBehaviors/common/utils/TwinkleUtil.h"
#include "orvel/utils/GpuDisplayObjectUtil.h"
#include "orvel/utils/StringUtil.h"
#include "orvel/utils/TextFieldUtil.h"
#include "runtime/display/Tween.h"
#include "testing/Testing.h"

#include <QPainter>

namespace {

using namespace orvel;
using testing::ElementsAre;

using RulesTest = testing_support::ScreenTest;
using SnapshotTest = testing_support::DrawingTest;

/// On the stage.
std::shared_ptr<rt::Quad> square(double side, double x, double y, quint32 color = 0) {
    const auto quad = std::make_shared<rt::Quad>(side, side, color);
    quad->setPosition(x, y);
    rt::Screen::current().stage()->addChild(quad);
    return quad;
}

TEST_F(RulesTest, BracketsMarkGroups) {
    // The groups are "b" and "an"; the empty pair at the end is no group and stays as plain text.
    // groupsOnly() turns the "an" between them into two underscores and drops what follows the
    // last group. between() gives one piece more than there are groups, and the second group
    // begins at index 3 of "banana[]".
    const BracketedText word("[b]an[an]a[]");
    EXPECT_EQ(word.plain(), "banana[]");
    EXPECT_EQ(word.groupsOnly(), "b__an");
    EXPECT_THAT(word.between(), ElementsAre("", "an", "a[]"));
    EXPECT_EQ(word.groups().back().begin, 3);
    EXPECT_EQ(BracketedText("I [have] a cat.").withGroupsReplaced("___"), "I ___ a cat.");
    // A bracket that is never closed opens no group.
    EXPECT_EQ(BracketedText("c[at").groupsOnly(), "");
}

TEST_F(RulesTest, MoreThanTwoOptionsGiveASecondTry) {
    using enum Tries::Verdict;
    // With two options a wrong answer gives away the right one, so the try is spent at once and a
    // later right answer no longer counts. With three, the first mistake leaves one more try.
    Tries two(2), three(3);
    EXPECT_EQ(two.judge(false), Spent);
    EXPECT_EQ(two.judge(true), Spent);
    EXPECT_EQ(three.judge(false), TryAgain);
    EXPECT_EQ(three.judge(true), Right);
}

TEST_F(RulesTest, AnOptionIsOnForAnyKindOfOne) {
    // The number 1, the text "1" and true all switch an option on. Another number, or a text that
    // is no JSON object, leaves it off.
    const std::pair<QString, bool> cases[] = {{R"({"a": 1})", true},
                                              {R"({"a": "1"})", true},
                                              {R"({"a": true})", true},
                                              {R"({"a": 2})", false},
                                              {"a: 1", false},
                                              {"[1]", false},
                                              {"", false}};
    for (const auto& [text, isOn] : cases) {
        ExerciseVO page;
        page.explain.emplace().text = text;
        EXPECT_EQ(PageOptions(&page).isOn("a"), isOn) << text;
    }
}

TEST_F(RulesTest, NumbersAreReadFromTheMiddleOfAText) {
    // Reading starts at index 1 and stops at the "s", which gives 12. A start on a letter, or
    // beyond the end as in the last case, gives NaN and not 0.
    EXPECT_EQ(StringUtil::parseCharsUintPartValue("d12s3", 1), 12);
    EXPECT_TRUE(std::isnan(StringUtil::parseCharsUintPartValue("d12s3")));
    EXPECT_TRUE(std::isnan(StringUtil::parseCharsUintPartValue("12", 5)));
}

TEST_F(RulesTest, OverlapsAreCappedByTheSmallerObject) {
    // The squares share 70 by 100 units. Squares that merely touch at an edge, as in the next
    // check, do not hit.
    EXPECT_EQ(HitTestUtil::hitTestArea(*square(100, 30, 0), *square(100, 0, 0)), 7000);
    EXPECT_FALSE(HitTestUtil::hitTest(*square(100, 100, 0), *square(100, 0, 0)));
    // Apart in both directions, by 50 each. The two negative overlaps would multiply to a positive
    // area if they were not checked one by one.
    EXPECT_FALSE(HitTestUtil::hitTest(*square(100, 150, 150), *square(100, 0, 0)));
    const auto target = square(400, 0, 0);
    target->setScale(0.5);
    // The target measures 200 by 200 after scaling and holds the whole square, so the plain share
    // is 2500 / 40000 = 0.0625. The method returns four times that, 0.25, and limits compared with
    // it have to use the same scale.
    EXPECT_EQ(HitTestUtil::hitTestPercent(*square(50, 75, 75), *target), 4 * 0.0625);
}

TEST_F(RulesTest, OneLongFramePassesAWholeBlinkAndItsTwinklerServesAgain) {
    QStringList calls;
    // Kept as a bare address for the comparison below, so that the test itself does not hold on to
    // the twinkler.
    const Twinkler* first =
        TwinkleUtil::twinkling([&](bool isShown) { calls << (isShown ? "on" : "off"); },
                               [&] { calls << "over"; })
            .get();
    // Ten seconds in one frame still deliver each change in order. The second frame must add
    // nothing.
    screen.juggler().advanceTime(10);
    screen.juggler().advanceTime(10);
    EXPECT_THAT(calls, ElementsAre("off", "on", "off", "on", "over"));

    const Twinkler::Ptr second = TwinkleUtil::twinkling([&](bool) { calls << "again"; });
    EXPECT_EQ(second.get(), first);
    // Stopped before a frame has passed, so "again" is never noted and the count stays at 5.
    TwinkleUtil::stopTwinkling(second);
    screen.juggler().advanceTime(10);
    EXPECT_EQ(calls.size(), 5);
}

TEST_F(RulesTest, AGroupEndsWithItsLastTween) {
    // Frames last 0.4 and each tween 0.5, so a tween needs two frames. In a queue the 0.3 left
    // over from the first is not passed on to the second, which makes four frames, not three; side
    // by side they end in frame 2.
    for (const auto& [isQueued, frames] : {std::pair{true, 4}, {false, 2}}) {
        const auto target = square(10, 0, 0);
        TweenGroup group(
            {std::make_shared<rt::Tween>(target, 0.5), std::make_shared<rt::Tween>(target, 0.5)},
            isQueued);
        int frame = 0, endedAt = 0;
        // Adding up the frames, instead of storing the last, makes a second completion show as a
        // wrong sum.
        group.onComplete = [&] { endedAt += frame; };
        while (++frame < 8)
            group.advanceTime(0.4);
        EXPECT_EQ(endedAt, frames);
    }
}

TEST_F(RulesTest, AFittedTextBreaksNoWordAndSharesItsSize) {
    const auto field = [](double height, const QString& text) {
        return std::make_shared<rt::TextField>(180, height, text, "PrimerPrint", 40);
    };
    // The first text fits as it is, the second is too wide for one line, and the third has too
    // many lines for its height.
    const auto fits = field(65, "cat"), word = field(400, "hippopotamuses"),
               lines = field(65, "a b c d e f g h i j k l m n o p");
    EXPECT_EQ(TextFieldUtil::autoScaleTextField(*fits), 40);
    const int smallest = std::min(TextFieldUtil::autoScaleTextField(*word),
                                  TextFieldUtil::autoScaleTextField(*lines));
    EXPECT_EQ(TextFieldUtil::measured(*word).numLines(), 1);
    // The lower limit shows that the word was not shrunk far more than its width of 180 requires.
    EXPECT_GT(word->textBounds().width(), 150);
    EXPECT_LE(lines->textBounds().height(), 60);
    // A missing field is passed over, and the smallest size is applied to the others, even to one
    // that could stay at 40.
    EXPECT_EQ(TextFieldUtil::shareSmallestSize({fits, nullptr, word, lines}), smallest);
    EXPECT_EQ(fits->fontSize(), smallest);

    // Twelve characters without a space do not fit on one line at this size. Breaking between them
    // is allowed, so the text need not shrink as one long word would.
    const auto chinese = field(200, "小猫坐在红色的垫子上睡觉");
    EXPECT_EQ(TextFieldUtil::autoScaleTextField(*chinese), 40);
}

TEST_F(RulesTest, AShapeIsDoneOnceWhenMostOfWhatItShowsIsColoured) {
    QImage leftHalf(200, 100, QImage::Format_ARGB32_Premultiplied);
    leftHalf.fill(Qt::transparent);
    // The painter is a temporary, so it has let go of the image before the texture is made from
    // it.
    QPainter(&leftHalf).fillRect(0, 0, 100, 100, Qt::white);
    const auto picture = std::make_shared<rt::Image>(rt::Texture::fromImage(leftHalf));
    const auto canvas = std::make_shared<PencilDrawCanvas>(picture, nullptr, 0xFF0000, 4, 40);
    canvas->setPosition(100, 100);
    addToStage(canvas);
    const rt::Lifetime life;
    int completions = 0;
    canvas->on(PencilDrawCanvas::DRAW_COMPLETE_EVENT, life, [&] { ++completions; });
    // Each stroke crosses the transparent right half first and runs out past the left edge of the
    // canvas.
    const auto stroke = [&](double y) { drag({299, y}, {50, y}, 12); };

    stroke(120);
    stroke(160);
    // Black does not count as colouring: this stroke leaves the shape unfinished, and the same
    // stroke in green completes it.
    canvas->setColor(0x000000);
    stroke(199);
    EXPECT_FALSE(canvas->isFinish());
    canvas->setColor(0x00FF00);
    stroke(199);
    stroke(199);
    EXPECT_EQ(completions, 1);

    const QImage paint = static_cast<rt::Image&>(*canvas->getChildAt(1)).texture()->image();
    EXPECT_EQ(paint.pixel(50, 20), 0xFFFF0000);
    // The stroke passed here too, but paint stays off the parts where the picture is transparent.
    EXPECT_EQ(qAlpha(paint.pixel(150, 20)), 0);
    canvas->reset();
    // One stroke after the reset is not enough, so the earlier paint no longer counts.
    stroke(120);
    EXPECT_FALSE(canvas->isFinish());
}

TEST_F(SnapshotTest, ItHoldsWhatLiesBehindTheObjectInDesignUnits) {
    screen.setStageSize(512, 384);
    const auto object = square(100, 200, 100);
    object->setAlpha(0);
    // Covers the top left quarter of the object's area, so pixel (45, 45) is red and (55, 55)
    // shows the white ground. On a transparent ground 50 * 50 = 2500 coloured pixels remain.
    square(50, 200, 100, 0xFF0000);
    const QImage picture = GpuDisplayObjectUtil::copyAsBitmapData(*object);
    EXPECT_EQ(picture.size(), QSize(100, 100));
    EXPECT_EQ(picture.pixel(45, 45), 0xFFFF0000);
    EXPECT_EQ(picture.pixel(55, 55), 0xFFFFFFFF);
    EXPECT_EQ(GpuDisplayObjectUtil::countColoredPixels(
                  GpuDisplayObjectUtil::copyAsBitmapData(*object, Qt::transparent)),
              2500);
}

}  // namespace
