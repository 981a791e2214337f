#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"

namespace praxo::readAndMath {

/// A word of the list. It is in its slot, on the finger, or hidden while a blank shows its text.
class ChoiceItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ChoiceItem>;
    static constexpr QRectF GRID{24, 16, 224, 8};

    ChoiceItem(int id, QString word, const rt::TextureAtlas& atlas);

    /// Its position in the list.
    int id() const { return _id; }
    const QString& word() const { return _word; }
    double size() const { return _normal->height(); }
    void showSelected(bool isSelected);

    /// It was judged right, and stays in its blank.
    bool right = false;

private:
    int _id;
    QString _word;
    rt::DisplayObject::Ptr _normal, _selected;
};

}  // namespace praxo::readAndMath
