#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/MovieClip.h"

#include <functional>
#include <vector>

namespace shellui {

/// "IconBar": a row of icons that fill one after another, as stars for a score. Each has several
/// states, the empty one first.
class SUIconBar : public rt::Sprite, public ILayoutItem {
public:
    /// `step` leads from one icon to the next. Throws rt::Error for fewer than two textures.
    SUIconBar(std::vector<rt::Texture::Ptr> textures, int iconNum, int step,
              bool isHorizontal = true, bool isReverse = false);
    static std::shared_ptr<SUIconBar> build(const rt::XmlElement::Ptr& item,
                                            SUComponentFactory& factory);

    /// From 0 to 1.
    virtual void setRatio(double ratio);
    /// The same for any icons: `levels` steps lead from all empty to all full. Answers the ratio,
    /// limited to 0 to 1.
    static double setIconLvBarRatio(const std::vector<rt::MovieClip::Ptr>& icons, double ratio,
                                    int states, int levels);

    /// The icons pop up one after another, in so many seconds for all.
    void animationShow(double seconds, std::function<void()> callback = {});

    const std::vector<rt::MovieClip::Ptr>& icons() const { return _icons; }
    int iconNum() const { return int(_icons.size()); }

protected:
    /// Changes the number of icons at the end of the row.
    void resize(int iconNum);

    std::vector<rt::MovieClip::Ptr> _icons;

private:
    void showIcon(size_t index, double seconds, const std::function<void()>& callback);

    std::vector<rt::Texture::Ptr> _textures;
    int _step;
    bool _isHorizontal;
    bool _isShowing = false;
};

}  // namespace shellui
