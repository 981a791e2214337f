/*
 * Runs the painting. A tap on a filled palette loads the brush with its paint and number, and a
 * tap on an area spends that load: equal numbers draw, different ones splash. An empty palette
 * brings out two tubes instead, to be tapped one after the other; then the mixed paint shows, and
 * the palette must be tapped again to load the brush. mCurrentPaletteView links these steps, as
 * tubes, sounds and splash all take their data from it. Tube and splash animations run under a
 * touch lock, whose end carries the game on.
 */
#include "orvel/sceneBehaviors/letUsColor/uiComponents/LetsColorPaletteContainer.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/view/ViewPlugins.h"
#include "orvel/sceneBehaviors/common/colouring/LetsColorSceneLayoutHelper.h"
#include "orvel/sceneBehaviors/common/utils/Following.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"

namespace orvel::letUsColor {
namespace {

using Table = LetsColorPaletteContainer;

constexpr QPointF BRUSH_START{21, 600};
constexpr QPointF BRUSH_TIP{18, 25};
constexpr double TUBE_Y = 579;
constexpr double TUBE_FROM_MIDDLE = 95;
// Both are fixed waits and do not listen for the end of a movie. A splash that plays for longer
// than its wait is cut off, because the wait ends by taking it away.
constexpr int TUBE_MS = 1300;
constexpr int SPLASH_MS = 3200;

const rt::Logger log("LetsColorPaletteContainer");

}  // namespace

void Table::onInit() {
    PageView::onInit();
    addPalettes();
    mBrush = makeComponent<LetsColorBrush>("brushView");
    mBrush->setTouchable(false);
    makeTubes();
    _splash.movie = copyOfItem<plumo::SUSkeletonMovie>("paintFail");
    _splash.movie->setTouchable(false);
}

void Table::addPalettes() {
    const LetsColorSceneLayoutHelper places(int(mQuestions.size()));
    for (size_t i = 0; i < mQuestions.size(); ++i) {
        const auto palette = makeComponent<LetsColorPaletteView>(places.paletteComponentName());
        palette->setPosition(
            places.getPaletteX(int(i)),
            mAppConfigPlugin->sceneContentHeight - palette->height() - places.PaletteBottomPadding);
        palette->setQuestionVo(*mQuestions[i]);
        // The handler keeps a plain pointer, since a shared one could let the palette keep itself
        // alive through its own handler.
        onRelease(*palette, _life,
                  [this, palette = palette.get()] { onPaletteClickHandler(rt::shared(palette)); });
        addChild(palette);
    }
}

void Table::makeTubes() {
    for (size_t i = 0; i < _tubes.size(); ++i) {
        const auto movie = copyOfItem<plumo::SUSkeletonMovie>("paintTube");
        // A scale of -1 mirrors the second tube, as the two stand on either side of the palette.
        movie->setScaleX(i == 0 ? 1 : -1);
        onRelease(*movie, _life, [this, i] { onTubeTouchHandler(i); });
        _tubes[i].movie = movie;
    }
}

void Table::setQuestionSkeletonPlayer(std::unique_ptr<LCQuestionSkeletonAnimation> picture) {
    mQSPlayer = std::move(picture);
    mQSPlayer->selectedCallback = [this](const QString& name) { onArmatureSelected(name); };
}

void Table::onStageChanged(bool isOnStage) {
    PageView::onStageChanged(isOnStage);
    // Ends the following that an earlier stay on stage began, so that a return does not add a
    // second one.
    _onStage.restart();
    if (isOnStage)
        followTouches(*this, _onStage, [this](const rt::Touch& touch) { followFinger(touch); });
}

void Table::onBrushClickHandler() {
    if (_brushState != Brush::OnTable) return;
    _brushState = Brush::InHand;
    getItem<plumo::SUContainer>("tableContainer")->getItem("brushBtn")->setTouchable(false);
    mBrush->setPosition(BRUSH_START);
    addChild(mBrush);
    setTouchable(true);
}

void Table::followFinger(const rt::Touch& touch) {
    const bool hasMoved =
        touch.phase == rt::TouchPhase::Began || touch.phase == rt::TouchPhase::Moved;
    if (_brushState != Brush::InHand || !hasMoved) return;
    // The offset brings the tip under the finger: a touch at (300, 400) puts the brush at (282,
    // 375).
    const QPointF place = touch.location(*this) - BRUSH_TIP;
    mBrush->setPosition(place);
}

void Table::onPaletteClickHandler(const LetsColorPaletteView::Ptr& palette) {
    if (_lock.isHeld()) return;  // a second finger that was down before
    mCurrentPaletteView = palette;
    // Comes before the choice below, so a mixture that was left half done is dropped and begins
    // again with the first tube.
    takeTubesOff();
    if (palette->isEmpty()) return showTubes();
    palette->playNumSound();
    mBrush->showPaint(palette->mFinalColor);
    mBrush->mColorNo = palette->mNum;
}

void Table::showTubes() {
    const LetsColorPaletteView& palette = *mCurrentPaletteView;
    // For a palette at x 200 that is 100 wide the middle is 250, and the tubes go to 155 and 345.
    const double middle = palette.x() + palette.width() / 2;
    for (size_t i = 0; i < _tubes.size(); ++i) {
        const bool isFirst = i == 0;
        // value() gives an empty name when the list is too short, where an index would be out of
        // range.
        _tubes[i].setColor(palette.mColors.value(qsizetype(i)));
        _tubes[i].movie->setPosition(middle + (isFirst ? -1 : 1) * TUBE_FROM_MIDDLE, TUBE_Y);
        // The second tube stays deaf until the first has run, which fixes the order of mixing.
        _tubes[i].movie->setTouchable(isFirst);
        addChild(_tubes[i].movie);
    }
    mBrush->showEmpty();
    mBrush->setVisible(false);
}

void Table::takeTubesOff() {
    for (const LCTubeSkeletonAnimation& tube : _tubes) {
        tube.movie->removeFromParent();
        tube.movie->stop();
    }
    // Undoes the hiding in showTubes. The brush is still empty at this point.
    mBrush->setVisible(true);
}

void Table::onTubeTouchHandler(size_t tube) {
    // A tube without a parent is not on show, so its tap is ignored.
    if (_lock.isHeld() || !_tubes[tube].movie->parent()) return;
    _tubes[tube].movie->play(1);
    lockFor(TUBE_MS, [this, tube] {
        _tubes[tube].movie->setTouchable(false);
        // After the first tube the mixing waits for the second; after the second the tubes go and
        // the palette gets its paint.
        if (tube == 0) return _tubes[1].movie->setTouchable(true);
        takeTubesOff();
        mCurrentPaletteView->showFinalColor();
    });
}

void Table::onArmatureSelected(const QString& areaName) {
    if (isFinished()) return log.debug("{0}", {areaName});
    if (mBrush->isEmpty()) return;
    // The load is spent before the numbers are compared, so a wrong area costs it too.
    mBrush->showEmpty();
    mBrush->mColorNo == LCQuestionSkeletonAnimation::numberOf(areaName) ? paint() : splash();
}

void Table::paint() {
    // A true result ends the game: isFinished() holds from here on, and later taps on areas are
    // just logged.
    if (mQSPlayer->draw()) {
        _brushState = Brush::PutAway;
        mQSPlayer->complete();
        mBrush->removeFromParent();
    }
    mCurrentPaletteView->playColorSound();
}

void Table::splash() {
    _splash.setColor(mCurrentPaletteView->mFinalColor);
    _splash.movie->setPosition(mBrush->x(), mBrush->y());
    addChild(_splash.movie);
    _splash.movie->play(1);
    // The splash takes the brush's place until the wait is over.
    mBrush->setVisible(false);
    lockFor(SPLASH_MS, [this] {
        _splash.movie->removeFromParent();
        _splash.movie->stop();
        mBrush->setVisible(true);
    });
}

/// Not by steps(), which a reset would end with the paint half mixed.
void Table::lockFor(int ms, std::function<void()> then) {
    _lock = rt::TouchLock(mSceneViewPlugin->view());
    rt::clock().after(ms, _life, [this, then = std::move(then)] {
        // Released before the follow-up runs, so that it finds the touch free and could take a new
        // lock.
        _lock.release();
        then();
    });
}

void Table::dispose() {
    _onStage.end();
    _lock.release();
    // The player's callback points to this object, so the player goes first.
    mQSPlayer.reset();
    const std::vector<rt::DisplayObject::Ptr> tools{mBrush, _splash.movie, _tubes[0].movie,
                                                    _tubes[1].movie};
    // Tubes, splash and brush are off the display list at times, so they are taken down here by
    // hand. They are null if onInit never ran.
    for (const rt::DisplayObject::Ptr& tool : tools)
        if (tool) tool->removeFromParent(true);
    PageView::dispose();
}

}  // namespace orvel::letUsColor
