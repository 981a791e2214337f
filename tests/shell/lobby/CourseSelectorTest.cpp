/*
 * Opens the shelf of courses from the lobby, as a pupil or as a guest, and checks what its tiles
 * show and what a tap on them does. Calling news() empties what has been reported so far, so each
 * check sees only what came since the last call. The tests of layout and text skip the opening and
 * hand made-up courses straight to the selector.
 */
#include "LobbyTest.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/lobby/SelectCourseView.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class CourseSelectorTest : public LobbyTest {
protected:
    /// The guest's without a passport id.
    void openShelf(const QString& passportId = {}) {
        // Only a null id means the guest. The two seconds let the shelf come to its place, and the
        // last call discards the news of getting there.
        enterLobby();
        if (!passportId.isNull()) signIn(passportId);
        tapOn("exercise");
        pass(2000);
        news();
    }
    CourseProxy& courses() { return *facade().proxy<CourseProxy>(); }
    std::shared_ptr<SelectCourseView> selector() {
        return part<SelectCourseView>("selectCourseView");
    }
    CourseCoverItem& tile(int index) {
        return *part<CourseCoverItem>("item_" + QString::number(index));
    }
    /// The names on the tiles that show.
    QStringList shown() {
        QStringList names;
        // Goes through all the slots but reads the course only from tiles that show, as the others
        // need not have one.
        for (int i = 0; i < CourseProxy::SLOT_NUM; ++i)
            if (tile(i).visible()) names += tile(i).data()->courseName;
        return names;
    }
    // The courses are named "0", "1" and so on.
    CourseProxy::UserCourses shelfOf(int count) {
        CourseProxy::UserCourses shelf;
        for (int i = 0; i < count; ++i) {
            shelf.push_back(std::make_shared<UserCourseVo>());
            shelf.back()->courseName = QString::number(i);
        }
        return shelf;
    }
};

}  // namespace

TEST_F(CourseSelectorTest, ThePupilsCoursesComeWithTheirCovers) {
    openShelf(WANG);
    EXPECT_TRUE(selector()->visible());
    EXPECT_EQ(selector()->y(), 0);
    EXPECT_THAT(shown(), ElementsAre("你好英语", "走出去学英语"));
    EXPECT_EQ(tile(0).cover()->texture(), courses().coverTextures().at(11));

    tap({512, 600});
    pass(1000);
    EXPECT_TRUE(selector()->visible()) << "between the books";
    tap({512, 300});
    pass(1000);
    EXPECT_FALSE(selector()->visible());
}

TEST_F(CourseSelectorTest, TheShelfClosesWhenAnotherPupilSignsIn) {
    openShelf(WANG);
    signIn(CHEN);
    EXPECT_FALSE(selector()->visible());
}

TEST_F(CourseSelectorTest, ACourseOpensOnlyWithTheNetwork) {
    openShelf(WANG);
    setNetwork(false);
    tap(*tile(1).cover());
    EXPECT_THAT(news(), ElementsAre("网络好像有问题，检查下网络吧！"));
    // The failed tap leaves the current course at 21. With the network back, the first tile makes
    // it 11.
    EXPECT_EQ(courses().curtCourseId(), 21);
    EXPECT_TRUE(selector()->visible());
    pass(1000);
    tapOn("confirmBtn");

    setNetwork(true);
    tap(*tile(0).cover());
    EXPECT_THAT(news(), ElementsAre("exercise_list_mdt"));
    EXPECT_EQ(courses().curtCourseId(), 11);
    pupil.tap("btnBack");
    EXPECT_FALSE(selector()->visible());
}

TEST_F(CourseSelectorTest, AShelfThatIsMissingIsFetchedFirst) {
    enterLobby();
    signIn(WANG);
    // Throws away the list that came with signing in, so the next tap has to fetch it. Once that
    // fails, neither the waiting sign nor the shelf may stay.
    courses().processCourseList(nullptr);
    server.setFault("/course_list", school::Fault::refuse("no"));
    tapOn("exercise");
    EXPECT_THAT(news(), ElementsAre("获取课本数据失败！"));
    tapOn("confirmBtn");
    EXPECT_FALSE(isWaiting());
    EXPECT_FALSE(selector()->visible());

    server.clearFaults();
    tapOn("exercise");
    EXPECT_FALSE(isWaiting());
    EXPECT_TRUE(selector()->visible());
}

TEST_F(CourseSelectorTest, ARecommendedCourseIsOnlyAdded) {
    openShelf();
    EXPECT_THAT(shown(), ElementsAre("你好英语"));
    // A point on the cover, 10 in and 170 down from its corner. A course that isn't hers yet must
    // not open from there.
    tap(tile(0).cover()->getBounds(screen.stage().get()).topLeft() + QPointF(10, 170));
    EXPECT_THAT(news(), IsEmpty());
    tap(*tile(0).btnAdd());
    // Adding goes through the server, so her list is awaited. Only then does the same cover open
    // the course.
    ASSERT_TRUE(passUntil([this] { return courses().userCourseIds() == std::vector{11}; }));
    pass(1000);
    EXPECT_FALSE(tile(0).btnAdd()->visible());
    tap(*tile(0).cover());
    EXPECT_THAT(news(), ElementsAre("exercise_list_mdt"));
}

TEST_F(CourseSelectorTest, TilesStandWithEqualGapsAndToysInTheWideOnes) {
    enterLobby();
    const struct {
        // Two tiles of 140 on a screen of 1024 leave three gaps of (1024 - 280) / 3 = 248, so they
        // stand at 248 and 636. Toys fill the wide gaps, two in each for one course and one in
        // each for two. Of eight courses six show, with no room for toys.
        int courses;
        std::vector<int> tiles;
        std::vector<int> toys;
    } rows[] = {{1, {442}, {91, 239, 673, 821}},
                {2, {248, 636}, {68, 456, 844}},
                {8, {26, 192, 358, 524, 690, 856}, {}}};
    const auto placesOf = [this](const QString& name) {
        std::vector<int> places;
        // The loop ends at the first number without a part; hidden ones are passed over. Places
        // are cut to whole units, so 192.57 counts as 192.
        for (int i = 0; const auto thing = part(name + QString::number(i)); ++i)
            if (thing->visible()) places.push_back(int(thing->x()));
        return places;
    };
    for (const auto& [count, tiles, toys] : rows) {
        selector()->updateData(shelfOf(count));
        EXPECT_EQ(placesOf("item_"), tiles);
        EXPECT_EQ(placesOf("toy_"), toys);
    }
}

TEST_F(CourseSelectorTest, NamesOfAnyLengthStayOnTheirPlates) {
    enterLobby();
    const auto shelf = shelfOf(3);
    // The name is repeated 1, 5 and 9 times, from one that fits easily to one far too long.
    for (int i = 0; i < 3; ++i)
        shelf[size_t(i)]->courseName = QString("英语同步教材 ").repeated(1 + 4 * i);
    selector()->updateData(shelf);
    const QMarginsF rim(4, 4, 4, 4);
    for (int i = 0; i < 3; ++i) {
        const auto name = tile(i).getItem<rt::TextField>("txtCourseName");
        // The text's bounds are moved by the field's place, so that they can be compared with the
        // plate's, less a rim of 4 on each side.
        const QRectF text = name->textBounds().translated(name->x(), name->y());
        EXPECT_TRUE((tile(i).getItem("plate")->getBounds() - rim).contains(text)) << i;
    }
    shelf[0]->courseName = "小学英语三年级上册（人教版）";
    selector()->updateData(shelf);
    // A real long title may shrink to fit, but not below a size of 14.
    EXPECT_GE(tile(0).getItem<rt::TextField>("txtCourseName")->fittedFontSize(), 14);
}

TEST_F(CourseSelectorTest, ATileKeepsItsCourseWhenTheShelfUsesTheRecordAgain) {
    enterLobby();
    const auto shelf = shelfOf(1);
    shelf[0]->courseId = 11;
    selector()->updateData(shelf);
    // The record is changed after the tile was filled. The tile must still report the 11 it was
    // given, as it would otherwise open a course that it doesn't show.
    shelf[0]->courseId = 21;
    rt::Lifetime life;
    int entered = 0;
    selector()->on(SelectCourseView::EVT_ENTER_COURSE, life, [&](const rt::Event& event) {
        entered = event.data.as<UserCourseVo>()->courseId;
    });
    // The shelf was never opened here, so the event is sent straight to the tile instead of
    // tapping it.
    tile(0).touchContainer()->dispatchEventWith(rt::events::TRIGGERED);
    EXPECT_EQ(entered, 11);
}
