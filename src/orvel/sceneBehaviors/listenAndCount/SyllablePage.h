#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/listenAndCount/uiComponents/WordContainerView.h"

namespace orvel::listenAndCount {

/// A picture with its word, which is shown in its syllables once the pupil has counted them.
class SyllablePage : public PageBehavior {
protected:
    /// From the verdict to the answer.
    static constexpr double ANSWER_DELAY = 2;

    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

    /// Adds what she counts with.
    virtual void initCounting(const QuestionVO& question) = 0;
    virtual QStringList syllableSoundsOf(const QuestionVO& question) const = 0;

    WordContainerView::Ptr mWordContainer;

private:
    void initImage(const QString& path);
};

}  // namespace orvel::listenAndCount
