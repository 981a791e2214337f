/*
 * Drives a pupil's course shelf against the test server: lists are fetched or fed in, courses are
 * added, removed and recommended, and covers become textures. Server answers arrive later, so a
 * test changes the shelf, waits with heard() for the notification and then reads the shelf. Notes
 * pile up, so they are cleared before the same name is awaited again. The last tests take the load
 * queue alone, through a subclass that records which targets start and lets the test end each
 * load.
 */
#include "PackagesTest.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/CoverLoadQueue.h"

using school::Fault;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class CourseShelfTest : public PackagesTest {
protected:
    /// A shelf with courses 1, 2 … on these places.
    void fill(const std::vector<int>& positions) {
        rt::Value list = rt::Value::list();
        // The id comes from the list's size before the append, so places {9, 1} give course 1 on
        // place 9 and course 2 on place 1.
        for (int position : positions)
            list.append(rt::Value::object(
                {{"course_id", list.size() + 1}, {"position", position}, {"name", "Course"}}));
        shelf.processCourseList(list);
    }
    bool heard(const QString& name) {
        return finish([&] { return notes->has(name); });
    }
    // Confirms the panel of the newest note. The cast gives null when that note carried another
    // kind of body, so call this right after a panel was announced.
    void press(const rt::Value& answer = {}) {
        std::dynamic_pointer_cast<MessageVo>(notes->lastBody)->conformCallback(answer);
    }
    std::vector<int> shownIds() {
        std::vector<int> ids;
        for (const UserCourseVo::Ptr& entry : shelf.getUserCourseListForShow())
            ids.push_back(entry->courseId);
        return ids;
    }

    CourseProxy& shelf = *facade.proxy<CourseProxy>();
};

}  // namespace

TEST_F(CourseShelfTest, CoursesAreAddedAndRemovedOnTheServer) {
    bool isThere = false;
    shelf.getCourseList([&] { isThere = true; });
    ASSERT_TRUE(finish([&] { return isThere; }));
    EXPECT_THAT(shelf.userCourseIds(), ElementsAre(11, 21));
    EXPECT_FALSE(shelf.userCourseList()[0]->isComingSoon());

    shelf.addCourse(31);
    ASSERT_TRUE(heard("USER_COURSE_CHANGE_COMPLETE"));
    EXPECT_THAT(shelf.userCourseIds(), ElementsAre(11, 21, 31));
    EXPECT_EQ(shelf.userCourseList()[2]->position, 3);

    notes->all.clear();
    // Removal asks first: only the panel is announced here, and the course goes after press() has
    // confirmed.
    shelf.removeCourse(11);
    EXPECT_EQ(notes->all, QStringList("SHOW_MSG_PANEL"));
    press();
    ASSERT_TRUE(heard("USER_COURSE_CHANGE_COMPLETE"));
    EXPECT_THAT(shelf.userCourseIds(), ElementsAre(21, 31));

    server.setFault("/remove_course", Fault::refuse("no"));
    notes->all.clear();
    shelf.removeCourse(21);
    press();
    EXPECT_TRUE(heard("SHOW_ERROR_MSG_PANEL"));
    EXPECT_THAT(shelf.userCourseIds(), ElementsAre(21, 31));
}

TEST_F(CourseShelfTest, ACourseTakesTheFirstFreePlace) {
    const struct {
        std::vector<int> taken;
        // The place is the lowest number not taken: 1, 2 and 4 leave 3. With 1 to 8 taken the
        // answer is an error without a request to the server, written here as 0.
        int place;
    } cases[] = {{{1, 2, 4}, 3}, {{2, 3, 4, 5, 6}, 1}, {{9, 1}, 2}, {{1, 2, 3, 4, 5, 6, 7, 8}, 0}};
    for (const auto& [taken, place] : cases) {
        fill(taken);
        server.clearRequests();
        notes->all.clear();
        // The refusal keeps course 31 off the shelf and gives the cases with a free place the same
        // error note to wait for as the full shelf.
        server.setFault("/add_course", Fault::refuse("no"));
        shelf.addCourse(31);
        EXPECT_TRUE(heard("SHOW_ERROR_MSG_PANEL"));
        const auto requests = server.requests("/add_course");
        ASSERT_EQ(requests.size(), place ? 1 : 0);
        EXPECT_EQ(place ? requests[0].fields["position"].toInt() : 0, place);
    }
    EXPECT_EQ(shelf.userCourseList().size(), 6);
}

TEST_F(CourseShelfTest, FreePlacesShowRecommendations) {
    EXPECT_THAT(shownIds(), ElementsAre(11));
    const rt::Value homework = rt::Value::fromJson(
        R"([{"id": 0}, {"id": 2}, {"id": 99}, {"id": 21}, {"id": 21}, {"id": 31}, {"id": 41}])");
    shelf.checkRecommendCourses(homework);
    EXPECT_THAT(shownIds(), ElementsAre(11));
    fill({1, 2, 3, 4});
    shelf.checkRecommendCourses(homework);
    // Four courses leave two of six places. 0 and 99 are not in the catalogue, 2 is already on the
    // shelf and the second 21 is a repeat, so 21 and 31 fill up and 41 finds no room.
    EXPECT_THAT(shownIds(), ElementsAre(1, 2, 3, 4, 21, 31));
    EXPECT_TRUE(shelf.getUserCourseListForShow()[4]->isRecommend);
    shelf.processCourseList(nullptr);
    EXPECT_FALSE(shelf.isUpdateComplete());
    EXPECT_EQ(shelf.userCourseList().size(), 4);
}

TEST_F(CourseShelfTest, CoversAreLoadedOnceAndFreed) {
    shelf.processCourseList(rt::Value::fromJson(
        R"([{"course_id": 21, "position": 1}, {"course_id": 99, "position": 2}])"));
    shelf.toLoadCourseCover(true);
    shelf.toLoadCourseCover(true);
    ASSERT_TRUE(heard("LOAD_USER_COURSE_COVER_COMPLETE"));
    // Course 99 is not in the catalogue and gets no entry; course 11 gets one without being on the
    // shelf.
    EXPECT_EQ(shelf.coverTextures().size(), 2);
    EXPECT_TRUE(shelf.coverTextures().at(21));
    EXPECT_TRUE(shelf.coverTextures().at(11));
    shelf.toLoadCourseCover(true);
    EXPECT_EQ(server.requests("/cover.png").size(), 2);

    shelf.cleanOldData();
    shelf.cleanOldTexture();
    EXPECT_FALSE(shelf.coverTextures().contains(21));
    EXPECT_TRUE(shelf.coverTextures().contains(11));
}

TEST_F(CourseShelfTest, ACourseAddedWhileCoversLoadGetsItsOwn) {
    // The delay keeps the cover of 11 on its way while the shelf changes and the cover of 21 is
    // asked for.
    server.setFault("/11/1024x768/cover.png", Fault::delay(500));
    shelf.toLoadCourseCover(true);
    shelf.processCourseList(rt::Value::fromJson(R"([{"course_id": 21, "position": 1}])"));
    shelf.toLoadCourseCover();
    EXPECT_TRUE(
        finish([&] { return shelf.coverTextures().contains(21) && shelf.coverTextures().at(21); }));
    EXPECT_TRUE(shelf.coverTextures().at(11));
}

TEST_F(CourseShelfTest, ACoverThatFailedIsAskedForAgain) {
    server.setFault("/cover.png", Fault::httpStatus(404).once());
    shelf.toLoadCourseCover(true);
    ASSERT_TRUE(heard("LOAD_USER_COURSE_COVER_COMPLETE"));
    // The failed round has already announced completion, so without this the next wait would end
    // at once.
    notes->all.clear();
    shelf.toLoadCourseCover(true);
    ASSERT_TRUE(heard("LOAD_USER_COURSE_COVER_COMPLETE"));
    EXPECT_TRUE(shelf.coverTextures().at(11));
}

TEST_F(CourseShelfTest, CoversWhoseLoadWasStoppedAreLoadedLater) {
    server.setFault("/cover.png", Fault::silence().once());
    shelf.toLoadCourseCover(true);
    // Waiting for the request makes sure that the stop meets a running load and that the one
    // silent answer is used up.
    ASSERT_TRUE(finish([&] { return !server.requests("/cover.png").empty(); }));
    facade.sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD);
    shelf.toLoadCourseCover(true);
    ASSERT_TRUE(heard("LOAD_USER_COURSE_COVER_COMPLETE"));
    EXPECT_TRUE(shelf.coverTextures().at(11));
}

TEST_F(CourseShelfTest, TheCurrentCourseIsOneOfTheCatalogue) {
    EXPECT_TRUE(shelf.setCurtCourseById(21));
    EXPECT_EQ(shelf.curtCourseId(), 21);
    // An unknown id does not leave 21 current but resets the id to 0.
    EXPECT_FALSE(shelf.setCurtCourseById(99));
    EXPECT_EQ(shelf.curtCourseId(), 0);
}

namespace {

/// Loads nothing, and ends a load when the test says so.
class Queue : public CoverLoadQueue {
public:
    Queue() : CoverLoadQueue("group") {
        on(EVT_LOAD_COMPLETE, _life,
           [this](const rt::Event& event) { told += event.data.toInt(); });
    }
    void end(bool isLoaded = true) { isLoaded ? loadOneComplete() : loadOneFail(); }
    void endAll() {
        while (isLoading())
            end();
    }
    QList<int> started;
    QList<int> told;

protected:
    void loadOneHandler(const rt::Value& target) override { started += target.toInt(); }

private:
    rt::Lifetime _life;
};

}  // namespace

TEST(CoverLoadQueueTest, TheNewestWishComesFirstUnlessToldOtherwise) {
    const auto order = [](bool useStackSort, const std::function<void(Queue&)>& wish) {
        const auto queue = std::make_shared<Queue>();
        queue->useStackSort = useStackSort;
        wish(*queue);
        queue->endAll();
        return queue->started;
    };
    const auto oneByOne = [](Queue& queue) {
        for (int target : {1, 2, 3, 4, 2})
            queue.loadTarget(target);
    };
    const auto atOnce = [](Queue& queue) {
        queue.loadTarget(1);
        queue.loadTargetList(rt::Value::list({4, 5, 6}));
    };
    // The first wish starts at once and the others wait. The results fit a row in which a repeated
    // wish moves to the back: 2, 3, 4, 2 waits as 3, 4, 2, which is 2, 4, 3 from the back and 3,
    // 4, 2 from the front. A list fits as 6, 5, 4, so stack order starts it as given.
    EXPECT_EQ(order(true, oneByOne), QList<int>({1, 2, 4, 3}));
    EXPECT_EQ(order(false, oneByOne), QList<int>({1, 3, 4, 2}));
    EXPECT_EQ(order(true, atOnce), QList<int>({1, 4, 5, 6}));
    EXPECT_EQ(order(false, atOnce), QList<int>({1, 6, 5, 4}));
}

TEST(CoverLoadQueueTest, OnlyLoadedCoversAreTold) {
    const auto queue = std::make_shared<Queue>();
    queue->loadTarget(1);
    queue->loadTarget(1);
    queue->loadTarget(2);
    // The failure of 1 is not told, yet the queue goes on with 2, and 1 starts again after it.
    queue->end(false);
    EXPECT_THAT(queue->told, IsEmpty());
    queue->end();
    EXPECT_THAT(queue->started, ElementsAre(1, 2, 1));
    queue->loadTarget(3);
    // The waiting 3 is dropped, but the running 1 may finish and is told. After destroy() even the
    // end of the running 4 is not told, and 5 does not start.
    queue->clean();
    queue->end();
    EXPECT_FALSE(queue->isLoading());
    queue->loadTarget(4);
    queue->destroy();
    queue->end();
    queue->loadTarget(5);
    EXPECT_THAT(queue->told, ElementsAre(2, 1));
    EXPECT_THAT(queue->started, ElementsAre(1, 2, 1, 4));
}
