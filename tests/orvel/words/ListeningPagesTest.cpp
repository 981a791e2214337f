/*
 * Plays two pages by touch: one where parts of a word lie on clouds that are joined and cut apart,
 * and one where parts of a word sound and turn red. Each test opens its module itself, some with
 * edited JSON to reach rare content. Clouds move with each join and cut, so the helpers look up a
 * part's place at the moment of the gesture. On the other page a string of colours and the number
 * of playing horns tell what is sounding.
 */
#include "WordPageTest.h"
#include "orvel/sceneBehaviors/phonics/uiComponents/OptionView.h"
#include "orvel/sceneBehaviors/phonics/uiComponents/TitleView.h"
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudContainerView.h"

namespace {

const QString CLOUDS = "KJ_QAP_PAW_v2";
const QString PHONICS = "KJ_QAP_PHONICS_v2";

class PullApartWordsTest : public WordPageTest {
protected:
    double x(const QString& part) { return words::cloudAt(pupil, part).x(); }
    void pull(const QString& part, double distance) {
        const QPointF start = words::cloudAt(pupil, part);
        pupil.drag(start, start + QPointF(distance, 0));
    }
    void cut(int boundary, double aside = 0) {
        words::swipeThrough(pupil, boundary, aside);
        // The swipe leaves the finger down, so it is lifted here. The wait lets the parts come to
        // rest before their places are read.
        pupil.lift();
        pupil.wait(900);
    }
};

TEST_F(PullApartWordsTest, OnlyTheJoinedGroupJoinsAndOnlyBeyondFifteen) {
    const ways::Reading page = ways::openModule(tablet, CLOUDS);
    const double ham = x("ham"), bur = x("bur");
    // None of these may join: "bur" is not in the joined group, which starts as "ham" alone, -80
    // leads away from "bur", 15 is still within the limit, and the last touch is taken away.
    pull("bur", 80);
    pull("ham", -80);
    pull("ham", 15);
    pupil.press(words::cloudAt(pupil, "ham"));
    pupil.moveTo(words::cloudAt(pupil, "ger"));
    pupil.cancelTouch();
    // The point only carries two x values, so that one check compares both, with Qt's tolerance
    // for doubles.
    EXPECT_EQ(QPointF(x("ham"), x("bur")), QPointF(ham, bur));
    pull("ham", 16);
    // Each side goes 35 towards the other, so a join brings the two parts 70 closer.
    EXPECT_EQ(QPointF(x("ham"), x("bur")), QPointF(ham + 35, bur - 35));
    EXPECT_FALSE(pupil.sees("bg_btn"));

    pupil.tap(words::cloudAt(pupil, "ger"));
    const orvel::QuestionVO& question = *page.exercise().questions[0];
    EXPECT_TRUE(page.hears(question.questionComponents[2]->soundPath));
    // "bur" was refused above; now it belongs to the joined group, and the same pull joins "ger".
    pull("bur", 80);
    pupil.tap(words::cloudAt(pupil, "hamburger"));
    EXPECT_TRUE(page.hears(question.questionStem->soundPath));
    pupil.tap("reset_btn");
    EXPECT_EQ(QPointF(x("ham"), x("bur")), QPointF(ham, bur));
}

TEST_F(PullApartWordsTest, AnUprightSwipeCutsOnceAndAnArrowShowsWhatIsLeft) {
    const ways::Reading page = ways::openModule(tablet, CLOUDS);
    shiftPage();
    words::joinClouds(page);
    // A swipe that leans by 25 is too slanted to cut, so the word stays whole. The next one leans
    // by 20 and cuts.
    cut(0, 25);
    EXPECT_TRUE(pupil.sees(Thing::text("hamburger")));
    cut(1, -20);
    const double ham = x("ham"), ger = x("ger");
    // This boundary is open already, and a second swipe must not push "ger" further away.
    cut(1);
    EXPECT_EQ(x("ger"), ger);

    // Time counts from the last swipe, after which cut waited 900 ms: no arrow at 4700 ms, but one
    // at 5100 ms.
    pupil.wait(3800);
    EXPECT_FALSE(pupil.sees("arrowDown"));
    pupil.wait(400);
    const auto area = pupil.waitFor<orvel::pullApartWords::CloudContainerView>();
    EXPECT_NEAR(pupil.areaOf("arrowDown").center().x(), area->cutablePoints()[0].x(), 1);
    cut(0);
    // A cut moves all that lies on each side, so "ger" goes 35 to the right although the cut is
    // between "ham" and "bur". Now nothing is left to cut, and no arrow may come.
    EXPECT_EQ(QPointF(x("ham"), x("ger")), QPointF(ham - 35, ger + 35));
    pupil.wait(5500);
    EXPECT_FALSE(pupil.sees("arrowDown"));
}

TEST_F(PullApartWordsTest, OnePartOffersNoJoin) {
    ways::openModule(tablet, CLOUDS, [](Value json) {
        questionOf(json).set("components", Value::list({componentOf(json)}));
    });
    const double ham = x("ham");
    pull("ham", 80);
    EXPECT_EQ(x("ham"), ham);
    EXPECT_FALSE(pupil.sees("arrow") || pupil.sees("bg_btn"));
}

TEST_F(PullApartWordsTest, AWordOfManyPartsFitsOnThePage) {
    const ways::Reading page = ways::openModule(tablet, CLOUDS, [](Value json) {
        Value parts = Value::list();
        for (const QString part : {"hip", "po", "pot", "a", "mus"})
            parts.append(Value::object({{"text", part}}));
        questionOf(json).set("components", parts);
    });
    const QRectF first = pupil.areaOf(Thing::text("hip")), last = pupil.areaOf(Thing::text("mus"));
    EXPECT_GT(first.left(), 20);
    // The space left of the first part must match the space right of the last, on a page 1024
    // wide.
    EXPECT_NEAR(first.left(), 1024 - last.right(), 20);
    words::joinClouds(page);
    EXPECT_TRUE(pupil.sees(Thing::text("hippopotamus")));
    cut(0);
    // The cut pushes both sides 35 apart, so more than 70 must lie between the two parts.
    EXPECT_LT(x("hip"), x("po") - 70);
}

class PhonicsTest : public WordPageTest {
protected:
    /// Grey, blue or red for each letter.
    QString coloursOf(const QString& word) {
        QString colours;
        for (const auto& block : words::phonicsWord(pupil, word)->blockManager().blocks()) {
            const quint32 colour = block->style.color();
            // Any colour that is neither the red nor the blue counts as 'g'.
            colours += colour == 0xFF0000 ? 'r' : colour == 0x30BDE0 ? 'b' : 'g';
        }
        return colours;
    }
    void tapLetter(const QString& word, int index) {
        pupil.tap(words::letterIn(*words::phonicsWord(pupil, word), index));
    }
    int hornsPlaying() const {
        return int(std::ranges::count_if(pupil.all(Thing::of<orvel::SoundView>()), [](auto& horn) {
            return static_cast<orvel::SoundView&>(*horn).isPlaying();
        }));
    }
};

TEST_F(PhonicsTest, APartIsRedWhileItSoundsAndOneItemSoundsAtATime) {
    ways::openModule(tablet, PHONICS);
    const Thing title = Thing::of<orvel::phonics::TitleView>();
    pupil.tap(pupil.areaOf(Thing::text("a_e")).center());
    EXPECT_EQ(hornsPlaying(), 1);
    tapLetter("cake", 3);
    // Letters 1 and 3 are the two halves of "a_e": a tap on either makes both red, and the letter
    // between them stays as it is.
    EXPECT_EQ(coloursOf("cake"), "grgr");
    EXPECT_EQ(hornsPlaying(), 0);
    tapLetter("cake", 2);
    EXPECT_EQ(coloursOf("cake"), "gbrb");
    tapLetter("kite", 0);
    // The tap in "kite" also gives "cake" its resting colours back, "gbgb", since one item sounds
    // at a time.
    EXPECT_EQ(coloursOf("cake") + coloursOf("kite"), "gbgbrbgb");
    pupil.waitUntil("the colours are back", [&] { return coloursOf("kite") == "gbgb"; });

    const Thing horn = Thing("bg_btn").in("OptionView");
    pupil.tap(Thing("bg_btn").in(title));
    pupil.tap(horn);
    EXPECT_EQ(hornsPlaying(), 1);
    pupil.tap(horn);
    EXPECT_EQ(hornsPlaying(), 0);
}

TEST_F(PhonicsTest, ACardWithoutStemPictureOrSoundsStaysUsable) {
    ways::openModule(tablet, PHONICS, [](Value json) {
        Value question = questionOf(json);
        question["question"].set("text", "");
        // The bracketed "<" becomes the blue first letter, and what follows the comma is not
        // shown. That leaves 13 letters, with the space counted as one.
        question.set("components", Value::list({Value::object({{"text", "[<]water melons,<"}})}));
        json.set("data", Value::list({question}));
    });
    const QString word = "<water melons";
    const QRectF plate = pupil.areaOf("word_bg_1");
    EXPECT_EQ(plate.size(), QSizeF(300, 65));
    EXPECT_FALSE(pupil.sees("image_bg"));
    // Letter 12 is the last one. It must stand level with the middle of the plate, so the word may
    // not break at its space.
    EXPECT_NEAR(words::letterIn(*words::phonicsWord(pupil, word), 12).y(), plate.center().y(), 8);
    tapLetter(word, 0);
    tapLetter(word, 3);
    pupil.tap("bg_btn");
    // These letters have no sound, so the taps must not leave a part red.
    EXPECT_EQ(coloursOf(word), "bgggggggggggg");
}

}  // namespace
