#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel {

/// A small picture that stands for one question of a page.
class Thumbnail : public PageView {
public:
    using Ptr = std::shared_ptr<Thumbnail>;

    virtual void showNormal() = 0;
    virtual void showChosen() = 0;
};

/// Thumbnails below each other at the right edge. The chosen one takes no taps.
class ThumbnailColumn {
public:
    static constexpr double X = 929;
    static double yOf(size_t index) { return TOP + STEP * double(index); }

    void add(rt::Sprite& parent, const Thumbnail::Ptr& thumbnail) {
        thumbnail->setPosition(X, yOf(_thumbnails.size()));
        parent.addChild(thumbnail);
        _thumbnails.push_back(thumbnail);
    }

    void choose(size_t index, double alphaOfOthers = 1) const {
        for (size_t i = 0; i < _thumbnails.size(); ++i) {
            Thumbnail& thumbnail = *_thumbnails[i];
            i == index ? thumbnail.showChosen() : thumbnail.showNormal();
            thumbnail.setTouchable(i != index);
            thumbnail.setAlpha(i == index ? 1 : alphaOfOthers);
        }
    }

private:
    static constexpr double TOP = 160;
    static constexpr double STEP = 87;

    std::vector<Thumbnail::Ptr> _thumbnails;
};

}  // namespace orvel
