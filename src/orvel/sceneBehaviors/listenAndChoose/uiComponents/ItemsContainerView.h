#pragma once

#include "orvel/sceneBehaviors/common/utils/Tries.h"
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/ItemView.h"

namespace orvel::listenAndChoose {

/// The options of one step, shuffled. It judges the picks, and in the end only a right one stays.
class ItemsContainerView : public PageView {
public:
    using Options = std::vector<QuestionComponentVO::Ptr>;

    /// Of the last move, and of what the question moves beside it.
    static constexpr double MOVE_SECONDS = 0.5;
    static inline const QString EASING = "easeInOut";

    explicit ItemsContainerView(const Options& options);

protected:
    void onInit() override;

    /// At its place.
    virtual ItemView::Ptr makeItem(const QuestionComponentVO::Ptr& option, size_t index) = 0;
    virtual void checkAnswer(const ItemView::Ptr& item);
    /// The others have faded.
    virtual void nextStep(const ItemView::Ptr& key) = 0;

    Options mComponentVOs;
    std::vector<ItemView::Ptr> mItems;

private:
    enum class State { Open, Spent, Ending };

    void afterWrong();
    void showKeys();
    void keepOnly(const ItemView::Ptr& key);

    Tries _tries;
    State _state = State::Open;
};

}  // namespace orvel::listenAndChoose
