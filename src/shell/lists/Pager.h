#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "clientlib/shellui/scrolling/SlidePageManager.h"
#include "shell/lists/PanFollower.h"

#include <optional>

/// Any number of pages that the pupil swipes through, shown by three views in a row, with a dot for
/// each page.
///
///     _pan = Pager::makePan(slideView);
///     _pager.emplace(_pan, Pager::itemsOf(*view, "page"), dots, Pager::Options{.seconds = 1});
///     _pager->fill = [this](const Pager::View& view, int page) { … };
///     _pager->show(pageCount, 0);
///
/// Several pagers can share a pan as long as only one of them is shown.
class Pager {
public:
    using View = rt::DisplayObject::Ptr;
    using Views = shellui::SlidePageManager::Items;
    using Pan = std::shared_ptr<rt::PanGesture>;
    using Dots = std::shared_ptr<shellui::SUPageIndexBar>;

    struct Options {
        double seconds = 0.8;
        bool hasSound = true;
        /// The first page is the one furthest to the right.
        bool isReversed = false;
        /// A long drag leaves the pages behind.
        bool limitsDrag = true;
        /// A single page has its dot too, and gives way to the finger.
        bool movesSinglePage = false;
        /// More dots than the screen holds are made smaller.
        bool shrinksDots = true;
    };

    /// How far a finger goes before it swipes, in pixels.
    static unsigned defaultSlop();
    /// A pan that never begins until a pager has pages for it.
    static Pan makePan(const rt::DisplayObject::Ptr& target);
    /// The three items of a layout whose names end in 0, 1 and 2.
    static Views itemsOf(const shellui::ISUContainer& parent, const QString& prefix);

    /// The views stand from left to right, on the places that they will move between. The dots may
    /// be null; the pager centres, shows and hides them in whatever holds them.
    Pager(Pan pan, const Views& views, Dots dots, Options options);
    ~Pager();

    /// Puts a page into a view, or hides the view when has(page) is false. The middle view gets
    /// centre().
    std::function<void(const View& view, int page)> fill;
    /// False leaves a pan that has just begun to others. Without it all are taken.
    std::function<bool()> takesPan;
    /// The pages begin to move, by a finger or by turn().
    std::function<void()> onMove;
    /// The finger has let go, and the pages glide to their rest.
    std::function<void()> onRelease;
    std::function<void(bool isOtherPage)> onRest;

    /// Fills the views around the page and follows the pan. What still moves stops.
    void show(int pageCount, int page);
    /// No dots and no pan until the next show().
    void hide();
    void jumpTo(int page) { show(_pageCount, page); }
    /// Glides one page on (1) or back (-1), if there is one and nothing moves.
    void turn(int direction);
    void refill();

    int pageCount() const { return _pageCount; }
    bool has(int page) const { return page >= 0 && page < _pageCount; }
    /// Where the pages last came to rest.
    int page() const { return _page; }
    /// What the middle view shows; it changes half way through a movement.
    int centre() const { return _carousel.curIndex(); }
    bool isMoving() const { return _carousel.isDragging() || _carousel.isTweening(); }

    /// Those of the pages before, at and after centre().
    template <class T>
    std::vector<std::shared_ptr<T>> views() const {
        std::vector<std::shared_ptr<T>> views;
        for (const View& view : _carousel.showList())
            views.push_back(std::static_pointer_cast<T>(view));
        return views;
    }
    template <class T>
    std::shared_ptr<T> middle() const {
        return std::static_pointer_cast<T>(_carousel.showList()[1]);
    }

private:
    void showDots();
    bool begin();
    void drag(double pixels);
    void release();
    void rest();

    Pan _pan;
    Dots _dots;
    Options _options;
    shellui::SlidePageManager _carousel;
    int _pageCount = 0;
    int _page = 0;
    std::optional<PanFollower> _follower;
};
