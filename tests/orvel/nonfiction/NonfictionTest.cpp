/*
 * Taps sentences and a bubble on a nonfiction page and checks which of them is coloured and which
 * sound plays. A test calls open() first, which fills the text, bubble and sounds that the helpers
 * and checks use. From then on a red sentence or red bubble text marks what is being read, and the
 * tests compare that colour with the sounds heard. Some cases edit the page's JSON through open()
 * to get special text or fewer sounds.
 */
#include "orvel/sceneBehaviors/nonfiction/uiComponents/BubbleItemView.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/display/HandCursor.h"
#include "testing/AppTest.h"
#include "text/render/GTextFieldRender.h"

namespace orvel::nonfiction {
namespace {

using rt::Value;
using Bubble = BubbleItemView;

constexpr quint32 RED = 0xFF0000, GREY = 0x666666;

class NonfictionTest : public testing_support::AppTest {
protected:
    NonfictionTest() { ways::signInAtOnce(tablet); }

    // Until this has run, text and bubble are null, so the tap helpers must not be used before it.
    // The page needs at least one bubble, as the first is taken.
    ways::Reading open(const std::function<void(Value)>& edit = {}) {
        const ways::Reading page = ways::openModule(tablet, "LB_QAP_NF_v2", edit);
        pupil.wait(200);
        text = pupil.waitFor<text::GTextFieldRender>()->textFieldRender();
        bubble = std::static_pointer_cast<Bubble>(pupil.all(Thing::of<Bubble>()).front());
        sounds = page.exercise().questions[0]->questionStem->resources->soundPaths;
        return page;
    }

    void tapCharacter(int index) {
        pupil.tap(text->localToGlobal(text->nativeText().characterBox(index)->center()));
    }

    /// -1 for none.
    int redSentence() const {
        // The index of a block is also the index of its sentence's sound. If several blocks were
        // red, the first would be returned.
        const auto sentences = text->blockManager()->blocks();
        for (int i = 0; i < std::ssize(sentences); ++i)
            if (sentences[i]->style.color() == RED) return i;
        return -1;
    }

    void tapPart(const char* part) { pupil.tap(Thing(part).in(bubble)); }
    void waitForState(Bubble::State state) {
        pupil.waitUntil("the bubble is at rest", [&] { return bubble->state == state; });
    }

    text::ITextRender::Ptr text;
    Bubble::Ptr bubble;
    QStringList sounds;
};

TEST_F(NonfictionTest, TheSentenceUnderTheFingerIsReadAlsoBehindEntitiesAndBreaks) {
    const ways::Reading page = open([](Value page) {
        page["data"].at(0)["question"].set("text",
                                           "A &amp; &lt;b&gt;B&lt;/b&gt;.|Cc.<br>D.|Ee.|Ff.|");
    });
    EXPECT_TRUE(page.scene.answer->isFinished);
    EXPECT_LT(pupil.areaOf("home_btn").bottom(), text->localToGlobal({}).y());
    // The text shows as "A & B.Cc.", a line break and "D.Ee.Ff.": the entities become tags that
    // take no place, and the bars vanish too. So 5 is the full stop after B, 6 the first C, 11 the
    // full stop after D, and 12 the first E.
    for (const auto& [character, sentence] : {std::pair{5, 0}, {6, 1}, {11, 1}, {12, 2}}) {
        tapCharacter(character);
        EXPECT_EQ(redSentence(), sentence);
        for (int i = 0; i < sounds.size(); ++i)
            EXPECT_EQ(page.hears(sounds[i]), i == sentence);
    }
    pupil.waitUntil("no sentence is red", [&] { return redSentence() == -1; });

    for (int tap = 0; tap < 2; ++tap)
        tapCharacter(15);  // it has no sound
    pupil.wait(3000);
    EXPECT_EQ(redSentence(), 3);
}

TEST_F(NonfictionTest, ABubbleAndASentenceSilenceEachOther) {
    const ways::Reading page = open();
    tapCharacter(0);
    tapPart("point");
    EXPECT_EQ(redSentence(), -1);
    EXPECT_TRUE(bubble->bubbleSound()->isPlaying());
    waitForState(Bubble::BUBBLE_APPEARED_STATE);
    EXPECT_EQ(bubble->text()->color(), RED);

    tapCharacter(0);
    EXPECT_EQ(bubble->text()->color(), GREY);
    // The bubble's body silences the sentence but does not start the bubble's text; that takes a
    // tap on the text itself, as below.
    tapPart("bubble");
    EXPECT_FALSE(page.hears(sounds[0]));
    EXPECT_FALSE(pupil.comesTrue([&] { return bubble->textSound()->isPlaying(); }, 3000));

    pupil.tap(bubble->text());
    EXPECT_EQ(bubble->text()->color(), RED);
    pupil.waitUntil("the text is grey", [&] { return bubble->text()->color() == GREY; });

    tapCharacter(0);
    // A tap elsewhere closes the bubble but lets the sentence go on.
    pupil.tap(QPointF(560, 400));
    EXPECT_TRUE(page.hears(sounds[0]));
    waitForState(Bubble::FLASH_STATE);
    EXPECT_FALSE(pupil.sees("bubble"));
}

TEST_F(NonfictionTest, TheMouseIsAHandOnlyOverThePartsOfABubbleThatAnswer) {
    open([](Value page) {
        const Value sounds = page["data"].at(0)["components"].at(0)["resources"]["sound"];
        page["data"].at(0)["components"].at(0)["resources"].set("sound",
                                                                Value::list({sounds.at(0)}));
    });
    EXPECT_TRUE(rt::showsHandCursor(*bubble->pointBone()));
    tapPart("point");
    // The point gives up its hand while the bubble is opening and gets it back once the bubble has
    // appeared.
    EXPECT_FALSE(rt::showsHandCursor(*bubble->pointBone()));
    waitForState(Bubble::BUBBLE_APPEARED_STATE);
    EXPECT_TRUE(rt::showsHandCursor(*bubble->pointBone()));
    EXPECT_TRUE(rt::showsHandCursor(*bubble->text()));
    EXPECT_FALSE(rt::showsHandCursor(*bubble->bubbleBone()));
}

TEST_F(NonfictionTest, OfAColouredTextOnlyTheFirstRunTurnsRed) {
    const QString html =
        R"(<font color="#0000FF">Wind</font> is <font color="#00FF00">air</font>.)";
    open([&](Value page) { page["data"].at(0)["components"].at(0).set("text", html); });
    tapPart("point");
    waitForState(Bubble::BUBBLE_APPEARED_STATE);
    // text() gives the markup, so the colours can be compared as a string: the blue run has become
    // red and the green one is unchanged. After the reading the blue must be back exactly.
    EXPECT_EQ(bubble->text()->text(), QString(html).replace("0000FF", "FF0000"));
    pupil.waitUntil("it has been read", [&] { return bubble->text()->text() == html; });
}

}  // namespace
}  // namespace orvel::nonfiction
