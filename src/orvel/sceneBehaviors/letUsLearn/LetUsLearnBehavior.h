#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/CardList.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/ShowPanel.h"

namespace orvel::letUsLearn {

/// Word cards to look at and listen to, with their picture, their word or both.
class LetUsLearnBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    std::vector<CardVO> getCardVOs() const;
    rt::DisplayObject& button(int number) const;
    void choose(size_t index);
    void changeModeTo(Mode mode);
    void markMode(Mode mode);

    std::vector<CardVO> _cards;
    std::optional<size_t> _shown;
    std::shared_ptr<CardList> _list;
    std::shared_ptr<ShowPanel> _panel;
};

}  // namespace orvel::letUsLearn
