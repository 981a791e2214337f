/*
 * Follows screens with a layout from the request through loading to the finished view and out
 * again. Small panels write each stage into a journal, while the layer of the fixture shows how
 * many views are present. A test ends the loads with finishLoading() and the closing of the bar by
 * moving the clock, so it can interrupt a screen in between. In the journal "init" stands for a
 * view that was built and "refresh" for a kept one that is shown again.
 */
#include "ShellTest.h"
#include "runtime/controls/Button.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/core/view/UIBaseMdt.h"

#include <random>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

QStringList journal;

/// Has a layout of its own name. Its button leaves it.
class Panel : public UIBaseMdt {
public:
    Panel(const QString& name, const UIMdtConfig& config)
        : UIBaseMdt(name, config, "ui_cfg/" + name + ".xml", "view") {}
    void onRegister() override { showComponent(); }

protected:
    // A screen opened without a payload writes "payload undefined".
    void parsePayload() override { journal += "payload " + _payload.toText(); }
    void initViewComponent() override {
        journal += "init";
        // Goes through the virtual leave(), so one layout serves both kinds: pages ask for the way
        // back, pop-ups close themselves.
        _listenerMgr.on(view()->getItem("okBtn"), rt::events::TRIGGERED, [this] { leave(); });
    }
    void refreshComponent() override { journal += "refresh"; }
    void afterShow() override { journal += "shown"; }
    virtual void leave() { onClose(); }
};

class PopUp : public Panel {
public:
    static inline const QString NAME = "popup";
    PopUp() : Panel(NAME, {.isPopup = true, .isPermanentLifecycle = false}) {}
};

// Differs from PopUp in fullScreenLoading alone, so that tests can run through both ways of
// waiting.
class WaitingPopUp : public Panel {
public:
    static inline const QString NAME = "waiting popup";
    WaitingPopUp()
        : Panel(NAME,
                {.isPopup = true, .isPermanentLifecycle = false, .fullScreenLoading = false}) {}
};

class Page : public Panel {
public:
    static inline const QString NAME = "page";
    Page() : Panel(NAME, {.isPermanentLifecycle = false}) {}
    void leave() override { sendNotification(NotificationName::PAGE_BACK); }
};

// Keeps its view when it closes. A second entry therefore writes "refresh" and not "init".
class KeptPage : public Panel {
public:
    static inline const QString NAME = "kept page";
    KeptPage() : Panel(NAME, {.assetCachable = true, .disposeViewAndDataOnClose = false}) {}
    void leave() override { sendNotification(NotificationName::PAGE_BACK); }
};

// The fixture writes no layout file for this name, so its load is bound to fail.
class BrokenPage : public Panel {
public:
    static inline const QString NAME = "broken page";
    BrokenPage() : Panel(NAME, {.isPermanentLifecycle = false}) {}
};

class UIBaseMdtTest : public ShellTest {
protected:
    UIBaseMdtTest() {
        loading = std::make_shared<LoadingViewMdt>();
        for (const QString& name : {PopUp::NAME, WaitingPopUp::NAME, Page::NAME, KeptPage::NAME})
            files.replace("ui_cfg/" + name + ".xml", R"(<root>
                <resource name="panel" path="common/avatar_panel"/>
                <component name="view">
                  <item name="okBtn" type="STLButton" texture_args="panel:btnOk"/>
                </component>
              </root>)");
        facade.registerMediator(loading);
        // These two layouts are loaded ahead of the tests, so that their loads do not mix with
        // those of the panels.
        send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/startup_load.xml"}));
        send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/loading_cfg.xml"}));
        finishLoading();
        journal.clear();
    }
    /// Until the screen is there and the loading bar has gone.
    void finishEntry() {
        finishLoading();
        clock.advance(300);
    }
    void tapButton() { tap(*find("okBtn", *layer)); }

    std::shared_ptr<LoadingViewMdt> loading;
};

}  // namespace

TEST_F(UIBaseMdtTest, APopUpIsBuiltWhenTheBarHasClosedAndGoneAfterItsButton) {
    popUp(MdtClass::of<PopUp>());
    ASSERT_EQ(shown().size(), 1);
    EXPECT_TRUE(std::dynamic_pointer_cast<ProgressBar>(shown()[0]));
    finishEntry();
    EXPECT_THAT(journal, ElementsAre("payload undefined", "init", "shown"));
    // Held weakly to see that the view is destroyed and not merely taken off the layer. The last
    // reference may go a little after the tap, hence the wait below.
    const std::weak_ptr<rt::DisplayObject> view = shown()[0];
    tapButton();
    EXPECT_THAT(shown(), IsEmpty());
    EXPECT_FALSE(facade.hasMediator(PopUp::NAME));
    EXPECT_TRUE(testing_support::waitUntil([&] { return view.expired(); }));
}

TEST_F(UIBaseMdtTest, AScreenOpenedTwiceInARowIsShownOnce) {
    for (const MdtClass& screen : {MdtClass::of<PopUp>(), MdtClass::of<WaitingPopUp>()}) {
        journal.clear();
        popUp(screen);
        popUp(screen);
        finishEntry();
        // The second request reaches a screen that is still loading: it hands over its payload
        // again, but one view is built and shown.
        EXPECT_THAT(journal,
                    ElementsAre("payload undefined", "payload undefined", "init", "shown"));
        EXPECT_EQ(shown().size(), 1);
        tapButton();
    }
}

TEST_F(UIBaseMdtTest, AScreenThatIsLeftWhileItLoadsLeavesNothing) {
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    for (const MdtClass& screen : {MdtClass::of<PopUp>(), MdtClass::of<WaitingPopUp>()}) {
        // Leaves the pop-up once during its load and once after it, while the bar has yet to
        // close. In both cases the layer holds the kept page and one thing more, and only the page
        // must remain.
        for (const bool isLoaded : {false, true}) {
            popUp(screen);
            if (isLoaded) finishLoading();
            EXPECT_EQ(shown().size(), 2);
            send(NotificationName::CLOSE_POPUP, MdtSwitchContext::buildInstance(screen));
            finishEntry();
            EXPECT_EQ(shown().size(), 1);
        }
    }
    enter(MdtClass::of<Page>());
    journal.clear();
    // The load never reports back.
    facade.proxy<LoadProxy>()->stopAndCleanAll();
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    // The journal was cleared after Page had taken its payload, so these lines belong to the kept
    // page alone. A late "init" or "shown" of Page would appear here.
    EXPECT_THAT(journal, ElementsAre("payload undefined", "refresh", "shown"));
    EXPECT_EQ(shown().size(), 1);
}

TEST_F(UIBaseMdtTest, APopUpComesAlthoughAClosingScreenDropsAllLoads) {
    for (const MdtClass& screen : {MdtClass::of<PopUp>(), MdtClass::of<WaitingPopUp>()}) {
        journal.clear();
        popUp(screen);
        facade.proxy<LoadProxy>()->stopAndCleanAll();
        // The condition is never met, so this merely lets pending events run before the entry goes
        // on.
        testing_support::waitUntil([] { return false; }, 1);
        finishEntry();
        EXPECT_THAT(journal, ElementsAre("payload undefined", "init", "shown"));
        EXPECT_EQ(shown().size(), 1);
        tapButton();
    }
}

TEST_F(UIBaseMdtTest, HoweverScreensComeAndGoOnePageIsLeft) {
    const auto close = [this](const MdtClass& screen) {
        send(NotificationName::CLOSE_POPUP, MdtSwitchContext::buildInstance(screen));
    };
    // Each step may meet a screen in any state, such as half loaded or already closed, so none of
    // them takes a certain order for granted.
    const std::vector<std::function<void()>> steps{
        [&] { enter(MdtClass::of<Page>()); },
        [&] { enter(MdtClass::of<KeptPage>()); },
        [&] { send(NotificationName::PAGE_BACK); },
        [&] { popUp(MdtClass::of<PopUp>()); },
        [&] { popUp(MdtClass::of<WaitingPopUp>()); },
        [&] { close(MdtClass::of<PopUp>()); },
        [&] {
            // At the moment there may be no finished view and so no button.
            if (find("okBtn", *layer)) tapButton();
        },
        [&] { clock.advance(150); },
        [&] { testing_support::waitUntil([] { return false; }, 1); },
        [&] { finishLoading(); },
    };
    // The fixed seed gives the same steps in each run, so a round that fails can be repeated.
    std::mt19937 random(7);
    // Lies at the bottom of the history, so that going back never ends without a page.
    enter(MdtClass::of<KeptPage>());
    for (int round = 0; round < 100; ++round) {
        for (int i = 0; i < 12; ++i)
            steps[random() % steps.size()]();
        // Pop-ups may be open after the random steps. With both closed, the one view left must be
        // a page.
        close(MdtClass::of<PopUp>());
        close(MdtClass::of<WaitingPopUp>());
        finishEntry();
        ASSERT_EQ(shown().size(), 1) << "round " << round;
        ASSERT_FALSE(loading->isWaiting());
    }
}

TEST_F(UIBaseMdtTest, APageLeavesByItsOwnButton) {
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    enter(MdtClass::of<Page>());
    finishEntry();
    journal.clear();
    tapButton();
    EXPECT_THAT(journal, ElementsAre("payload undefined", "refresh", "shown"));
    EXPECT_EQ(shown().size(), 1);
}

TEST_F(UIBaseMdtTest, APageWithoutALayoutSaysSoAndGoesBack) {
    enter(MdtClass::of<BrokenPage>());
    finishEntry();
    // There was no page before this one, so nothing is left to show except the alert.
    EXPECT_THAT(shown(), IsEmpty());
    EXPECT_EQ(alerts.size(), 1);

    enter(MdtClass::of<KeptPage>());
    finishEntry();
    enter(MdtClass::of<BrokenPage>());
    // Covers both the failed load and the return to the kept page. The alert of the first attempt
    // is still in the list, hence two.
    finishEntry();
    EXPECT_EQ(alerts.size(), 2);
    EXPECT_EQ(shown().size(), 1);
    EXPECT_FALSE(facade.hasMediator(BrokenPage::NAME));
}
