/*
 * Starts the whole app and follows the start-up screen until the first page has taken over, with
 * and without the layout file of that screen.
 */
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/core/view/StartUpLoadingMdt.h"
#include "testing/AppTest.h"

using testing::ElementsAre;
using Names = NotificationName;

namespace {

class StartUpLoadingMdtTest : public testing_support::AppTest {};

}  // namespace

TEST_F(StartUpLoadingMdtTest, ItHandsOverToTheFirstPageAndGoes) {
    start();
    const auto loading = facade().mediator<LoadingViewMdt>();
    // Set up before time passes, so that none of the four is missed. Only these names are
    // compared, which leaves other notifications free to come in between.
    const auto sent =
        watch({Names::CHECK_VERSION_FIRST, Names::LOGO_DISPLAY_COMPLETE,
               Names::STARTUP_LOADING_FADE_COMPLETE, Names::COMMAND_CHECK_SPACE_AVAILABLE});
    // The loading view is off during start-up and is switched on at its end, so the flag marks the
    // moment of the handover.
    EXPECT_FALSE(loading->enable);
    ASSERT_TRUE(passUntil([&] { return loading->enable; }));
    EXPECT_FALSE(facade().hasMediator(StartUpLoadingMdt::NAME));
    EXPECT_THAT(*sent, ElementsAre(Names::CHECK_VERSION_FIRST, Names::LOGO_DISPLAY_COMPLETE,
                                   Names::STARTUP_LOADING_FADE_COMPLETE,
                                   Names::COMMAND_CHECK_SPACE_AVAILABLE));
    const auto& store = facade().proxy<LoadProxy>()->assetManager();
    EXPECT_FALSE(
        store->isAvailable(AssetsConstant::CFG_DB_MIGRATION, AssetsConstant::GROUP_LAUNCH));
    EXPECT_TRUE(store->isAvailable("exercise", "background_mdt"));
}

TEST_F(StartUpLoadingMdtTest, WithoutItsLayoutTheAppStartsAllTheSame) {
    // Must happen before the start, when the layout would be read.
    files.remove(StartUpLoadingMdt::uiCfgUrl);
    EXPECT_TRUE(startToFirstPage());
}
