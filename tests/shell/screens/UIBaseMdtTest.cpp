#include "ShellTest.h"
#include "runtime/controls/Button.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/core/view/UIBaseMdt.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

QStringList journal;

/// Shows the message panel's layout; the button "okBtn" closes it.
class Panel : public UIBaseMdt {
public:
    Panel(const QString& name, const UIMdtConfig& config,
          const QString& layout = "ui_cfg/msg_panel_cfg.xml")
        : UIBaseMdt(name, config, layout, "msgUI") {}
    void onRegister() override { showComponent(); }

protected:
    void parsePayload() override { journal += "payload " + _payload.toText(); }
    void initViewComponent() override {
        journal += "init";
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

class KeptPage : public Panel {
public:
    static inline const QString NAME = "kept page";
    KeptPage() : Panel(NAME, {.assetCachable = true, .disposeViewAndDataOnClose = false}) {}
};

class BrokenPage : public Panel {
public:
    static inline const QString NAME = "broken page";
    BrokenPage() : Panel(NAME, {.isPermanentLifecycle = false}, "ui_cfg/nowhere.xml") {}
};

class UIBaseMdtTest : public ShellTest {
protected:
    UIBaseMdtTest() {
        loading = std::make_shared<LoadingViewMdt>();
        facade.registerMediator(loading);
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
        EXPECT_THAT(journal,
                    ElementsAre("payload undefined", "payload undefined", "init", "shown"));
        EXPECT_EQ(shown().size(), 1);
        tapButton();
        store().removeAsset("ui_cfg/msg_panel_cfg.xml", "group_common");
    }
}

TEST_F(UIBaseMdtTest, AScreenThatIsLeftWhileItLoadsLeavesNothing) {
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    for (const MdtClass& screen : {MdtClass::of<PopUp>(), MdtClass::of<WaitingPopUp>()}) {
        store().removeAsset("ui_cfg/msg_panel_cfg.xml", "group_common");
        popUp(screen);
        EXPECT_EQ(shown().size(), 2);
        send(NotificationName::CLOSE_POPUP, MdtSwitchContext::buildInstance(screen));
        finishEntry();
        EXPECT_EQ(shown().size(), 1);
    }
    store().removeAsset("ui_cfg/msg_panel_cfg.xml", "group_common");
    enter(MdtClass::of<Page>());
    journal.clear();
    // The load never reports back.
    facade.proxy<LoadProxy>()->stopAndCleanAll();
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    EXPECT_THAT(journal, ElementsAre("payload undefined", "refresh", "shown"));
    EXPECT_EQ(shown().size(), 1);
}

TEST_F(UIBaseMdtTest, AScreenMayBeLeftBetweenItsLoadAndItsShow) {
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    store().removeAsset("ui_cfg/msg_panel_cfg.xml", "group_common");
    popUp(MdtClass::of<PopUp>());
    finishLoading();
    send(NotificationName::CLOSE_POPUP, MdtSwitchContext::buildInstance(MdtClass::of<PopUp>()));
    clock.advance(300);
    EXPECT_EQ(shown().size(), 1);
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
    enter(MdtClass::of<KeptPage>());
    finishEntry();
    enter(MdtClass::of<BrokenPage>());
    finishEntry();
    EXPECT_EQ(alerts.size(), 1);
    EXPECT_EQ(shown().size(), 1);
    EXPECT_EQ(journal.last(), "shown");
    EXPECT_FALSE(facade.hasMediator(BrokenPage::NAME));
}
