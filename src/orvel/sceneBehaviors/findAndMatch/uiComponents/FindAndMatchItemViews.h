#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/MatchSentenceItemView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerRow.h"

namespace orvel::findAndMatch {

/// The left end of a line, and during the search a hint.
class FindAndMatchImgItemView : public matching::PictureItemView {
public:
    using Ptr = std::shared_ptr<FindAndMatchImgItemView>;

    /// Grey, without its point, and untouchable.
    void setStatic() { showStatic(true); }
    void setNormal() { showStatic(false); }

protected:
    void onInit() override;

private:
    void showStatic(bool isStatic);
};

/// The right end, with the whole stem.
class FindAndMatchWordItemView : public matching::MatchSentenceItemView {
protected:
    void onInit() override;
    QString textOf(const QuestionVO& question) const override {
        return question.questionStem->text;
    }
};

/// A square picture in the place of "imgBG", and its word.
class FindAndMatchAnswerItemView : public unscrambleAndMatch::AnswerRow {
public:
    /// Once, after init().
    void build(const QuestionVO::Ptr& question);
};

}  // namespace orvel::findAndMatch
