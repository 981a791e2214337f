#pragma once

#include "runtime/controls/TextPicture.h"
#include "runtime/display/DisplayObject.h"

namespace text {

/// The field of a renderer: a laid-out text that is shown and touched over its whole box.
class TextView : public rt::DisplayObject {
public:
    const rt::NativeText& text() const { return _text; }
    /// For a change. The lines that look different after it are drawn anew.
    rt::NativeText& edit();
    /// Sets the format on the whole text.
    void format(const rt::TextFormat& format);
    QRectF box() const { return {0, 0, _text.width(), _text.height()}; }

    QRectF transformedBounds(const rt::Matrix& matrix) const override { return matrix.map(box()); }
    void render(rt::Painter& painter) override;
    void dispose() override;

private:
    /// All that decides how one line looks.
    struct Line {
        QRectF box;
        QString characters;
        std::map<int, rt::TextFormat> formats;  // by the character from which each holds
        bool operator==(const Line&) const = default;
    };
    static constexpr int tileHeight = 256;

    Line lineAt(int index) const;
    void forgetChangedLines();

    rt::NativeText _text;
    rt::TextPicture _picture{tileHeight};
    std::vector<Line> _drawnLines;
    QRectF _drawnBox;
    bool _isEdited = false;
};

}  // namespace text
