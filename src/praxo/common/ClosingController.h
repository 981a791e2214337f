#pragma once

#include "praxo/common/LearningBaseController.h"

namespace praxo {

/// Brings the answers of a run that cannot go on to the server. After a failed commit Finish and
/// Back try again.
class ClosingController : public LearningBaseController {
public:
    using LearningBaseController::LearningBaseController;

    void close() {
        _status.setCurtExeIndex(_status.totalExeNum() - 1);
        txtName()->setText("");
        arrangeButtons();
        btnComplete()->on(rt::events::TRIGGERED, _life, [this] { commitResult(); });
        btnBack()->on(rt::events::TRIGGERED, _life, [this] { commitResult(AfterCommit::Leave); });
        commitResult();
    }
};

}  // namespace praxo
