#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/makeASentence/uiComponent/SentenceList.h"

namespace orvel::makeASentence {

/// A part of the sentence: fixed words, or a question mark behind which a wheel of options waits.
class ComponentListView : public PageView {
public:
    using Ptr = std::shared_ptr<ComponentListView>;

    static inline const QString HIDE_LIST_COMPLETE = "hide_list_complete";

    /// A fixed part has only the one.
    static QStringList optionsOf(const QuestionComponentVO& part);

    // Before it is initialised.
    QuestionComponentVO::Ptr componentData;
    double componentMaxWidth = 0;
    double fontSize = 0;

    void showList();
    /// It takes the wheel's selection at once.
    void hideList();
    void reset();

    bool listIsShowing() const { return _state == State::Open || _state == State::Closing; }
    bool isComplete() const { return !componentAnswer().isEmpty(); }
    const QString& componentAnswer() const { return mTextField->text(); }
    /// Null for a fixed part.
    const SentenceList::Ptr& list() const { return mList; }

protected:
    void onInit() override;

private:
    enum class State { Closed, Opening, Open, Closing };

    bool isFixed() const { return componentData->isKey; }
    void addBlock();
    void initList();
    /// With the scene locked.
    PageSteps fadeTo(double wheelAlpha);
    void showWheel(bool isShown);

    rt::DisplayObject::Ptr mListBg, mListMaskBg, mQuestionMark;
    rt::TextField::Ptr mTextField;
    std::shared_ptr<plumo::SUPixelMaskDisplayObejct> mWindow;
    SentenceList::Ptr mList;
    State _state = State::Closed;
};

}  // namespace orvel::makeASentence
