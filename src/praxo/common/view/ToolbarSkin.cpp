/*
 * Places the progress parts of the top bar from the right edge of the screen and keeps them up to
 * date. The bar and its head stay hidden until setFinishProgress() first gives them a value.
 */
#include "praxo/common/view/ToolbarSkin.h"

#include "clientlib/shellui/UIHelper.h"

namespace praxo {

namespace {

constexpr double RIGHT_MARGIN = 0.05;  // of the screen
constexpr double BAR_BEFORE_TEXT = 250;

}  // namespace

void ToolbarSkin::onCreateComplete() {
    const auto text = getItem("txtFinish");
    text->setX(shellui::UIHelper::screenWidth * (1 - RIGHT_MARGIN) - text->width());
    const auto bar = getItem("finishProgress");
    const auto head = getItem("head");
    // Without a bar or a head only the text is used; _progress stays empty, and showProgressBar()
    // checks for that.
    if (!bar || !head) return;
    bar->setX(text->x() - BAR_BEFORE_TEXT - head->width() / 2);
    head->setX(bar->x());
    // With the pivot at half its width, the head's x marks its middle, which thus starts at the
    // bar's left end.
    head->setPivotX(head->transformedBounds({}).width() / 2);
    _progress = ProgressHead(*this);
    showProgressBar(false);
}

void ToolbarSkin::setFinishProgress(int finish, int total) {
    getItem<rt::TextField>("txtFinish")->setText(QString("%1/%2").arg(finish).arg(total));
    _progress.setProgress(finish, total);
    showProgressBar(true);
}

void ToolbarSkin::showProgressBar(bool isShown) {
    if (!_progress.head()) return;
    _progress.bar()->setVisible(isShown);
    _progress.head()->setVisible(isShown);
}

}  // namespace praxo
