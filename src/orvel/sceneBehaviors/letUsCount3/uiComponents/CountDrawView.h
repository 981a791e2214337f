#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/CountDrawViewPlayer.h"
#include "orvel/views/BackgroundSprite.h"

namespace orvel::letUsCount3 {

/// The picture that the sums colour.
class CountDrawView : public PageView {
public:
    /// A part was tapped while colouring is on; the data is its fill image.
    static inline const QString COLORED = "COLORED";
    /// Small, or the whole page.
    enum Mode { MODE_1 = 1, MODE_2 };

    CountDrawView();

    /// Once, when it is initialised.
    void setImagePath(const QString& path);
    void setMode(Mode mode);
    void enableColor() { _isColoring = true; }
    void disableColor() { _isColoring = false; }
    /// Small and white.
    void reset();

    void dispose() override;

private:
    const BackgroundSprite::Ptr _sheet = std::make_shared<BackgroundSprite>();
    std::optional<CountDrawViewPlayer> _player;
    bool _isColoring = false;
};

}  // namespace orvel::letUsCount3
