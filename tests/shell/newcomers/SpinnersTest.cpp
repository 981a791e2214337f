/*
 * Makes server calls fail and checks that the waiting spinner ends and the child can go on.
 * expectToEnd takes a server path, an action that leads to the call and a thing that must be
 * touchable afterwards; it repeats the action for four kinds of failure, and goOnTo clears the
 * panels after each. A test has to bring the app to the right screen first, and the action must
 * work again from wherever a failure leaves her.
 */
#include "pupil/ways/Courses.h"
#include "pupil/ways/Parents.h"
#include "pupil/ways/Registration.h"
#include "pupil/ways/UserPanel.h"
#include "shell/newcomers/NewcomerTest.h"

using namespace ways;

namespace {

class SpinnersTest : public NewcomerTest {
protected:
    /// However the call that `ask` makes fails, she gets past all panels and can ask again.
    void expectToEnd(const QString& path, const std::function<void()>& ask, const Thing& wayOn) {
        for (const Fault& fault : {Fault::silence(), Fault::answer("<html>"), Fault::refuse("no"),
                                   Fault::httpStatus(500)}) {
            // Counting the calls first makes sure that the new one has reached the server.
            // Otherwise goOnTo could find no spinner simply because none had started.
            const size_t before = server.requests(path).size();
            server.setFault(path, fault);
            ask();
            pupil.waitUntil(path + " is called",
                            [&] { return server.requests(path).size() > before; });
            goOnTo(wayOn);
        }
        server.clearFaults();
    }
    void expectToEnd(const QString& path, const Thing& button) {
        expectToEnd(
            path, [&] { pupil.tap(button); }, button);
    }

private:
    /// Some failures bring two panels, one after the other.
    void goOnTo(const Thing& thing) {
        // A panel can follow the one just closed, so the loop ends only when, after a pause,
        // neither a panel nor the spinner is left. The long limit leaves room for a silent server,
        // where the app has to give up by itself.
        do {
            pupil.waitUntil(
                "the spinner ends", [this] { return !isWaiting(); }, 120'000);
            pupil.wait(500);
            for (const char* button : {"msgUI/confirmBtn", "msgUI/okBtn"})
                if (pupil.canTouch(button)) pupil.tap(button);
            pupil.wait(500);
        } while (pupil.canTouch("msgUI") || isWaiting());
        pupil.waitToTouch(thing);
    }
};

}  // namespace

TEST_F(SpinnersTest, EndInTheUserPanel) {
    inLobbyAs(WANG);
    openUserPanel(pupil);
    expectToEnd(
        "/avatar_edit", [this] { rename(pupil, "Rain"); }, "nameInput");
    openTab(pupil, "login");
    expectToEnd("/get_login_token", "btnChange");
    openFeedback(pupil);
    pupil.fill("suggestInput", "你好");
    expectToEnd("/customer_feedback", "btn_submit");
}

TEST_F(SpinnersTest, EndWithHerClasses) {
    inLobbyAs(WANG);
    expectToEnd("/homework_rewards_list", "reward");
    openClassList(tablet);
    pupil.tap("item0/btnQuitClass");
    // The quit panel stays open after each failure, which is why the same button serves as the way
    // on and the panel is cancelled afterwards.
    expectToEnd("/quit_clazz", "quitBtn");
    pupil.tap("quitPanel/cancelBtn");
    pupil.tap("btnAddPrivateClass");
    expectToEnd(
        "/get_clazz_info", [this] { searchClass(pupil, "20010003"); }, "classNoInput");
    // The faults are cleared by now, so this search finds the class and brings up the joinBtn that
    // the next check needs.
    searchClass(pupil, "20010003");
    expectToEnd("/join_clazz", "joinBtn");
}

TEST_F(SpinnersTest, EndInTheCourseManager) {
    inLobbyAs(WANG);
    openCourseManager(pupil);
    // Starts from the catalogue each time, because a failed attempt leads back to the manager,
    // where btnAddCourse is the way on.
    const auto add = [this] {
        openCatalogue(pupil);
        if (pupil.sees("btnExpand")) pupil.tap("btnExpand");
        tapTile(pupil, "听说读写");
        tapTile(pupil, "单词花园");
        pupil.tap("btnAdd");
    };
    expectToEnd("/add_course", add, "btnAddCourse");

    pupil.tap(Thing("cover").in(shelfSlot("走出去学英语")));
    const auto remove = [this] {
        pupil.tap("btnDeleteCourse");
        pupil.tap("msgUI/okBtn");
    };
    expectToEnd("/remove_course", remove, "btnDeleteCourse");
}

TEST_F(SpinnersTest, EndAfterAnAuthorizePage) {
    openApp(tablet);
    openLogin(pupil);
    turnToParents(pupil);
    const auto agree = [this] {
        openAuthorizePage(pupil, "btnQQLogin");
        authorize(pupil, "13900000001");
    };
    // One path is silent in each round. Clearing the faults at the end lets the first call succeed
    // again while the second is tested, and lets the last attempt through.
    for (const char* path : {"/get_avatar_info_by_zel_oauth", "/login_by_zel_oauth"}) {
        server.setFault(path, Fault::silence());
        agree();
        EXPECT_FALSE(dismissPanel().isEmpty());
        EXPECT_FALSE(server.requests(path).empty());
        EXPECT_FALSE(isWaiting());
        server.clearFaults();
    }
    agree();
    waitForSignIn(WANG);
}

TEST_F(SpinnersTest, EndWhenAGuestsNameIsChecked) {
    inLobbyAs("");
    openRegistration(pupil);
    pupil.tap("umo");
    pupil.fill("account", "Lily");
    expectToEnd("/verify_name", "page0/nextBtn");
}
