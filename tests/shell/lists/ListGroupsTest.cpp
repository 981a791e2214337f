/*
 * Enters the lists one after another from the lobby and checks after each that, of the four
 * atlases, the asset manager holds only the one of the list just entered. The videos come first
 * and last, so a list whose pictures were freed must also load them again.
 */
#include "pupil/ways/ErrorBank.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Videos.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "testing/AppTest.h"

namespace {

using namespace ways;

class ListGroupsTest : public testing_support::AppTest {};

TEST_F(ListGroupsTest, OnlyTheListThatWasEnteredLastKeepsItsPictures) {
    const std::pair<QString, void (*)(Pupil&)> lists[] = {{"mv", openVideos},
                                                          {"homework", openHomework},
                                                          {"library", openLibrary},
                                                          {"cuotiku", openErrorBank},
                                                          {"mv", openVideos}};
    signInAtOnce(tablet);
    for (const auto& [entered, open] : lists) {
        waitForLobby(pupil);
        open(pupil);
        const QString loaded =
            KidoraFacade::getInstance().proxy<LoadProxy>()->assetManager()->getAssetsInfo();
        // The name is matched from the line's dash to its end, so a longer name that merely
        // contains it doesn't count.
        for (const QString atlas : {"mv", "homework", "library", "cuotiku"})
            EXPECT_EQ(loaded.contains("─" + atlas + "\n"), atlas == entered) << entered << atlas;
        // Going back brings the lobby that the next round waits for.
        tablet.tell(NotificationName::PAGE_BACK);
    }
}

}  // namespace
