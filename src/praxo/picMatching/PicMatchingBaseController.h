#pragma once

#include "praxo/board/PairController.h"
#include "praxo/picMatching/ItemContainer.h"

namespace praxo::picMatching {

/// The cells' pictures, in their order, are joined to the cells' questions in a row above them.
class PicMatchingBaseController : public board::PairController {
protected:
    /// How far a line can be pulled up from a picture, and down from a partner.
    PicMatchingBaseController(LearningBaseApp& app, double reachUp, double reachDown);

    /// Each knows its cell by now.
    virtual void fillPartners(const board::PairItems& partners) = 0;
    virtual bool animatesPictures() const { return true; }
    const learning::Question& questionOf(const board::PairItem& item) const {
        return exercise().cell(item.cell).question;
    }

    void registerUiBuilder() override;
    std::shared_ptr<SlidingContainer> findBoard() const override;
    shellui::SUContainer::Ptr soundGroup() const override;
    bool isPlayable() const override { return findBoard() != nullptr; }
    Sides updateItems() override;
    void onArrived() override;
    void releaseBoard() override;
    void placeRightMark(rt::DisplayObject& mark) override;
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    ItemContainer& rows() const { return board<ItemContainer>(); }
};

}  // namespace praxo::picMatching
