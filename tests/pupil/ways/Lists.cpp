/*
 * Finds tiles in the paged lists and taps through them, from homework or a course to a unit and
 * then to a package. The tile finders pass through onScreen, because neighbouring pages keep their
 * tiles beside the visible one. Units and packages share tapDownloaded, which fetches files where
 * a tip shows. Each step waits for something the next one touches, so the steps can be chained.
 */
#include "pupil/ways/Lists.h"

#include "pupil/ways/Runs.h"
#include "runtime/display/Screen.h"
#include "shell/exercise/homework/HomeworkCardView.h"
#include "shell/exercise/packages/PackageView.h"
#include "shell/exercise/units/UnitView.h"
#include "shell/lobby/CourseCoverItem.h"

namespace ways {

namespace {

/// For the pages to glide to their rest, and for the tiles to spring up; ms.
constexpr qint64 turnTime = 1100;

/// A tap on a tile that lacks its files downloads them.
void tapDownloaded(Pupil& pupil, const Thing& tile, const Thing& tip) {
    // The tile must take touches before the tip is looked for, or a tile that is still arriving
    // could pass for one without a tip.
    pupil.waitToTouch(tile);
    if (pupil.sees(tip.in(tile))) {
        pupil.tap(tile);
        pupil.waitUntilGone(tip.in(tile));
    }
    // The tap above was spent on the download, so opening takes this one in either case.
    pupil.tap(tile);
}

}  // namespace

Thing onScreen(const Thing& thing) {
    return thing.where("on the screen", [](const rt::DisplayObject& object) {
        const rt::Stage& stage = *rt::Screen::current().stage();
        const double middle = object.getBounds(&stage).center().x();
        // On a stage 1024 wide, a tile centred at 1536 lies on the next page and one at -512 on
        // the page before; both fail. The bounds are taken when the search runs, so one Thing
        // stays usable after a page has turned.
        return middle > 0 && middle < stage.stageWidth();
    });
}

void openHomework(Pupil& pupil) {
    pupil.tap("homework");
    pupil.waitToRead("txtTitle", "我的作业");
    pupil.waitToTouch("btnBack");
}

Thing homeworkCard() {
    return onScreen(Thing::of<HomeworkCardView>());
}

Thing homeworkRow(const Pupil& pupil, int place) {
    const auto card = std::static_pointer_cast<HomeworkCardView>(pupil.find(homeworkCard()));
    // The cast keeps a null pointer null, so a missing card is caught here before its rows are
    // read.
    if (!card) pupil.giveUp("there is no homework");
    // The first entry of rows() is passed over: place 0 is entry 1, place 2 is entry 3.
    return card->rows().rows().at(size_t(place) + 1);
}

void openHomeworkUnit(Pupil& pupil, int place) {
    pupil.tap(Thing("progressBar").in(homeworkRow(pupil, place)));
    pupil.waitToTouch(packageTile(0));
}

void openCourse(Pupil& pupil, const QString& course) {
    pupil.tap("exercise");
    const Thing tile = Thing::of<CourseCoverItem>().showing(course);
    const Thing add = Thing("btnAdd").in(tile);
    pupil.waitFor(tile);
    // A recommended course has an add button and must be added before its tile is opened.
    if (pupil.sees(add)) pupil.tap(add);
    pupil.tap(Thing("touchContainer").in(tile));
    pupil.waitToTouch(onScreen("unit_0"));
}

Thing unitTile(const QString& label) {
    return onScreen(Thing::of<UnitView>()).where(label, [label](const rt::DisplayObject& tile) {
        // Part of the label is enough, so "Unit 1" also fits a tile "Unit 10". Give as much of the
        // label as tells the units of the page apart.
        return static_cast<const UnitView&>(tile).entry()->label.contains(label);
    });
}

Thing videoTile() {
    return onScreen(Thing::of<UnitView>()).where("of a video", [](const rt::DisplayObject& tile) {
        return static_cast<const UnitView&>(tile).entry()->isMv();
    });
}

void openUnit(Pupil& pupil, const QString& label) {
    tapDownloaded(pupil, unitTile(label), "tip_download");
    pupil.waitToTouch(packageTile(0));
}

Thing packageTile(int place) {
    return onScreen("pack_" + QString::number(place));
}

void startPackage(Pupil& pupil, int place) {
    // A package can carry either of two tips, for a first download or for an update. One Thing
    // that fits both lets tapDownloaded treat them alike.
    const Thing tip("a tip to download", [](const rt::DisplayObject& object) {
        return object.name() == "tipDownload" || object.name() == "tipUpdate";
    });
    tapDownloaded(pupil, packageTile(place), tip);
    pupil.waitUntil("the run begins", isInRun);
}

void turnPage(Pupil& pupil, Direction direction) {
    pupil.waitToTouch("btnBack");
    pupil.swipe(direction);
    // The pages still glide after the swipe, and onScreen would judge tiles by their passing
    // positions.
    pupil.wait(turnTime);
}

void answerPanel(Pupil& pupil, const QString& button) {
    pupil.tap("msgUI/" + button);
    pupil.waitUntilGone("msgUI");
}

}  // namespace ways
