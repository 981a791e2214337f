/*
 * Plays the page on which pictures are dragged or tapped into answer slots below speakers. The
 * fixture opens the page and keeps slots and pictures, and the tests compare the slots as a short
 * string after each move. Submits, resets and the speakers' sounds are checked on the same page,
 * with a wrong order made by tapping pictures in the wrong sequence.
 */
#include "ListeningTest.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/LADQuestionView.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/RightAnswerView.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/SoundContainer.h"

namespace {

using namespace orvel::listenAndDrag;
using scripted::Thing;

class DraggingTest : public ListeningTest {
protected:
    // The page member is initialised before this body runs, so the rows are already there. The
    // first row holds the pictures and the second the slots. Sorting by index makes pictures[i]
    // the picture with index i, wherever it stands on the page.
    DraggingTest() {
        const auto rows = pupil.all(Thing::of<LADQuestionView>());
        places = static_cast<LADQuestionView&>(*rows[1]).optionContainers();
        pictures = static_cast<LADQuestionView&>(*rows[0]).options();
        std::ranges::sort(pictures, {}, [](const auto& picture) { return picture->data->index; });
    }

    /// The picture in each answer slot, or "-".
    QString answers() const {
        QString row;
        for (const auto& slot : places)
            row += slot->hasOption ? QString::number(slot->serventOption->data->index) : "-";
        return row;
    }

    // A tapped picture goes to the first free slot, so the order of taps is the order of answers:
    // {1, 0, 2, 3} fills the row as "1023".
    void submitAfterTapping(std::initializer_list<size_t> order) {
        for (const size_t index : order)
            pupil.tap(pictures[index]);
        pupil.tap("submit_btn");
    }

    const ways::Reading page = ways::openModule(tablet, "KJ_AP_LD_v2");
    std::vector<OptionContainerView::Ptr> places;
    std::vector<OptionView::Ptr> pictures;
};

TEST_F(DraggingTest, PicturesGoWhereTheyAreDroppedOrBackAndNeverSwap) {
    pupil.drag(pictures[0], places[2]);
    pupil.tap(pictures[1]);
    EXPECT_EQ(answers(), "1-0-");
    // Picture 1 leaves slot 0 for slot 2, where picture 0 lies. Picture 0 goes back to its own
    // container, not into the slot that became free, hence "--1-" and not "0-1-".
    pupil.drag(pictures[1], places[2]);
    EXPECT_EQ(answers(), "--1-");
    EXPECT_EQ(pictures[0]->parent(), &pictures[0]->ownerContainer);

    pupil.drag(pictures[1], {500, 30});
    EXPECT_EQ(answers(), "--1-");
    pupil.press(pictures[1]);
    pupil.moveTo(places[0]);
    pupil.cancelTouch();
    EXPECT_EQ(answers(), "--1-");
    // A drop in the open or a cancelled touch keeps the picture in its slot, but a drop on a
    // picture that is still in its own place sends it back.
    pupil.drag(pictures[1], pictures[3]);
    EXPECT_EQ(answers(), "----");

    const QPointF start = pupil.waitToTouch(pictures[3]);
    pupil.press(start);
    pupil.moveTo(places[3]);
    // A finger that returns to its start before lifting counts as a tap, so the picture lands in
    // slot 0 and not in slot 3, which it passed.
    pupil.moveTo(start);
    pupil.lift();
    EXPECT_EQ(answers(), "3---");
    pupil.tap(pictures[3]);
    EXPECT_EQ(answers(), "----");
}

TEST_F(DraggingTest, TheSpeakersCoverNothingOfThePicturesBelowThem) {
    const auto speakers = pupil.all(Thing::of<SoundContainer>());
    ASSERT_EQ(speakers.size(), places.size());
    for (const auto& speaker : speakers)
        EXPECT_LE(pupil.areaOf(speaker).bottom(), pupil.areaOf(places[0]).top());
}

TEST_F(DraggingTest, RightSlotsLockAndTheThirdSubmitHasNoCheckmark) {
    submitAfterTapping({1, 0, 2, 3});
    page.waitToHear("try_again");
    // Pictures 0 and 1 were swapped and go back; 2 and 3 were right and stay locked. With two
    // slots empty, submit is closed.
    EXPECT_EQ(answers(), "--23");
    EXPECT_FALSE(pupil.canTouch(pictures[2]) || pupil.canTouch("submit_btn"));
    pupil.drag(pictures[0], places[2]);
    EXPECT_EQ(answers(), "--23");

    submitAfterTapping({1, 0});
    submitAfterTapping({0, 1});
    EXPECT_TRUE(page.hears("correct"));
    EXPECT_FALSE(pupil.sees("checkmark_big_movie"));
    pupil.tap(pictures[0]);
    pupil.tap(pictures[1]);
    EXPECT_TRUE(!pictures[0]->isSkeletonPlaying() && pictures[1]->isSkeletonPlaying());
}

TEST_F(DraggingTest, AResetDropsTheComingPanelAndAPictureThatIsHeld) {
    submitAfterTapping({1, 0, 2, 3});
    pupil.tap("show_answer_btn");
    reset();
    // The second reset comes while a picture is held, and the lift follows it. Four pictures
    // afterwards mean that none was lost or doubled.
    pupil.press(Thing::of<OptionView>());
    reset();
    pupil.lift();
    pupil.wait(1500);
    EXPECT_FALSE(pupil.sees(Thing::of<RightAnswerView>()));
    EXPECT_EQ(pupil.all(Thing::of<OptionView>()).size(), 4u);
}

TEST_F(DraggingTest, ASpeakerPausesBetweenItsSoundsAndATapThenStopsIt) {
    const QStringList sounds = page.exercise().questions[0]->questionStem->resources->soundPaths;
    const auto speaker = pupil.all("bg_btn").front();
    pupil.tap(speaker);
    page.waitToHear(sounds[1]);
    pupil.tap(speaker);
    // The two taps stop the speaker and start it again from its first sound. The next tap falls
    // into the pause after that sound, so the second must never begin.
    pupil.tap(speaker);
    pupil.waitUntil("the first has ended", [&] { return !page.hears(sounds[0]); });
    pupil.tap(speaker);
    EXPECT_TRUE(page.hears("deselect"));
    EXPECT_EQ(timesHeard(page, sounds[1], 2000), 0);
}

}  // namespace
