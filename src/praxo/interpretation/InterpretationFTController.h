#pragma once

#include "praxo/interpretation/InterpretationBaseController.h"
#include "praxo/interpretation/PassageView.h"

namespace praxo::interpretation {

/// A free talk, or a passage to read: a text, and two minutes once the directions have been heard.
class InterpretationFTController : public InterpretationBaseController {
public:
    using InterpretationBaseController::InterpretationBaseController;

protected:
    void initSkin() override;
    void resetUI() override;

private:
    std::shared_ptr<PassageView> _txtQContainer;
};

}  // namespace praxo::interpretation
