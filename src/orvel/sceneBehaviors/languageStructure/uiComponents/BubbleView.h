#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "orvel/sceneBehaviors/languageStructure/BubbleVO.h"

namespace orvel::languageStructure {

/// A blue speech bubble. A tap reveals its sentence on a white board; a tap on that reads it.
class BubbleView : public PageView {
public:
    using Ptr = std::shared_ptr<BubbleView>;

    /// A reading has begun. It bubbles.
    static inline const QString BUBBLE_CLICKED = "BUBBLE_CLICKED";
    /// How much higher it is than its text.
    static constexpr int EXTRA_HEIGHT = 40;

    /// Just before a reading.
    std::function<void()> onSoundPlayStartCallback;

    const BubbleVO& bubbleVO() const { return _sentence; }
    void setBubbleVO(const BubbleVO& sentence);

    void showSentence();
    void hideSentence() { _boardAndText->setVisible(false); }
    void stopSound();
    /// It flies up to its place after so many ms. A reset puts it there, without the callback.
    void playAutoShowAnimation(std::function<void()> onCompleteCallback, int delay = 0);

    void dispose() override;

protected:
    void onInit() override;

private:
    void applySentence();
    void watchTaps(rt::DisplayObject& shape, std::function<void()> call);
    void read();
    void comeToRest();

    BubbleVO _sentence;
    rt::DisplayObject::Ptr _blue, _board;
    plumo::SUContainer::Ptr _boardAndText;
    rt::TextField::Ptr _text;
    const SoundObjectGroup::Ptr _sounds = std::make_shared<SoundObjectGroup>();
    QPointF _boardPlace;
    std::optional<double> _flightGoal;
};

}  // namespace orvel::languageStructure
