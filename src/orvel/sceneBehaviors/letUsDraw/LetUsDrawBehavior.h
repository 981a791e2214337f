#pragma once

#include "orvel/sceneBehaviors/letUsDraw/ColouringPage.h"

namespace orvel::letUsDraw {

/// Things are chosen by their cards and coloured in, one after another.
class LetUsDrawBehavior : public ColouringPage {
protected:
    void onReady() override;

private:
    void finish();
};

}  // namespace orvel::letUsDraw
