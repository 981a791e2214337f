#pragma once

#include "praxo/common/ExerciseController.h"
#include "praxo/essay/EssayStyleFactory.h"
#include "praxo/writing/WithKeyboard.h"

namespace praxo::essay {

/// An answer in the pupil's own words. Where a teacher marks it, Check sends it before she may go
/// on, and once it is marked it can only be read. The skin has "success" and "btnReports".
class SubjectiveController : public WithKeyboard<ExerciseController> {
public:
    explicit SubjectiveController(LearningBaseApp& app);

    bool isAnswered() const override { return isNextOffered() && status() != Status::CLOSED; }

protected:
    using Status = learning::SubjectiveStatus;

    /// Shows the exercise with nothing written.
    virtual void buildAnswerArea() = 0;
    virtual void showLastAnswer(const rt::Value& stored) = 0;
    virtual bool isComplete() const = 0;
    /// One for each place to write in.
    virtual QStringList texts() const = 0;
    /// What the teacher gets.
    virtual rt::Value choice() const = 0;
    /// The answer must stay as it is from now on.
    virtual void lockAnswer() = 0;
    virtual void onSent() {}

    /// One of the four.
    Status status() const;
    /// In the colours that go with the status.
    EssayStyleFactory styles() const;
    /// Offers Check or Next for the answer as it stands.
    void refreshButtons();

    void initSkin() override;
    void buildExercise() override;
    void onLeaving() override;
    void releaseExercise() override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;
    void onTyping(bool) override { refreshButtons(); }

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    enum class Upload {
        NotWanted,
        Due,
        Declined,  // the teacher keeps the answer that she has
        Over,
    };

    void btnCheckClickHandler();
    void doUpload();
    void popBadge();
    void removeExtras();

    Upload _upload = Upload::NotWanted;
    QStringList _declinedTexts;
    rt::TouchLock _badgeLock;
};

}  // namespace praxo::essay
