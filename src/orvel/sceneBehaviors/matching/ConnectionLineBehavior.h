#pragma once

#include "orvel/sceneBehaviors/common/FeedbackRound.h"
#include "orvel/sceneBehaviors/matching/Linker.h"

namespace orvel::matching {

/// A page with two stages: "conQuestion", where lines join two sets of items, and "conAnswer". Its
/// layout also has "imgReset". A page makes the items and the answers, and places them.
class ConnectionLineBehavior : public FeedbackRound {
protected:
    using Item = SpiderObjectBaseView;

    /// Stages and buttons are there by then.
    virtual void onInitChildren() = 0;
    virtual void updateChildrenLayout() = 0;
    /// An override calls the base, and then lays the items out anew.
    virtual void resetAllToInitStatus();

    /// Builds the component in the question stage and hands it to the linker.
    template <class View>
    std::shared_ptr<View> addItem(const QString& component, Item::Role role,
                                  const QuestionVO::Ptr& question) {
        const auto item = makeComponentAs<View>(component);
        conQuestion->addChild(item);
        mLinker.add(item, role, question);
        return item;
    }
    /// A tap on the answer plays its question's sound or stops it, when all questions have one.
    void addAnswer(const rt::DisplayObject::Ptr& view, const QuestionVO::Ptr& question);
    void playQuestionSound(const QuestionVO& question);
    /// The small one, in the middle of the question stage's width.
    void centreCheckmarkAt(double y);

    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

    // For a page that differs, before onReady().
    QString mQuestionStageName = "conQuestion";
    bool mHasBigCheckmark = false;

    /// The submit button and the checkmark lie in the question stage.
    plumo::SUContainer::Ptr conQuestion, conAnswer;
    Linker mLinker;

private:
    void initStages();
    void initButtons();

    bool judge() override;
    void showCorrect() override;
    void showUnCorrect() override;
    void showAnswer(bool isCorrect) override;
};

/// Where the k-th of so many things of one size begins, when they are spread evenly from the start
/// of the room to its end. A single one stands in the middle.
double spread(size_t k, size_t count, double size, double room);

}  // namespace orvel::matching
