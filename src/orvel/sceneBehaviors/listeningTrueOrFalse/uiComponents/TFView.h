#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::listeningTrueOrFalse {

/// The block "T" or "F" of a card.
class TFView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<TFView>;

    TFView(bool isT, bool isTheKey);

    /// For the key that she did not choose: without the tick.
    void showRightAnswer() { showRight(false); }

protected:
    void onInit() override;

private:
    bool mIsT;
};

}  // namespace orvel::listeningTrueOrFalse
