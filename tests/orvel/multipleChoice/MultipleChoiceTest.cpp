/*
 * Taps through multiple-choice pages and checks what is scored, what sounds and where the parts
 * stand. The fixture signs the tablet in, so a test begins by opening a book, often with a
 * function that edits the page's JSON to set up its case. Results are then read from the scene's
 * answer, the sounds heard or the areas on the screen. Tests that loop over cases close the book
 * at the end of a round, so the next round opens its own.
 */
#include "orvel/sceneBehaviors/common/uiComponents/SoundView.h"
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/ChoiceItemView.h"
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/MCQuestionView.h"
#include "orvel/utils/TextFieldUtil.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/text/NativeText.h"
#include "testing/AppTest.h"

namespace {

using orvel::multipleChoice::ChoiceItemView;
using orvel::multipleChoice::MCQuestionView;
using rt::Value;
using scripted::Thing;

const QString QUIZ = "LB_QAP_MC_v2";
const Thing STEM = Thing::of<MCQuestionView>();

class MultipleChoiceTest : public testing_support::AppTest {
protected:
    MultipleChoiceTest() { ways::signInAtOnce(tablet); }

    static Thing card(const QString& text) { return Thing("ChoiceItem").showing(text); }
    static Thing speakerOf(const Thing& owner) { return Thing("bg_btn").in(owner); }
    // Callers use set() on the result to change the page, so it must refer into the page's data
    // and not be a copy.
    static Value questionOf(const Value& page) { return page["data"].at(0); }
};

TEST_F(MultipleChoiceTest, OfThreeCardsTheSecondPickStillCounts) {
    // After one mistake the cow is the second pick and the answer is right; after two it is the
    // third pick and the answer stays wrong.
    for (const QStringList& mistakes : {QStringList{"a hen"}, QStringList{"a hen", "a duck"}}) {
        const ways::Reading page = ways::openModule(tablet, QUIZ);
        for (const QString& mistake : mistakes) {
            pupil.tap(card(mistake));
            EXPECT_FALSE(pupil.canTouch(card("a cow")));
            pupil.waitUntilGone(card(mistake));
            EXPECT_TRUE(page.scene.isFinished());
        }
        pupil.tap(card("a cow"));
        EXPECT_EQ(page.scene.answer->isAnswerRight, mistakes.size() == 1);
        // In the first round nobody taps the duck, yet one card is left, so the right pick clears
        // the remaining wrong card too.
        EXPECT_EQ(pupil.all("ChoiceItem").size(), 1u);
        ways::closeBook(pupil);
    }
}

TEST_F(MultipleChoiceTest, ASoundHoldsThePageUntilThreeSecondsAfterItsEnd) {
    // The stem says what the right card says, so both have the one sound.
    const ways::Reading page = ways::openModule(tablet, QUIZ, [](Value json) {
        questionOf(json)["question"].set("sound", questionOf(json)["components"].at(0)["sound"]);
    });
    const QString sound = page.exercise().questions[0]->questionComponents[0]->soundPath;
    ASSERT_EQ(page.exercise().questions[0]->questionStem->soundPath, sound);
    pupil.tap(card("a cow"));
    pupil.wait(2000);
    pupil.tap(speakerOf(STEM));
    pupil.tap(speakerOf(card("a cow")));
    EXPECT_TRUE(page.hears(sound));
    EXPECT_FALSE(pupil.waitFor<MCQuestionView>()->isSoundPlaying());

    pupil.waitUntil("it has ended", [&] { return !page.hears(sound); });
    // Both waits count from the end of the sound: at 2800 ms the page must still be there, at 3200
    // ms it must have gone.
    pupil.wait(2800);
    EXPECT_EQ(ways::pageOnShow(), &page.scene);
    pupil.wait(400);
    EXPECT_NE(ways::pageOnShow(), &page.scene);
}

TEST_F(MultipleChoiceTest, AfterAFailedCommitATapOnHerCardGoesOn) {
    constexpr size_t lastOfItsBook = 4;  // it has no sound to tap
    ways::openPage(tablet, server.school().curriculum.findPages(QUIZ).at(lastOfItsBook));
    server.setFault("/commit_library_result", school::Fault::refuse("busy"));
    pupil.tap(card("They sleep in trees."));
    pupil.tap("confirmBtn");
    // The fault has to be lifted before the second tap, because that tap sends the result again.
    server.clearFaults();
    pupil.tap(card("They sleep in trees."));
    ways::waitForPage(pupil, "LB_REPORT_PAGE");
}

TEST_F(MultipleChoiceTest, TheSpeakerStandsJustBeforeTheGapWhereverTheLineBreaks) {
    QString sentence = "The big brown cow on our";
    for (const QString word : {" old", " hill", " is", " a", " pet"}) {
        sentence += word;
        ways::openModule(tablet, QUIZ, [&](Value json) {
            json.remove("explain");
            questionOf(json)["question"].set("text", sentence + " ___ now.");
        });
        const auto field = pupil.waitFor<rt::TextField>(Thing::textWith("___"));
        const rt::NativeText text = orvel::TextFieldUtil::measured(*field);
        // The box is measured within the text, so it is moved down by the top of the text's bounds
        // and then to the screen, where areaOf() measures the speaker.
        const QRectF gap = text.characterBox(int(text.text().indexOf("___")))
                               ->translated(field->localToGlobal({0, field->textBounds().top()}));
        const QRectF speaker = pupil.areaOf(speakerOf(STEM));
        // With the gap starting at x = 300, the speaker may end between 280 and 300. The check on
        // y keeps it on the gap's line.
        EXPECT_NEAR(speaker.right(), gap.left() - 10, 10) << sentence;
        EXPECT_NEAR(speaker.center().y(), gap.center().y(), 10) << sentence;
        ways::closeBook(pupil);
    }
}

TEST_F(MultipleChoiceTest, ACaptionStandsInTheMiddleBelowItsPicture) {
    for (const QString caption : {"一只大大的兔子", "小兔子在山坡上放风筝", "an old brown cow"}) {
        ways::openModule(tablet, QUIZ, [&](Value json) {
            questionOf(json)["components"].at(0).set("text", caption);
        });
        const auto item = pupil.waitFor<ChoiceItemView>(card(caption));
        const rt::TextField::Ptr field = item->textFiled();
        // Adding the field's position puts the text into the item's coordinates, the same that
        // getBounds() is asked for.
        const QRectF text = field->textBounds().translated(field->x(), field->y());
        const QRectF picture = item->skeletonMovie()->getBounds(item.get());
        EXPECT_LE(text.width(), picture.width()) << caption;
        EXPECT_NEAR(text.center().x(), picture.center().x(), 1) << caption;
        ways::closeBook(pupil);
    }
}

TEST_F(MultipleChoiceTest, TheSpeakerLeavesASentenceWithoutAGapReadable) {
    ways::openModule(tablet, QUIZ, [](Value json) { json.remove("explain"); });
    EXPECT_LT(pupil.areaOf(speakerOf(STEM)).right(),
              pupil.areaOf(Thing::text("Who gives us milk?")).left());
}

TEST_F(MultipleChoiceTest, AGapWithoutASoundHasNoMarkerAndAPageWithoutCardsCanBeLeft) {
    ways::openModule(tablet, QUIZ, [](Value json) {
        json.remove("explain");
        // The new question replaces the old one whole, so its sound goes with it.
        questionOf(json).set("question", Value::object({{"text", "A cow gives ___."}}));
        questionOf(json).set("components", Value::list());
    });
    EXPECT_EQ(pupil.read(STEM), "A cow gives ___.");
    ways::closeBook(pupil);
}

}  // namespace
