#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/uiComponents/PencilDrawCanvas.h"
#include "orvel/sceneBehaviors/letUsDraw/Bookmark.h"

namespace orvel::letUsDraw {

/// What a colouring page is painted on. It does one thing at a time, and remembers which.
class ColouringBoard : public PageView {
public:
    using Ptr = std::shared_ptr<ColouringBoard>;

    ColouringBoard(const QuestionVO& question, plumo::SUSkeletonMovie::Ptr shine);

    void setDrawerColor(quint32 color);
    void onPencilDropped();

    /// Stops for a reset; nothing is left to resume.
    void halt();
    /// From the beginning, with no pencil in hand.
    void reset();
    /// After the page was left.
    void resume() { _bookmark.resume(); }

protected:
    static constexpr auto GO_ON = PageSteps::WhenCut::GoOn;

    virtual void restart() = 0;

    /// Ends the steps that are under way, with their sounds and locks, and begins that one.
    void proceed(Bookmark::Step step);
    /// It is the pupil's turn.
    void rest() { _bookmark.clear(); }
    /// For await().
    std::function<void(rt::Steps::Done)> until(std::function<bool()> condition);

    /// It takes strokes while a pencil is held.
    void addCanvas(const PencilDrawCanvas::Ptr& canvas, std::function<void()> onPainted);
    /// Adds "correct" and a second of sparkle over the canvas.
    PageSteps& sparkle(PageSteps& steps, const PencilDrawCanvas::Ptr& canvas);
    bool isSparkling() const { return _shine->visible(); }
    /// Throws rt::Error when it is not loaded.
    plumo::SUSkeletonMovie::Ptr pictureOf(const QuestionContentVO& content) const;

    const QuestionVO& _question;

private:
    plumo::SUSkeletonMovie::Ptr _shine;
    std::vector<PencilDrawCanvas::Ptr> _canvases;
    Bookmark _bookmark;
    bool _isHalted = false;
};

}  // namespace orvel::letUsDraw
