/*
 * Shows a ratio as a row of icons that fill in the order of _icons, each stepping through its
 * textures as frames. resize() creates and places the icons, setRatio() spreads the level over
 * them, and animationShow() pops them up in a chain in which the end of one tween starts the next.
 * The order in _icons decides which icon fills first; where an icon stands was settled when it was
 * created.
 */
#include "clientlib/shellui/bars/SUIconBar.h"

#include "clientlib/shellui/Attributes.h"
#include "clientlib/shellui/bars/Ratio.h"
#include "runtime/base/Error.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace shellui {

// A count or step of zero or less falls back to 5 icons or 10 units.
SUIconBar::SUIconBar(std::vector<rt::Texture::Ptr> textures, int iconNum, int step,
                     bool isHorizontal, bool isReverse)
    : _textures(std::move(textures)), _step(step > 0 ? step : 10), _isHorizontal(isHorizontal) {
    if (_textures.size() < 2) throw rt::Error("IconBar: texture is null or texture < 2 ");
    resize(iconNum > 0 ? iconNum : 5);
    // Only the order of filling turns round, the icons stay where they are. It has to follow
    // resize(), which places new icons by their index and takes old ones from the back of the
    // list.
    if (isReverse) std::reverse(_icons.begin(), _icons.end());
}

std::shared_ptr<SUIconBar> SUIconBar::build(const rt::XmlElement::Ptr& item,
                                            SUComponentFactory& factory) {
    return std::make_shared<SUIconBar>(attributes::textures(*item, factory), item->integer("num"),
                                       item->integer("offset"), item->flag("horizontal", true));
}

void SUIconBar::resize(int iconNum) {
    while (this->iconNum() > iconNum) {
        _icons.back()->removeFromParent(true);
        _icons.pop_back();
    }
    while (this->iconNum() < iconNum) {
        auto icon = std::make_shared<rt::MovieClip>(_textures);
        const double position = double(_step) * this->iconNum();
        icon->setPosition(_isHorizontal ? position : 0, _isHorizontal ? 0 : position);
        addChild(icon);
        _icons.push_back(icon);
    }
}

void SUIconBar::setRatio(double ratio) {
    const int states = int(_textures.size());
    // An icon with n textures has n - 1 steps above empty. Three textures and five icons give 10
    // levels.
    setIconLvBarRatio(_icons, ratio, states, (states - 1) * iconNum());
}

double SUIconBar::setIconLvBarRatio(const std::vector<rt::MovieClip::Ptr>& icons, double ratio,
                                    int states, int levels) {
    const double limited = limitedRatio(ratio);
    // Part levels are dropped. With 10 levels and three states, a ratio of 0.5 gives level 5 and
    // the frames 2, 2, 1, 0, 0: each icon takes up to two levels and leaves the rest to the next.
    int level = int(levels * limited);
    for (const rt::MovieClip::Ptr& icon : icons) {
        icon->setCurrentFrame(std::clamp(level, 0, states - 1));
        level -= states - 1;
    }
    return limited;
}

void SUIconBar::animationShow(double seconds, std::function<void()> callback) {
    // A call during a running animation is ignored, and its callback is never called.
    if (std::exchange(_isShowing, true)) return;
    for (const rt::MovieClip::Ptr& icon : _icons)
        icon->setAlpha(0);
    showIcon(0, seconds / iconNum(), callback);
}

void SUIconBar::showIcon(size_t index, double seconds, const std::function<void()>& callback) {
    if (index >= _icons.size()) {
        // Cleared before the callback, so that the callback can start the animation again.
        _isShowing = false;
        if (callback) callback();
        return;
    }
    const rt::MovieClip::Ptr& icon = _icons[index];
    const auto tween = std::make_shared<rt::Tween>(icon, seconds, "easeInOutBack");
    // The tween's goal must be read before the icon is moved below. An icon at 40 with a width of
    // 20 starts at 50 with a tenth of its size and travels back to 40 as it grows, so it seems to
    // open from its middle.
    tween->moveTo(icon->x(), icon->y());
    tween->scaleTo(1);
    tween->fadeTo(1);
    tween->onComplete =
        _life.bind([this, index, seconds, callback] { showIcon(index + 1, seconds, callback); });
    // The width and height are needed at full size, so this comes before the scaling.
    icon->setPosition(icon->x() + icon->width() / 2, icon->y() + icon->height() / 2);
    icon->setScale(0.1);
    rt::Screen::current().juggler().add(tween);
}

}  // namespace shellui
