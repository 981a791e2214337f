#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/studentBookListeningExercise/ProgressPlayer.h"

namespace orvel::studentBookListeningExercise {

/// A picture with a horn on each of its marks, or with one horn for all sounds and a slider. A
/// button may show the answers in the picture.
class StudentBookListeningExerciseBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    using Components = std::vector<QuestionComponentVO::Ptr>;

    void addPicture(const QuestionStemVO& stem);
    void initAnswerButtons();
    void addHornsAtMarks(const Components& components);
    void addHorn(const QStringList& sounds, QPointF place);
    void addSingleHorn(const Components& components);

    void onHornTapped(HornView& horn);
    void showAnswers(bool areShown);

    /// Null when it is not loaded.
    plumo::SUSkeletonMovie::Ptr _picture;
    rt::DisplayObject::Ptr _showAnswerButton, _hideAnswerButton;
    std::optional<ProgressPlayer> _progress;
};

}  // namespace orvel::studentBookListeningExercise
