#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/colouring/PaintPot.h"

namespace orvel::letUsColor {

/// A pot that knows its paints by name.
class LetsColorBaseColorView : public PaintPot {
public:
    LetsColorBaseColorView() : PaintPot("paintCon") {}

    /// An unknown name leaves the tint as it was.
    void showPaint(const QString& color = {});
};

class LetsColorBrush : public LetsColorBaseColorView {
public:
    /// The number of the palette whose paint it carries.
    QString mColorNo;
};

/// A number and its paint. One that is written "blue+yellow=green" is empty until it is mixed.
class LetsColorPaletteView : public LetsColorBaseColorView {
public:
    using Ptr = std::shared_ptr<LetsColorPaletteView>;

    /// Once it is initialised. The first component is the number, the second the paint.
    void setQuestionVo(const QuestionVO& question);
    void showFinalColor() { showPaint(mFinalColor); }
    void playNumSound();
    void playColorSound();

    QString mNum, mFinalColor;
    /// The two that are mixed; none for a plain paint.
    QStringList mColors;

private:
    SoundObject::Ptr mNumSound, _colorSound;
};

}  // namespace orvel::letUsColor
