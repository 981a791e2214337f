#pragma once

#include "praxo/common/AllInOneBaseController.h"
#include "praxo/common/view/SlidingContainer.h"

namespace praxo {

/// How a type's course differs from the others.
struct Course {
    /// The component of its skin files.
    QString skin;
    /// From how far it slides in, and how far it slides out to the left.
    double slideIn = SlidingContainer::TweenOffset;
    double slideOut = SlidingContainer::TweenOffset;
    bool offersExplanation = true;
    /// Whether Next records the answer. If not, the type calls recordAnswer() when it is final.
    bool recordsAtNext = true;
    /// Whether Next does so with exercises that came from an embedding page, too.
    bool recordsExternalData = true;
};

/// The course of an exercise: it is loaded, built, slides in and is answered; Next records it once
/// and slides it out, Finish records it and commits. The player takes no touches during the slides.
///
/// A type builds the exercise, calls offerResult() when the pupil may go on, and fills the record.
class ExerciseController : public AllInOneBaseController {
public:
    ExerciseController(LearningBaseApp& app, Course course)
        : AllInOneBaseController(app), _course(std::move(course)) {}

    /// From the end of the slide in until Next.
    bool isOnScreen() const { return _stage == Stage::OnScreen; }
    /// Whether the exercise on the screen has an answer that counts, though Next may not be
    /// offered at this moment.
    virtual bool isAnswered() const = 0;
    void recordOpenAnswer() final;

protected:
    using Views = std::vector<rt::DisplayObject::Ptr>;

    // Once for each module.
    /// The skin has been built: finds its parts, and binds them with _moduleLife.
    virtual void initSkin() {}
    virtual void releaseSkin() {}

    // For each exercise, in this order.
    /// An exercise that is not playable, or whose building throws, is skipped without a record.
    virtual bool isPlayable() const { return true; }
    /// Its resources are there. Binds with _exerciseLife.
    virtual void buildExercise() = 0;
    /// They rest at x = 0. Null entries are passed over.
    virtual Views slidingViews() const { return {moduleSkin()}; }
    /// It has slid in and takes touches.
    virtual void onArrived() {}
    /// Next or Finish was pressed, and the answer is recorded.
    virtual void onLeaving() {}
    /// It has slid out, or its module ends, or its building failed half way.
    virtual void releaseExercise() {}

    /// Writes the pupil's answer into a new record from createNewRecord().
    virtual void fillAnswer(BaseAnswer& answer) = 0;
    /// Replaces the exercise's record by one of the answer as it stands now.
    void recordAnswer();
    /// The explanation, and Next or Finish.
    void offerResult();
    /// Calls after so many milliseconds, unless the exercise is left before.
    void after(qint64 ms, std::function<void()> call);

    /// Sets the buttons for an exercise that is about to be built.
    virtual void beginExercise() { offerNext(false); }
    void btnNextClickHandler() override;
    void initModuleUI() override;
    void releaseModuleUI() override;
    void doExercise(const ExerciseQueueCell::Ptr& cell) override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

private:
    enum class Stage { Empty, Arriving, OnScreen, Leaving };

    /// Where the course leaves the record to Next.
    void recordAsAtNext();
    /// What is wrong with the exercise, if anything is.
    std::optional<QString> tryToBuild();
    void showExercise();
    void slide(double from, double to, std::function<void()> done);
    void clearExercise();

    Course _course;
    Stage _stage = Stage::Empty;
    rt::TouchLock _playerLock;
    rt::TouchLock _recordedLock;
};

}  // namespace praxo
