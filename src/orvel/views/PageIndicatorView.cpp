/*
 * Shows the place among pages as a row of dots, or as a text when there are more than ten.
 * onCreateComplete() takes the dot frames and the background from the layout, and setPageCount()
 * needs both. Dots are reused from one count to the next, and each carries its own complete mark.
 * Changes of the count, the selection or a mark end in showLooks(), which brings dots and text up
 * to date.
 */
#include "orvel/views/PageIndicatorView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel {
namespace {

using plumo::UIHelper;

constexpr int WIDTH = 1024;
constexpr int TOP = 725;
constexpr int GAP = 20;
constexpr int PADDING = 20;
constexpr int MOST_DOTS = 10;
constexpr int TEXT_WIDTH = 100;
constexpr int TEXT_SIZE = 25;
constexpr quint32 TEXT_COLOR = 0x333333;

// Used as frame numbers, so the order has to be that of the frames in the layout's
// "pageMovieClip".
enum Frame { SELECTED, UNSELECTED, COMPLETE };

}  // namespace

/// A dot.
class PageIndicatorView::PageMovieClip : public plumo::SUSMovieClip {
public:
    using SUSMovieClip::SUSMovieClip;

    void showSelected() { setCurrentFrame(SELECTED); }
    // A selected dot looks the same whether complete or not. Its mark shows once the selection
    // moves on.
    void showUnselected() { setCurrentFrame(complete ? COMPLETE : UNSELECTED); }

    bool complete = false;
};

PageIndicatorView::PageIndicatorView() {
    SUContainer::setWidth(WIDTH);
}

void PageIndicatorView::onCreateComplete() {
    const auto pattern = getItem<rt::MovieClip>("pageMovieClip");
    // The pattern only lends its frames, from which all the dots are made.
    for (int frame = 0; frame < pattern->numFrames(); ++frame)
        _frames.push_back(pattern->frameTexture(frame));
    _background = getItem("bg");
}

void PageIndicatorView::dispose() {
    _dots.clear();
    _frames.clear();
    SUContainer::dispose();
}

void PageIndicatorView::setPageCount(int count) {
    // The count starts at 0, so setting 0 on a new view does nothing, not even the move to its y.
    if (count == _pageCount || isDisposed()) return;
    _pageCount = count;
    setY(TOP);

    const bool hasDots = count <= MOST_DOTS;
    // A negative count gives no dots, and so does one above ten, where the text takes over.
    setDotCount(hasDots ? size_t(std::max(count, 0)) : 0);
    hasDots ? layOutDots() : showPageText();
    // Once made, the text stays and is only hidden while dots are enough.
    if (_pageText) _pageText->setVisible(!hasDots);
    _background->setX(UIHelper::half(WIDTH - _background->width()));
    showLooks();
}

void PageIndicatorView::setDotCount(size_t count) {
    while (_dots.size() > count) {
        _dots.front()->removeFromParent(true);
        _dots.erase(_dots.begin());
    }
    while (_dots.size() < count) {
        _dots.push_back(std::make_shared<PageMovieClip>(_frames));
        addChild(_dots.back());
    }
}

void PageIndicatorView::layOutDots() {
    const double step = _frames.front()->width() + GAP;
    // The last dot has no gap after it. Three dots 10 wide have a step of 30 and a total of 70, so
    // they stand at 477, 507 and 537 on a background 110 wide.
    const double total = step * _pageCount - GAP;
    for (size_t i = 0; i < _dots.size(); ++i)
        _dots[i]->setPosition((WIDTH - total) / 2 + step * double(i), 0);
    _background->setWidth(total + 2 * PADDING);
}

void PageIndicatorView::showPageText() {
    if (_pageText) return;
    _pageText = std::make_shared<plumo::SUSTextField>(TEXT_WIDTH, _background->height(), "",
                                                      AppConfigPlugin::SCENE_FONT_PRIMER_PRINT,
                                                      TEXT_SIZE, TEXT_COLOR);
    _pageText->setPosition(UIHelper::half(WIDTH - TEXT_WIDTH),
                           _background->y() + _background->pivotY());
    addChild(_pageText);
}

void PageIndicatorView::setSelectedIndex(int index) {
    // Not checked against the count: an index without a dot leaves them all unselected.
    _selectedIndex = index;
    showLooks();
}

void PageIndicatorView::setIndicatorIsComplete(int index, bool isComplete) {
    // Covers the text as well, since there are no dots then.
    if (index < 0 || index >= std::ssize(_dots)) return;
    _dots[size_t(index)]->complete = isComplete;
    showLooks();
}

void PageIndicatorView::reset() {
    for (const auto& dot : _dots)
        dot->complete = false;
    // Comes last because it redraws, which shows the cleared marks too.
    setSelectedIndex(0);
}

void PageIndicatorView::showLooks() {
    for (int index = 0; const auto& dot : _dots)
        index++ == _selectedIndex ? dot->showSelected() : dot->showUnselected();
    // The index counts from 0: 2 of 12 pages reads "3 / 12".
    if (_pageText) _pageText->setText(QString("%1 / %2").arg(_selectedIndex + 1).arg(_pageCount));
}

}  // namespace orvel
