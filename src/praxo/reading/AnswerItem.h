#pragma once

#include "praxo/reading/ReadingStyle.h"

namespace praxo::reading {

/// One option of a blank, behind its letter.
class AnswerItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<AnswerItem>;
    static constexpr double WIDTH = 390;

    struct Measures {
        double width = WIDTH;
        double fontSize = FONT_SIZE;
        double letterX = 10;
        double textX = 42;
    };

    /// Takes "item_bg_0" and "item_bg_1" of the atlas.
    AnswerItem(int position, learning::Component option, const rt::TextureAtlas& atlas,
               const Measures& measures);

    bool isKey() const { return _option.is_key; }
    const QString& text() const { return _option.text; }
    int cid() const { return _option.cid(); }
    void showSelected(bool isSelected);

private:
    learning::Component _option;
    rt::DisplayObject::Ptr _normal, _selected;
};

}  // namespace praxo::reading
