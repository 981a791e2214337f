#include "text/render/TextView.h"

namespace text {

rt::NativeText& TextView::edit() {
    _picture.clear();
    invalidate();
    return _text;
}

void TextView::format(const rt::TextFormat& format) {
    edit().setFormat(format, 0, int(_text.text().size()));
}

void TextView::render(rt::Painter& painter) {
    _picture.draw(painter, _text, box().size(), pixelScale());
}

void TextView::dispose() {
    _picture.clear();
    DisplayObject::dispose();
}

}  // namespace text
