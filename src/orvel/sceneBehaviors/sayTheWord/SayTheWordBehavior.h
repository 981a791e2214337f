#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWLetterView.h"
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWQuestionView.h"

namespace orvel::sayTheWord {

/// The pupil rubs the parts of a word free. Its picture and a speaker for the whole word follow.
class SayTheWordBehavior : public PageBehavior {
public:
    ComponentBuilderMap getComponentBuilderMap() override;

protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void addHorn(const QuestionStemVO& stem);
    void addPicture(const QuestionStemVO& stem);
    void addPart(const QuestionComponentVO::Ptr& component);
    void layOutWord();

    void onPartUncovered();
    void showWholeWord(bool isShown);
    void showMuteMark(const STWLetterView& part);

    std::vector<STWLetterView::Ptr> _parts;
    std::shared_ptr<STWQuestionView> _picture;
    rt::DisplayObject::Ptr _muteMark, _wordGround;
    Speaker _horn;
};

}  // namespace orvel::sayTheWord
