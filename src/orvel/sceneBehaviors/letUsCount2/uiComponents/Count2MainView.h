/*
 * Supplies the base counting view with this page's fixed constructor values and adds nothing else.
 */
#pragma once

#include "orvel/sceneBehaviors/common/pictures/CountAnimationView.h"

namespace orvel::letUsCount2 {

class Count2MainView : public CountAnimationView {
public:
    Count2MainView() : CountAnimationView({20, 21, 870, 450}) {}
};

}  // namespace orvel::letUsCount2
