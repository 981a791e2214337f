#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudContainerView.h"
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/PullApartQuestionView.h"

namespace orvel::pullApartWords {

/// The pupil joins a word from its parts, sees and hears it, and cuts it apart again. Nothing is
/// judged, and the page has no end.
class PullApartWordsBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void addWordArea(const QuestionVO& question);
    void addStem(const QuestionStemVO& stem);
    void updateBrush(std::optional<QLineF> trail);

    std::shared_ptr<PullApartQuestionView> _stem;
    std::shared_ptr<CloudContainerView> _area;
    rt::DisplayObject::Ptr _brush;
};

}  // namespace orvel::pullApartWords
