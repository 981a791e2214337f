#pragma once

#include "praxo/reading/ReadingBaseController.h"

namespace praxo::readingPic {

/// Reading with a picture in the passage.
class ReadingPicController : public reading::ReadingBaseController {
public:
    using ReadingBaseController::ReadingBaseController;

protected:
    void registerPassageBoard() override;
    void showPassage(const reading::Cells& cells) override;
};

}  // namespace praxo::readingPic
