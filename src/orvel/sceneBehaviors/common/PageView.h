#pragma once

#include "orvel/sceneBehaviors/common/PageTools.h"
#include "orvel/views/CustomPlumoView.h"

namespace orvel {

/// The base of a page's views. Its steps end with a reset of the page, and with dispose().
class PageView : public CustomPlumoView, protected PageTools {
public:
    void dispose() override;

protected:
    /// It needs its entity: makeView(), adopted() and CustomPlumoViewFactory see to that.
    void onInit() override;
};

}  // namespace orvel
