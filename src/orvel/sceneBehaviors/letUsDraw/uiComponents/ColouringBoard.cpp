/*
 * Passes the pencil's colour to all canvases and runs the board's steps one at a time. proceed()
 * ends the step under way and keeps the new one in the bookmark, from which resume() can begin it
 * anew; rest() forgets it. After halt() no step can begin until reset(), so a late stroke starts
 * nothing. One shine movie serves every canvas and is moved to the one that is to sparkle.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/ColouringBoard.h"

#include "orvel/views/SceneCommonUIConst.h"
#include "runtime/base/Error.h"
#include "runtime/display/EachFrame.h"

namespace orvel::letUsDraw {
namespace {

constexpr double SPARKLE_SECONDS = 1;

}  // namespace

ColouringBoard::ColouringBoard(const QuestionVO& question, plumo::SUSkeletonMovie::Ptr shine)
    : _question(question), _shine(std::move(shine)) {
    _shine->setCurtMovement("animation");
    _shine->setVisible(false);
    _shine->setTouchable(false);
}

void ColouringBoard::setDrawerColor(quint32 color) {
    for (const PencilDrawCanvas::Ptr& canvas : _canvases) {
        canvas->setColor(color);
        canvas->setTouchable(true);
    }
}

void ColouringBoard::onPencilDropped() {
    for (const PencilDrawCanvas::Ptr& canvas : _canvases)
        canvas->setTouchable(false);
}

void ColouringBoard::halt() {
    _isHalted = true;
    rest();
    _shine->setVisible(false);
}

void ColouringBoard::reset() {
    // Comes before restart(), whose steps proceed() would otherwise refuse.
    _isHalted = false;
    onPencilDropped();
    restart();
}

void ColouringBoard::proceed(Bookmark::Step step) {
    // A finger that was down before the reset may still be lifted.
    if (_isHalted) return;
    cancelSteps();
    // sparkle() leaves the shine visible, so the next step has to take it away.
    _shine->setVisible(false);
    _bookmark.begin(std::move(step));
}

std::function<void(rt::Steps::Done)> ColouringBoard::until(std::function<bool()> condition) {
    return [this, condition = std::move(condition)](const rt::Steps::Done& done) {
        // Looks once a frame: true asks for another frame, and false ends the watch after done().
        rt::eachFrame(untilReset().token(), [condition, done](double) {
            if (!condition()) return true;
            done();
            return false;
        });
    };
}

void ColouringBoard::addCanvas(const PencilDrawCanvas::Ptr& canvas,
                               std::function<void()> onPainted) {
    canvas->on(PencilDrawCanvas::DRAW_COMPLETE_EVENT, _life, std::move(onPainted));
    _canvases.push_back(canvas);
}

PageSteps& ColouringBoard::sparkle(PageSteps& steps, const PencilDrawCanvas::Ptr& canvas) {
    const auto shine = [this, canvas] {
        const QPointF centre = canvas->getBounds(this).center();
        _shine->setPosition(centre);
        _shine->setVisible(true);
        // Adding it again brings it above whatever was added since the last time.
        addChild(_shine);
        _shine->play(1);
    };
    return steps.play(Effect::CORRECT).then(shine).wait(SPARKLE_SECONDS);
}

plumo::SUSkeletonMovie::Ptr ColouringBoard::pictureOf(const QuestionContentVO& content) const {
    const auto movie = movieOf(content.imagePath);
    if (!movie || !movie->armature()) throw rt::Error("no picture to colour: " + content.imagePath);
    return movie;
}

}  // namespace orvel::letUsDraw
