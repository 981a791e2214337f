/*
 * Shows many pages through three views that a carousel moves and reorders. A PanFollower feeds
 * begin(), drag() and release(), while turn() starts the same glide without a finger; rest() then
 * records the page reached. The follower exists only between show() and hide(), and fill must be
 * set before show(), which calls it.
 */
#include "shell/lists/Pager.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Device.h"
#include "runtime/display/LastTap.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/lists/Panels.h"

#include <cmath>
#include <limits>

using shellui::UIHelper;

namespace {

constexpr double slopInches = 30.0 / 252;
constexpr double never = std::numeric_limits<double>::max();

// Of a drag, in design units.
constexpr double turnDistance = 100;
constexpr double longestDrag = 800;

}  // namespace

unsigned Pager::defaultSlop() {
    // Rounds to the nearest pixel: 252 dots per inch give 30, and 320 give 38.
    return unsigned(std::floor(rt::device().dotsPerInch * slopInches + 0.5));
}

Pager::Pan Pager::makePan(const rt::DisplayObject::Ptr& target) {
    const auto pan = std::make_shared<rt::PanGesture>(target);
    pan->slop = never;
    return pan;
}

Pager::Views Pager::itemsOf(const shellui::ISUContainer& parent, const QString& prefix) {
    return {parent.getItem(prefix + "0"), parent.getItem(prefix + "1"),
            parent.getItem(prefix + "2")};
}

Pager::Pager(Pan pan, const Views& views, Dots dots, Options options)
    : _pan(std::move(pan)),
      _dots(std::move(dots)),
      _options(options),
      _carousel(views, options.seconds, true, options.isReversed) {
    _carousel.onOrderChanged = [this] { refill(); };
    _carousel.onComplete = [this] { rest(); };
    if (_dots) _dots->setVisible(false);
}

Pager::~Pager() {
    _carousel.destroy();
}

void Pager::show(int pageCount, int page) {
    hide();
    // The back button now leads back from here.
    rt::LastTap::current().changeMeaning();
    _pageCount = pageCount;
    _page = has(page) ? page : 0;
    _carousel.setCurIndex(_page);
    // One page is enough if movesSinglePage is set, otherwise it takes two; below that there are
    // neither dots nor a pan.
    if (pageCount > (_options.movesSinglePage ? 0 : 1)) {
        showDots();
        _pan->slop = defaultSlop();
        _follower.emplace(_pan, Qt::Horizontal,
                          PanFollower::Handlers{.begin = [this] { return begin(); },
                                                .move = [this](double pixels) { drag(pixels); },
                                                .release = [this] { release(); }});
    }
    refill();
}

void Pager::hide() {
    _carousel.halt();
    _follower.reset();
    _pan->slop = never;
    if (_dots) _dots->setVisible(false);
}

void Pager::showDots() {
    if (!_dots) return;
    // Back to full size first, so that the width measured below is not that of an earlier
    // shrinking.
    _dots->setScale(1);
    _dots->resetIconNum(_pageCount, _options.isReversed);
    if (_options.shrinksDots)
        _dots->setScale(std::min(1.0, UIHelper::screenWidth / _dots->width()));
    _dots->setX((UIHelper::screenWidth - _dots->width()) / 2);
    _dots->setRatio(_page);
    _dots->setVisible(true);
}

void Pager::refill() {
    // The left view gets the page before the centre: at centre 0 the views are filled with -1, 0
    // and 1, and fill has to hide the first.
    int page = centre() - 1;
    for (const View& view : _carousel.showList())
        fill(view, page++);
}

void Pager::turn(int direction) {
    if (isMoving() || !has(_page + direction)) return;
    if (onMove) onMove();
    // Reversed pages lie from right to left, so going one page on then means moving to the
    // previous place.
    if ((direction > 0) != _options.isReversed)
        _carousel.tweenToNext();
    else
        _carousel.tweenToPre();
}

bool Pager::begin() {
    if (isMoving() || (takesPan && !takesPan())) return false;
    if (onMove) onMove();
    _carousel.startDragMove();
    return true;
}

void Pager::drag(double pixels) {
    // Measured along the way the finger now moves. With an offset of 820, a step of 5 is dropped,
    // but a step of -5 passes because -820 is below the limit, so the finger can still come back.
    const double soFar = pixels > 0 ? _carousel.offsetSum() : -_carousel.offsetSum();
    if (!_options.limitsDrag || soFar < longestDrag) _carousel.dragMove(pixels);
}

void Pager::release() {
    const double distance = _carousel.offsetSum();
    // Dragging left, say by -120, goes on to the next page, or back if reversed. Below 100 pixels,
    // or without a page there, the pages glide back.
    const int direction = (distance < 0) != _options.isReversed ? 1 : -1;
    const bool turns = std::abs(distance) >= turnDistance && has(_page + direction);
    if (turns && _options.hasSound) Panels::playSound(AssetsConstant::SND_SLIDEPAGE);
    if (onRelease) onRelease();
    _carousel.stopDragMove(turns);
}

void Pager::rest() {
    // Stores the new page and compares the old one with it in one step.
    const bool isOtherPage = std::exchange(_page, centre()) != centre();
    if (_dots) _dots->setRatio(_page);
    if (onRest) onRest(isOtherPage);
}
