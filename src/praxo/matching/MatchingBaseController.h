#pragma once

#include "praxo/board/PairController.h"

namespace praxo::matching {

/// The cells' questions on the left are joined to their answers on the right.
class MatchingBaseController : public board::PairController {
public:
    explicit MatchingBaseController(LearningBaseApp& app);

protected:
    void registerUiBuilder() override;
    shellui::SUContainer::Ptr soundGroup() const override;
    bool isPlayable() const override;
    Sides updateItems() override;
    void releaseBoard() override;
    void showVerdict(Verdict verdict) override;
    void placeRightMark(rt::DisplayObject& mark) override;
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;
};

}  // namespace praxo::matching
