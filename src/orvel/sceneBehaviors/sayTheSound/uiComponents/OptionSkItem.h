#pragma once

#include "orvel/sceneBehaviors/sayTheSound/uiComponents/SkBaseItem.h"

namespace orvel::sayTheSound {

/// The card of a word. A grey copy of its picture hides the colours until it is tapped.
class OptionSkItem : public SkBaseItem {
public:
    using Ptr = std::shared_ptr<OptionSkItem>;

    explicit OptionSkItem(Content content);

    std::function<void()> onPlayEnd;

    bool isOnColor() const { return _state == State::Coloured; }
    /// Grey, and shrunk to nothing.
    void reset();
    /// A grey card takes its colours first.
    void answerTap();
    /// A card that is taking its colours has them at once, and stays silent.
    void giveWay();

protected:
    void onInit() override;

private:
    enum class State { Grey, Colouring, Coloured };

    void showColorTween();
    void showColor();

    plumo::SUSkeletonMovie::Ptr _greyCopy;
    State _state = State::Grey;
};

}  // namespace orvel::sayTheSound
