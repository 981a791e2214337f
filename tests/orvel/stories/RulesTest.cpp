/*
 * Checks the rules behind the story pages on small hand-made data: how names of bones and
 * movements are read, how the player walks through a script of movements, how takes replace the
 * book's sounds, and where the list of a home page ends. SCRIPT is the common example, and the
 * expected indices count its entries from zero. StoryPlayerTest records the player's events as one
 * string, so a single comparison covers both their kind and their order.
 */
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "orvel/sceneBehaviors/libraryBookHome/TempVO.h"
#include "orvel/sceneBehaviors/storyTimeV2/StoryTakes.h"
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonAnimaPlayer.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "testing/Testing.h"

namespace orvel::storyTimeV2 {
namespace {

using Player = STSkeletonAnimaPlayer;
using Util = STSkeletonUtil;

// Indices 1 to 4 are dialog 1 and 5 to 6 dialog 2; a name with "_end" is the pose in which its
// sentence comes to rest.
const QStringList SCRIPT{"start", "D1S1",     "D1S1_end", "D1S2", "D1S2_end",
                         "D2S1",  "D2S1_end", "end",      "cover"};

// The armatures given must include one named "main", for that is the one built; others can serve
// as its children.
rt::Armature::Ptr armatureOf(const QString& armatures) {
    rt::SkeletonFactory factory;
    factory.addSkeletonData(rt::SkeletonData::parse(
        rt::XmlElement::parse(("<skeleton name='story'>" + armatures + "</skeleton>").toUtf8())));
    return factory.buildArmature("main");
}

// One text serves as caption, sound path and template, so tests can recognise a component by any
// of them.
QuestionComponentVO::Ptr component(const QString& text, bool isKey = false) {
    const auto made = std::make_shared<QuestionComponentVO>();
    made->text = made->soundPath = made->post_template = text;
    made->isKey = isKey;
    return made;
}

// Expected is "V" for visible followed by the touch target, or "-" for no tag at all. The target
// follows "T:" or "T-", the later of two wins, and a "T" without one is no tag. Case and both
// brackets matter.
TEST(StoryNames, TagsOfBones) {
    const std::pair<QString, QString> cases[]{
        {"[V]", "V"},     {"[;;V]", "V"},        {"[T:D2]", "D2"}, {"[V;T:D2S1]arm", "VD2S1"},
        {"[T-D1]", "D1"}, {"[T:D2;T:D3]", "D3"}, {"[T]", "-"},     {"[T:]", "-"},
        {"[v]", "-"},     {"V]", "-"},           {"[V", "-"},      {"[]", "-"}};
    for (const auto& [name, expected] : cases) {
        const auto tag = Util::readTag(name);
        EXPECT_EQ(tag ? (tag->visible ? "V" : "") + tag->touchableParams : "-", expected)
            << qPrintable(name);
    }
}

TEST(StoryNames, DialogsAreFoundByTheirNumbers) {
    // A whole dialog reaches to its last pose, so D1 gives 1 to 4, and sentence 0 means the whole
    // dialog as well. A single sentence is just its own entry: D01S02 gives 3 to 3, leading zeros
    // ignored. Unknown numbers give no range.
    const std::pair<QString, std::optional<Util::Range>> ranges[]{
        {"D1", {{1, 4}}}, {"D2S0", {{5, 6}}}, {"D01S02", {{3, 3}}},
        {"D3", {}},       {"D2S2", {}},       {"DS1", {}},
        {"", {}}};
    for (const auto& [reference, range] : ranges)
        EXPECT_EQ(Util::getDialogAndSentenceRange(reference, SCRIPT), range)
            << qPrintable(reference);
    // Without a closing pose the start is still found, but the end is -1.
    EXPECT_EQ(Util::getDialogAndSentenceRange("D1", {"start", "D1S1"}), (Util::Range{1, -1}));
    // From index 4, the last pose of dialog 1, dialog 2 comes next; from "end" or "cover" there is
    // none, which is -1.
    for (const auto& [index, next] : {std::pair(-1, 1), {0, 1}, {4, 2}, {7, -1}, {8, -1}})
        EXPECT_EQ(Util::getNexDialogNum(index, SCRIPT), next) << index;
    for (const char* name : {"D0S1", "d1s1", "D1S10", "D1S1_end"})
        EXPECT_FALSE(Util::isFullValidDialogScentenceName(name)) << name;
}

// Five seconds go by with movements of one second. The main armature has two movements and stands
// still, while the flag's only one, called "unnamed", is still running. The fade of 2 must be
// cleared to 0.
TEST(StoryNames, OnlyALoneUnnamedMovementRepeatsByItself) {
    const auto main = armatureOf(R"(
        <armature name="main"><bone name="a"/><slot bone="a"><armature name="flag"/></slot>
          <movement name="unnamed" duration="1" fade="2"/><movement name="other"/></armature>
        <armature name="flag"><movement name="unnamed" duration="1"/></armature>)");
    clearSkeletonAnimationFadinTime(main.get());
    main->advanceTime(5);
    EXPECT_FALSE(main->animation().isPlaying());
    EXPECT_EQ(main->animation().movements()[0].fadeInTime, 0);
    EXPECT_TRUE(main->getSlot("a")->childArmature()->animation().isPlaying());
}

/// Every movement lasts a second.
class StoryPlayerTest : public testing_support::ScreenTest {
protected:
    void load(const QStringList& script) {
        QString movements;
        for (const QString& name : script)
            movements += "<movement name='" + name + "' duration='1'/>";
        armature = armatureOf("<armature name='main'>" + movements + "</armature>");
        player = std::make_shared<Player>(armature);
        // Stopped before the listeners are added, so the stop leaves no trace in told.
        player->stop();
        player->on(Player::PLAY_INDEX_CHANGED, life,
                   [this] { told += QString::number(player->curPlayingAnimaIndex()); });
        player->on(Player::PLAY_STATE_CHANGED, life,
                   [this] { told += player->isPlaying() ? '>' : '|'; });
        player->on(Player::PLAY_COMPLETED, life, [this] { told += '!'; });
    }
    /// What it has sent since the last time: places, ">" for running, "|" for resting, "!" for
    /// complete.
    QString after(int seconds) {
        // Half-second steps take two rounds for each movement of one second. The record is emptied
        // on return, so each call reports just its own stretch.
        for (int i = 0; i < 2 * seconds; ++i)
            screen.juggler().advanceTime(0.5);
        return std::exchange(told, {});
    }
    QString pose() const { return armature->animation().movementId(); }

    rt::Armature::Ptr armature;
    Player::Ptr player;
    QString told;
    // Declared last and therefore destroyed first, which ends the subscriptions before the string
    // they write to is gone.
    rt::Lifetime life;
};

TEST_F(StoryPlayerTest, ItGoesDialogByDialogAndRestsOnTheirPoses) {
    load(SCRIPT);
    EXPECT_EQ(pose(), "cover");
    player->playNextDialog();
    // Places 1, 2 and 3 are announced; the closing pose at 4 is taken up without an announcement
    // of its own.
    EXPECT_EQ(after(9), "1>23|");
    EXPECT_EQ(pose(), "D1S2_end");
    player->playNextDialog();
    EXPECT_EQ(after(9), "5>|");
    player->playNextDialog();
    // No third dialog exists, so nothing is sent and the pose stays. The empty juggler shows that
    // a resting player leaves no work behind.
    EXPECT_EQ(after(9), "");
    EXPECT_EQ(pose(), "D2S1_end");
    EXPECT_TRUE(screen.juggler().isEmpty());
}

TEST_F(StoryPlayerTest, APausedRangeGoesOnToTheEndOfTheStory) {
    load(SCRIPT);
    player->play(3, 2);
    player->pause();
    EXPECT_EQ(after(9), "3>|");
    player->resumePlay();
    // Resuming forgets the range and runs to the last entry before "end". Completion is sent both
    // before and after the resting state, and once it is over another resume does nothing.
    EXPECT_EQ(after(9), ">456!|!");
    player->resumePlay();
    EXPECT_EQ(after(9), "");
    // Bounds outside the script are clamped: -5 becomes 0, and 100 stops at 6, the entry before
    // "end".
    player->play(-5, 100);
    EXPECT_EQ(after(9), "0>123456!|!");
}

TEST_F(StoryPlayerTest, WithoutAnEndTheLastMovementIsPlayedAgain) {
    // With "end" in front, nothing closes the story after D1S1. Place 100 is clamped to 1,
    // completion comes once, and resuming plays that movement again until dispose() silences the
    // player.
    load({"end", "D1S1"});
    player->play(100);
    EXPECT_EQ(after(3), "1>|!");
    player->resumePlay();
    player->dispose();
    EXPECT_EQ(after(3), "1>");
}

TEST(StoryTakes, AnUploadTakesThePlaceOfItsSentence) {
    StoryTakes takes({component("wind", true), component("Hi."), component("Go."), component("Go."),
                      component("Bye.")},
                     {"D1S1", "snd_1", "snd_2", "D1S2", "D2S1"});
    auto list = takes.soundList([](const QString& path) { return LibraryMP3VO{path, 1}; });
    const auto shown = [&] {
        QStringList all;
        for (const LibraryMP3VO& entry : list)
            all += entry.url + QString::number(entry.time);
        return all.join(' ');
    };
    // Key components fill the "snd_" places and the others the sentences, each in order. So "wind"
    // goes to snd_1, snd_2 stays empty with time 0, and "Bye." finds no place left.
    EXPECT_EQ(shown(), "Hi.1 wind1 0 Go.1 Go.1");
    takes[0].duration = 5;
    takes[3].duration = 8;
    // Neither call changes the list: no "Go." has a duration yet, and "Bye." has one but no place.
    takes.enter(list, 0, "Go.", "untaken");
    takes.enter(list, 3, "Bye.", "placeless");
    takes[2].duration = 7;
    // Two sentences read "Go."; the url goes to the second because takes[2] is the one with a
    // duration, and that 7 becomes the entry's time.
    takes.enter(list, 0, "Go.", "a");
    takes.enter(list, 0, "Hi.", "b");
    EXPECT_EQ(shown(), "b5 wind1 0 Go.1 a7");
}

TEST(HomePage, ItEndsBeforeATileWhosePremiseComesLater) {
    QuestionVO question;
    question.questionComponents = {component("a"), component("b"), component("c"), component("d")};
    question.questionComponents[1]->premise_templates = {"a"};
    question.questionComponents[2]->premise_templates = {"a", "d"};
    const auto activities = libraryBookHome::TempVO::listOf(question);
    // The third tile needs "d", which stands after it, so the list stops there and "d" is left out
    // too. The second stays locked because "a" is not finished.
    ASSERT_EQ(activities.size(), 2u);
    EXPECT_TRUE(activities[1]->isLock && !activities[1]->checkPremiseFinished());
}

}  // namespace
}  // namespace orvel::storyTimeV2
