#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/uiComponents/TurningSprite.h"
#include "orvel/sceneBehaviors/letUsLearn/CardVO.h"

namespace orvel::letUsLearn {

/// The large card. A tap on it says its word.
class ShowPanel : public PageView {
public:
    static QString createNormalText(const QString& word);
    static QString createHighLightText(const QString& word);

    /// It takes the panel out of the layout.
    void build(const plumo::SUContainer::Ptr& panel, bool isForTots);

    // Both turn it over.
    void showCard(const CardVO& card);
    void changeModeTo(Mode mode);
    Mode mode() const { return mCurMode; }
    /// No card, in the first mode.
    void reset();

private:
    void playFlipAnimation();
    void updateCardVO();
    void showPicture(rt::Sprite& holder);
    void showWord();
    void sayWord();

    const TurningSprite::Ptr _turning = std::make_shared<TurningSprite>();
    plumo::SUContainer::Ptr _panel;
    rt::TextField::Ptr _text;
    double _textSize = 0;
    plumo::SUSkeletonMovie::Ptr _picture;
    std::optional<CardVO> _card;
    Mode mCurMode = MODE_ALL;
};

}  // namespace orvel::letUsLearn
