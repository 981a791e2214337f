#pragma once

#include "orvel/sceneBehaviors/letUsDraw/ColouringPage.h"

namespace orvel::letUsDraw {

/// A picture is put together from parts that are coloured one after another.
class LetUsDraw3Behavior : public ColouringPage {
protected:
    void onReady() override;
};

}  // namespace orvel::letUsDraw
