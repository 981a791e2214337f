/*
 * Reuses the icon row to mark one page: setRatio() takes a page index here, not a share, and
 * lights a single icon with frame 1 while the others keep frame 0. Each change puts out the old
 * dot before _page or the order of _icons changes, because _page is an index into that list.
 */
#include "clientlib/shellui/bars/SUPageIndexBar.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

SUPageIndexBar::SUPageIndexBar(std::vector<rt::Texture::Ptr> textures, int iconNum, int step,
                               bool isHorizontal)
    : SUIconBar(std::move(textures), iconNum, step, isHorizontal) {
    light(true);
}

std::shared_ptr<SUPageIndexBar> SUPageIndexBar::build(const rt::XmlElement::Ptr& item,
                                                      SUComponentFactory& factory) {
    return std::make_shared<SUPageIndexBar>(attributes::textures(*item, factory),
                                            item->integer("num"), item->integer("offset"),
                                            item->flag("horizontal", true));
}

void SUPageIndexBar::light(bool isLit) {
    // _page can lie beyond the row after resetIconNum() has shortened it.
    if (_page < iconNum()) _icons[size_t(_page)]->setCurrentFrame(isLit ? 1 : 0);
}

void SUPageIndexBar::setRatio(double index) {
    light(false);
    // Fractions are dropped: with five dots 2.7 gives page 2, and 9 gives page 4.
    _page = int(std::clamp(index, 0.0, iconNum() - 1.0));
    light(true);
}

void SUPageIndexBar::resetIconNum(int count, bool isReverse) {
    if (count <= 0) return;
    light(false);
    // Back to the order of placement first, since resize() adds and removes at the back of the
    // list and that must be the end of the row.
    if (_isReverse) std::reverse(_icons.begin(), _icons.end());
    resize(count);
    _isReverse = isReverse;
    if (_isReverse) std::reverse(_icons.begin(), _icons.end());
}

}  // namespace shellui
