#pragma once

#include "learning/exercise/ExerciseCell.h"
#include "runtime/controls/TextRenderer.h"
#include "runtime/display/Image.h"
#include "text/model/DefaultStyleFactory.h"

namespace praxo::reading {

using Cells = std::vector<learning::ExerciseCell>;
using Text = std::shared_ptr<rt::NativeTextRenderer>;

constexpr quint32 TEXT_COLOR = 0x6F6F6F;
constexpr int FONT_SIZE = 25;
inline const QString BLANK = "___";

inline const text::DefaultStyleFactory ReadingStyle{
    .defaultTextColor = TEXT_COLOR, .defaultFontSize = FONT_SIZE, .defaultMonospacedFont = "Arial"};

/// A plain text that wraps at the width, takes the height that it needs, and no touches.
Text makeText(const QString& text, double width, double fontSize = FONT_SIZE);
/// The same for the markup of a passage.
Text makePassage(const QString& markup, double width, double fontSize = FONT_SIZE);
/// The mark "right" of the atlas.
rt::Image::Ptr makeTick(const rt::TextureAtlas& atlas, double scale = 1);
QString withPlainSpaces(QString markup);

}  // namespace praxo::reading
