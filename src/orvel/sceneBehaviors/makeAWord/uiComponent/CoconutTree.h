#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/makeAWord/uiComponent/CoconutContainer.h"

namespace orvel::makeAWord {

/// A tree with a coconut for each word, anywhere on it. Each tap shakes one down.
class CoconutTree : public PageView {
public:
    static constexpr int MOST_COCONUTS = 6;

    explicit CoconutTree(std::vector<QuestionComponentVO::Ptr> words) : _words(std::move(words)) {}

    std::function<void()> onShaken, onCoconutTapped;
    /// The coconut lies in the tree's parent now. The tree stays untouchable.
    std::function<void(const CoconutContainer::Ptr&)> onFallen;

protected:
    void onInit() override;

private:
    struct Hanging {
        rt::Bone* bone;
        CoconutContainer::Ptr coconut;
    };

    void replaceCoconut();
    CoconutContainer::Ptr hangOn(rt::Bone& bone, QSizeF textBox, int number);
    void coconutAddQuestion();

    void onTreeTouchHandler(const rt::Touch& touch);
    void shake();
    void letGoOfNext();

    std::vector<QuestionComponentVO::Ptr> _words;
    plumo::SUSkeletonMovie::Ptr _movie;
    /// The last one falls next.
    std::vector<Hanging> _hanging;
};

}  // namespace orvel::makeAWord
