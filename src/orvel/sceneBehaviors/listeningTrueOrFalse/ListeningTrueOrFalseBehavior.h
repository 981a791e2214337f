#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/listeningTrueOrFalse/uiComponents/LTFOptionView.h"

namespace orvel::listeningTrueOrFalse {

/// Up to eight sentences to listen to, each true or false.
class ListeningTrueOrFalseBehavior : public PageBehavior {
public:
    /// The top left corner of one of so many cards.
    static QPointF placeOfCard(int index, int count);

protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    std::vector<std::shared_ptr<LTFOptionView>> mOptions;
};

}  // namespace orvel::listeningTrueOrFalse
