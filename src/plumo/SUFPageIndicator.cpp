#include "plumo/SUFPageIndicator.h"

#include "plumo/Attributes.h"
#include "plumo/UIHelper.h"
#include "runtime/controls/DefaultSkins.h"

namespace plumo {

namespace {

constexpr double dotSize = 12;
constexpr quint32 dotColor = 0x3D3560;
constexpr double unselectedAlpha = 0.3;

double shareBefore(const QString& align) {
    return align == "middle" ? 0.5 : rt::shareBefore(align);
}

}  // namespace

SUFPageIndicator::SUFPageIndicator(Style style)
    : _style(std::move(style)), _dots(std::make_shared<rt::Sprite>()) {
    if (!_style.dot) _style.dot = rt::dotTexture(dotSize, dotColor, unselectedAlpha);
    if (!_style.selectedDot) _style.selectedDot = rt::dotTexture(dotSize, dotColor);
    addChild(_dots);
}

std::shared_ptr<SUFPageIndicator> SUFPageIndicator::build(const Item& item, Factory& factory) {
    const auto dot = [&](const QString& name) {
        return item->hasAttribute(name) ? attributes::texture(item->attribute(name), factory)
                                        : nullptr;
    };
    Style style;
    style.dot = dot("texture_args");
    style.selectedDot = dot("selected_texture_args");
    style.isVertical = item->attribute("direction") == AlignType::VERTICAL;
    style.gap = item->number("gap");
    style.padding = attributes::padding(*item);
    style.horizontalAlign = item->attribute("horizontalAlign", style.horizontalAlign);
    style.verticalAlign = item->attribute("verticalAlign", style.verticalAlign);
    return std::make_shared<SUFPageIndicator>(style);
}

void SUFPageIndicator::setPageCount(int count) {
    _pageCount = std::max(0, count);
    requireLayout();
    setSelectedIndex(_selectedIndex);
}

void SUFPageIndicator::setSelectedIndex(int index) {
    const int limited = std::max(0, std::min(index, _pageCount - 1));
    if (limited == _selectedIndex) return;
    _selectedIndex = limited;
    requireLayout();
    dispatchEventWith(rt::events::CHANGE);
}

QSizeF SUFPageIndicator::lineUp() {
    const QSizeF cell(std::max(_style.dot->width(), _style.selectedDot->width()),
                      std::max(_style.dot->height(), _style.selectedDot->height()));
    const QPointF step = _style.isVertical ? QPointF(0, cell.height() + _style.gap)
                                           : QPointF(cell.width() + _style.gap, 0);
    _dots->removeChildren(true);
    for (int page = 0; page < _pageCount; ++page) {
        const auto dot =
            std::make_shared<rt::Image>(page == _selectedIndex ? _style.selectedDot : _style.dot);
        dot->setPosition(step.x() * page + (cell.width() - dot->width()) / 2,
                         step.y() * page + (cell.height() - dot->height()) / 2);
        _dots->addChild(dot);
    }
    return _pageCount == 0 ? QSizeF(0, 0) : cell + QSizeF(step.x(), step.y()) * (_pageCount - 1);
}

void SUFPageIndicator::layout() {
    const QSizeF needed = lineUp().grownBy(_style.padding);
    setMeasuredSize(needed.width(), needed.height());
    const QSizeF free = QSizeF(ownWidth(), ownHeight()) - needed;
    _dots->setPosition(_style.padding.left() + free.width() * shareBefore(_style.horizontalAlign),
                       _style.padding.top() + free.height() * shareBefore(_style.verticalAlign));
}

}  // namespace plumo
