/*
 * Plays the two pages that work with single syllables: one where a touched syllable speaks, one
 * where beats are tapped. The first test computes its touch points from the measured text, the
 * second depends on timing around the verdict.
 */
#include "ListeningTest.h"
#include "orvel/utils/TextFieldUtil.h"

namespace {

using SyllablePagesTest = ListeningTest;

TEST_F(SyllablePagesTest, ATouchOnEitherEndOfASyllablePlaysThatOne) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_LC_v2");
    const QStringList sounds =
        page.exercise().questions[0]->questionComponents[1]->resources->soundPaths;
    pupil.tap(ways::openOption(true));
    const auto field = pupil.waitFor<rt::TextField>("textField");
    pupil.waitUntil("the word has grown", [&] { return field->touchable(); });
    const rt::NativeText shown = orvel::TextFieldUtil::measured(*field);
    // Letters 1 to 4 belong to syllables 0, 1, 1 and 2 by halving. Odd letters are touched 4
    // inside their right edge and even ones 4 inside their left, so the touches lie close to both
    // sides of each border.
    for (const int letter : {1, 2, 3, 4}) {
        const QRectF box = *shown.characterBox(letter);
        pupil.tap(field->localToGlobal({letter % 2 ? box.right() - 4 : box.left() + 4, 70}));
        EXPECT_TRUE(page.hears(sounds[letter / 2])) << letter;
        EXPECT_TRUE(field->text().contains("<b>"));
        pupil.waitUntil("it is thin again", [&] { return !field->text().contains("<b>"); });
    }
}

TEST_F(SyllablePagesTest, SlowBeatsCountButOneThatIsLiftedAfterTheVerdictDoesNot) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_LD_v2");
    for (int beat = 0; beat < 3; ++beat) {
        pupil.wait(1700);
        pupil.tap("touchArea");
    }
    // This press begins before the verdict and is lifted after it, so it must not be judged as one
    // beat too many.
    pupil.press("touchArea");
    page.waitToHear("correct");
    pupil.lift();
    page.waitToHear("finished");
    EXPECT_EQ(timesHeard(page, "wrong", 3000), 0);
}

}  // namespace
