/*
 * Declares the card for one number, which is given once, at construction, and written out in
 * onInit().
 */
#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::listenAndCount {

/// "3 syllables".
class ChooseCardView : public OptionBlock {
public:
    using Ptr = std::shared_ptr<ChooseCardView>;

    explicit ChooseCardView(QString number);

protected:
    void onInit() override;

private:
    QString _number;
};

}  // namespace orvel::listenAndCount
