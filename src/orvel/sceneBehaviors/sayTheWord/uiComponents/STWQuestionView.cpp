/*
 * Swaps a question mark for a framed picture and back. The two grounds are centred first, because
 * the picture takes its size and place from the frame. The view starts, and after a reset is
 * again, at the mark.
 */
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWQuestionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::sayTheWord {
namespace {

using plumo::UIHelper;

constexpr double PICTURE_SHARE = 0.95;

}  // namespace

void STWQuestionView::onInit() {
    PageView::onInit();
    _mark = getItem("mark_bg");
    _frame = getItem("white_bg");
    for (const rt::DisplayObject::Ptr& ground : {_mark, _frame})
        ground->setX(UIHelper::half(mAppConfigPlugin->sceneContentWidth - ground->width()));
    addPicture();
    reset();
}

void STWQuestionView::addPicture() {
    const plumo::SUSkeletonMovie::Ptr movie = movieOf(imagePath);
    if (!movie || movie->width() <= 0) return;
    // A frame 400 wide and a movie 190 wide give 400 * 0.95 / 190 = 2. The scale is set before the
    // position, which uses the scaled size.
    movie->setScale(_frame->width() * PICTURE_SHARE / movie->width());
    movie->setPosition(_frame->x() + UIHelper::half(_frame->width() - movie->width()),
                       _frame->y() + UIHelper::half(_frame->height() - movie->height()));
    movie->setTouchable(false);
    addChild(movie);
    _picture.returnsToStart = true;
    _picture.attach(movie, {});
}

void STWQuestionView::showImagge() {
    // Must come before play(), as showPicture() stops the picture.
    showPicture(true);
    _picture.play();
}

void STWQuestionView::showPicture(bool isShown) {
    _picture.stop();
    _mark->setVisible(!isShown);
    _frame->setVisible(isShown);
    // There is no movie when addPicture() gave up; the frame then shows empty.
    if (_picture.movie()) _picture.movie()->setVisible(isShown);
}

}  // namespace orvel::sayTheWord
