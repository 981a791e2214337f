/*
 * Lets the pupil paint on a board with strokes and stamps and hands the result over as a bitmap.
 * Touches on the board become brush samples in the Drawing, and a lifted finger commits them as
 * one step. A stamp first floats in a layer above the drawing, and drawCurtStamp later paints it
 * in as a step of its own. Choosing a tool or a pen, undoing, finishing and adding another stamp
 * therefore all call drawCurtStamp before they go on. The question has to be set before onInit,
 * which builds the stamp list from it.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/DrawScreen.h"

#include "orvel/plugins/sound/SoundManagerPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusConst.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/StampView.h"
#include "orvel/utils/GpuDisplayObjectUtil.h"
#include "runtime/app/PhotoPicker.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Screen.h"

namespace orvel::rebus {
namespace {

using rt::TouchPhase;

// Bounds the memory of the picture and its snapshots: a pixel scale of 3 is cut to 2, and one
// below 1 is raised to 1.
constexpr double GREATEST_SHARPNESS = 2;
constexpr double IDLE_PEN_SCALE = 0.68;
constexpr int DARK_PEN = 9;

constexpr QPointF FIRST_STAMP_CARD{30, 15};
/// On the board.
constexpr QRectF NEW_STAMP{0, 1, 541, 541};
/// Of its shorter side, at most.
constexpr double PHOTO_PIXELS = 500;

const rt::Logger logger("DrawScreen");

}  // namespace

void DrawScreen::onInit() {
    RebusView::onInit();
    multitouch = true;
    _board = getItem("board");
    spreadOverScreen(*getItem("bgQuad"));
    // The layers come before the listeners and refreshArrowState, which use the drawing.
    addLayers();
    makeBrush();
    fillStampList();
    listenToTools();
    take(Tool::None);
    setEnabled("btnOk", false);
    refreshArrowState();
}

void DrawScreen::addLayers() {
    const QRectF area = _board->getBounds();
    const auto paper = std::make_shared<rt::Quad>(area.width(), area.height());
    _drawing =
        std::make_shared<Drawing>(area.size(), std::clamp(pixelScale(), 1.0, GREATEST_SHARPNESS));
    _stampLayer = std::make_shared<rt::Sprite>();
    // A stamp may be larger than the board, and the clip hides what hangs over the edge.
    _stampLayer->setClipRect(area);
    paper->setPosition(area.topLeft());
    _drawing->setPosition(area.topLeft());
    addChildAt(paper, 1);
    addChildAt(_drawing, 2);
    addChildAt(_stampLayer, 3);
}

void DrawScreen::makeBrush() {
    const rt::Texture::Ptr tip = getItem<rt::Image>("point")->texture();
    _brush = Brush(tip->image(), tip->content().size());
    getItem<rt::MovieClip>("penMic")->setCurrentFrame(DARK_PEN);
}

void DrawScreen::fillStampList() {
    std::vector<std::shared_ptr<StampView>> cards;
    for (const QuestionComponentVO::Ptr& option : _question->questionComponents) {
        // An option without a picture has nothing to stamp.
        if (option->imagePath.isEmpty()) continue;
        const auto card = cards.emplace_back(makeView<StampView>());
        card->setComponentVO(option);
        card->on(StampView::STAMP_SELECTED, _life, [this, option] { onStampHandler(*option); });
    }
    if (cards.empty()) return setEnabled("stamp", false);

    const auto list = getItem<rt::Sprite>("stampContainer");
    const double count = double(cards.size());
    // What is left between two equal margins is shared among the gaps. A list 660 wide with three
    // cards of 100 leaves 660 - 60 - 300 = 300, so the gap is 150 and the cards stand at 30, 280
    // and 530. With too many cards the gap turns negative and they overlap, but still end at the
    // margin. For a single card the divisor is held at 1 instead of 0.
    const double free = list->width() - 2 * FIRST_STAMP_CARD.x() - count * cards[0]->width();
    const double gap = free / std::max(count - 1, 1.0);
    for (int i = 0; i < count; ++i) {
        cards[i]->setPosition(FIRST_STAMP_CARD.x() + i * (gap + cards[i]->width()),
                              FIRST_STAMP_CARD.y());
        list->addChild(cards[i]);
    }
}

void DrawScreen::listenToTools() {
    _board->on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) { onTouch(event); });
    // The small and the big form of a tool share one entry, so a touch on the big one puts the
    // tool down again.
    const std::pair<QString, Tool> tools[] = {{"penMic", Tool::Palette},
                                              {"eraser", Tool::Eraser},
                                              {"eraserBig", Tool::Eraser},
                                              {"stamp", Tool::Stamps},
                                              {"stampBig", Tool::Stamps}};
    for (const auto& entry : tools)
        onRelease(*getItem(entry.first), _life, [this, tool = entry.second] { toggle(tool); });
    onRelease(*getItem("palette"), _life,
              [this](const rt::Touch& touch) { onPenChosen(touch.target); });
    onRelease(*getItem("album"), _life, [this] { openAlbum(); });

    onTriggered("btnDrawBack", [this] { onUndo(); });
    onTriggered("btnDrawNext", [this] {
        _drawing->redo();
        refreshArrowState();
    });
    onTriggered("btnBack", [this] { dispatchEventWith(BACK); });
    onTriggered("btnOk", [this] { onOk(); });
}

// The one place that changes the tool, so that the brush, the board and the icons agree with
// _tool. The board takes touches only for the pen and the eraser.
void DrawScreen::take(Tool tool) {
    _tool = tool;
    _brush.erases = tool == Tool::Eraser;
    _board->setTouchable(tool == Tool::Pen || tool == Tool::Eraser);
    getItem("penMic")->setScale(tool == Tool::Pen || tool == Tool::Palette ? 1 : IDLE_PEN_SCALE);
    getItem("palette")->setVisible(tool == Tool::Palette);
    getItem("eraser")->setVisible(tool != Tool::Eraser);
    getItem("eraserBig")->setVisible(tool == Tool::Eraser);
    getItem("stamp")->setVisible(tool != Tool::Stamps);
    getItem("stampBig")->setVisible(tool == Tool::Stamps);
    getItem("stampContainer")->setVisible(tool == Tool::Stamps);
}

// A second touch on the same tool puts it down. From Pen, a touch on "penMic" opens the palette
// first, since Pen and Palette are different tools, and the next one leads to None.
void DrawScreen::toggle(Tool tool) {
    drawCurtStamp();
    take(_tool == tool ? Tool::None : tool);
}

void DrawScreen::onPenChosen(const rt::DisplayObject::Ptr& image) {
    const auto& pens = getItem<PaletteView>("palette")->penColorDictionary();
    // A touch between the pens leaves the palette open.
    if (!pens.contains(image)) return;
    drawCurtStamp();
    _brush.setColor(pens.at(image).color);
    getItem<rt::MovieClip>("penMic")->setCurrentFrame(pens.at(image).index);
    take(Tool::Pen);
}

void DrawScreen::onTouch(const rt::TouchEvent& event) {
    for (const rt::Touch& touch : event.touchesOn(*_board)) {
        // One finger draws at a time; others are passed over until its stroke has ended. Nothing
        // is painted yet, but a mere tap still leaves a dot, because follow also draws for the
        // Ended sample.
        if (touch.phase == TouchPhase::Began && !_stroke)
            _stroke = {touch.id, touch.location(*_drawing), false};
        else if (_stroke && touch.id == _stroke->finger)
            follow(touch);
    }
}

void DrawScreen::follow(const rt::Touch& touch) {
    if (touch.phase != TouchPhase::Cancelled) {
        // A line begins as round as it ends.
        if (!_stroke->hasDrawn) drawTo(_stroke->lastPoint);
        drawTo(touch.location(*_drawing));
    }
    if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled) return;
    // The finger is let go in either case, but a stroke cancelled before its first sample makes no
    // step. One cancelled later keeps what it has drawn and is committed.
    if (!std::exchange(_stroke, std::nullopt)->hasDrawn) return;
    setEnabled("btnOk", true);
    onDrawUp();
}

void DrawScreen::drawTo(QPointF point) {
    // The exchange hands the old point to the brush and stores the new one. For the first sample
    // both are the same, which gives the round beginning.
    _brush.update(std::exchange(_stroke->lastPoint, point), point);
    _drawing->draw(_brush);
    _stroke->hasDrawn = true;
}

void DrawScreen::onDrawUp() {
    _drawing->commit();
    refreshArrowState();
}

void DrawScreen::refreshArrowState() {
    // A floating stamp is not in the history yet, but onUndo paints it in first and then takes
    // that step back. So it can be undone on a board that is still empty, and redo brings it back
    // as paint.
    setEnabled("btnDrawBack", _drawing->canUndo() || _floatingStamp);
    setEnabled("btnDrawNext", _drawing->canRedo());
}

void DrawScreen::onUndo() {
    drawCurtStamp();
    _drawing->undo();
    refreshArrowState();
}

void DrawScreen::onOk() {
    drawCurtStamp();
    // Closes the palette and the stamp list before the copy, which shows whatever the screen has
    // over the board.
    take(Tool::None);
    dispatchEventWith(COMPLETE, false, std::make_shared<rt::Bitmap>(copyAsBitmapData5(*_board)));
}

QImage DrawScreen::copyAsBitmapData5(const rt::DisplayObject& display) {
    return GpuDisplayObjectUtil::copyAsBitmapData(display, Qt::transparent);
}

void DrawScreen::onStampHandler(const QuestionComponentVO& option) {
    // Closes the list and turns off the board, so that a touch there does not draw while the stamp
    // floats.
    take(Tool::None);
    stopSound();
    if (option.soundPath.isEmpty())
        playEffect(RebusConst::DEFAULT_SOUND);
    else
        mSoundManagerPlugin->playSound(option.soundPath, soundGroup());
    if (const auto picture = movieOf(option.imagePath)) createNewStamp(picture);
}

void DrawScreen::openAlbum() {
    take(Tool::None);
    if (!rt::PhotoPicker::isAvailable()) return logger.info("无法打开相册");
    rt::PhotoPicker::open(_life, [this](const rt::PhotoPicker::Pick& pick) {
        logger.info("the album answers {0}", {pick.status});
        if (!pick.picture.isNull()) onImagePicked(pick.picture);
    });
}

void DrawScreen::onImagePicked(const QImage& photo) {
    // A photo of 2000 by 1000 gets the scale 0.5 and becomes 1000 by 500. One whose shorter side
    // is under 500 would get more than 1 and keeps its size instead.
    const double scale = std::min(PHOTO_PIXELS / std::min(photo.width(), photo.height()), 1.0);
    const QImage reduced = photo.scaled(int(photo.width() * scale), int(photo.height() * scale),
                                        Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    createNewStamp(imageOf(reduced, reduced.width()));
}

void DrawScreen::createNewStamp(const rt::DisplayObject::Ptr& picture) {
    // Only one stamp floats at a time; the former one becomes paint here.
    drawCurtStamp();
    _floatingStamp =
        mViewAssetsBundlePlugin->createComponentByName<StampContainer>("StampContainer");
    _floatingStamp->display = picture;
    // The board's corner is kept with the stamp, for drawCurtStamp to subtract.
    _floatingStamp->leftX = _board->x();
    _floatingStamp->topY = _board->y();
    _floatingStamp->setPosition(_board->x() + NEW_STAMP.x(), _board->y() + NEW_STAMP.y());
    // The shorter side fills the square: a picture of 1000 by 500 is scaled by 1.082 to 1082 by
    // 541.
    _floatingStamp->setScale(NEW_STAMP.width() / std::min(picture->width(), picture->height()));
    _stampLayer->addChild(_floatingStamp);
    preAddStamp();
}

void DrawScreen::preAddStamp() {
    setEnabled("btnOk", true);
    // The stamp counts as a new step from now on, though its commit comes later, so undone steps
    // must not return.
    _drawing->clearRedo();
    refreshArrowState();
}

void DrawScreen::drawCurtStamp() {
    if (!_floatingStamp) return;
    StampContainer& stamp = *_floatingStamp;
    while (stamp.numChildren() > 1)  // handles that a theme may add
        stamp.removeChildAt(1, true);
    // From the screen's coordinates to those of the drawing: with the board at 40, 30 a stamp at
    // 100, 90 moves to 60, 60.
    stamp.setPosition(stamp.x() - stamp.leftX, stamp.y() - stamp.topY);
    _drawing->draw(_floatingStamp);
    // Before onDrawUp, because refreshArrowState counts a floating stamp as something to undo.
    takeAway(_floatingStamp);
    onDrawUp();
}

}  // namespace orvel::rebus
