#pragma once

#include "plumo/Components.h"
#include "plumo/SUContainer.h"

namespace orvel {

/// Where the pupil is among some pages: a dot for each, or "3 / 12" when they are more than ten.
/// It counts as 1024 wide and sets its own y.
class PageIndicatorView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<PageIndicatorView>;

    PageIndicatorView();

    int pageCount() const { return _pageCount; }
    void setPageCount(int count);
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);
    /// Only a dot can show it.
    void setIndicatorIsComplete(int index, bool isComplete);
    /// The first page, and none complete.
    void reset();

    void onCreateComplete() override;
    void dispose() override;

private:
    class PageMovieClip;

    void setDotCount(size_t count);
    void layOutDots();
    void showPageText();
    void showLooks();

    int _pageCount = 0;
    int _selectedIndex = 0;
    std::vector<std::shared_ptr<PageMovieClip>> _dots;
    std::vector<rt::Texture::Ptr> _frames;
    rt::DisplayObject::Ptr _background;
    rt::TextField::Ptr _pageText;
};

}  // namespace orvel
