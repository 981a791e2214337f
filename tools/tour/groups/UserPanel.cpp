/*
 * Takes pictures of the user panel, the feedback form and the network test. Each tour signs in for
 * itself and so needs none of the others. Within the first one order matters: it strips the
 * account step by step, from signed in to no class, signed out and guest, and each picture builds
 * on what the steps before it took away.
 */
#include "pupil/ways/UserPanel.h"

#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/resources/SoundProxy.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(UserPanel, "user-") {
    signInAtOnce(tablet);
    shell<SoundProxy>().setAppEffectSoundOn(false);
    openUserPanel(pupil);
    pupil.look("user-info");
    rename(pupil, "小雨点");
    pupil.tap("btnQRCode");
    pupil.waitFor("qrCodeImg");
    pupil.look("user-code");
    pupil.tap("touchArea");
    for (const QString tab : {"login", "setting", "about"}) {
        openTab(pupil, tab);
        pupil.look("user-" + tab);
    }
    pupil.swipe("aboutScroller", Direction::Up, 200);
    pupil.look("user-about-end");

    shell<ClassesProxy>().clearClassList();
    openTab(pupil, "info");
    pupil.look("user-info-no-class");
    closeUserPanel(pupil);
    // Only the flag changes here, while the panel is closed; the real logging out comes later, for
    // the guest's picture.
    shell<DBProxy>().currentUser()->logged = false;
    openUserPanel(pupil);
    pupil.look("user-info-signed-out");
    closeUserPanel(pupil);

    logOut(pupil);
    openUserPanel(pupil);
    pupil.look("user-guest");
}

TOUR(Feedback, "feedback") {
    signInAtOnce(tablet);
    openUserPanel(pupil);
    openFeedback(pupil);
    pupil.look("feedback-new");
    // Nothing is filled in yet, so this shows the answer to an empty form.
    pupil.tap("btn_submit");
    pupil.look("feedback-empty");
    pupil.fill("suggestInput",
               "孩子很喜欢读绘本，希望图书馆里能有更多关于动物和太空的故事。谢谢！");
    pupil.look("feedback-written");
}

TOUR(NetworkTest, "network-test") {
    signInAtOnce(tablet);
    // Set before the test opens, or its request could go out before the fault is there.
    tablet.server.setFault("/crossdomain.xml", school::Fault::silence().once());
    openNetworkTest(pupil);
    pupil.look("network-test-running");
    pupil.waitFor("webApiTestView/confirmBtn");
    pupil.look("network-test-ended");
}
