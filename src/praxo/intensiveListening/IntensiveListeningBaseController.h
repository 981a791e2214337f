/*
 * Declares the controller of a dictation, which fills in the steps that the checked exercise and
 * the keyboard leave open. The skin steps make and drop what lasts for the whole module, and the
 * exercise steps do so for the boards.
 */
#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/ScrollArea.h"
#include "praxo/intensiveListening/ILAnswerBoard.h"
#include "praxo/writing/PlayerBar.h"
#include "praxo/writing/WithKeyboard.h"

namespace praxo::intensiveListening {

/// A dictation: a recording is typed as one text, or as one for each speaker, and scored by words.
class IntensiveListeningBaseController : public WithKeyboard<CheckedExerciseController> {
public:
    explicit IntensiveListeningBaseController(LearningBaseApp& app);

    const std::vector<ILAnswerBoard::Ptr>& boards() const { return _boards; }

protected:
    void initSkin() override;
    void releaseSkin() override;
    bool isPlayable() const override { return !exercise().exerciseCells.empty(); }
    void buildExercise() override;
    void releaseExercise() override;
    void stopSounds() override;
    void btnExplainClickHandler() override;

    void onTyping(bool isTyping) override;
    void onKey(const QString& key) override;

    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    void playVerdictSound(Verdict verdict) override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    rt::DisplayObject::Ptr background(const QSizeF& size) const;
    void createTextField();
    void createTextFields();
    void stackBoards();
    void startRecording();
    void onAreaTapped(const rt::Touch& touch);
    void revealCursor();
    WordCount count() const;

    // Null outside the time between initSkin and releaseSkin, like the area.
    SoundGroup::Ptr _recording;
    std::optional<PlayerBar> _bar;
    ScrollArea::Ptr _area;
    // In the order of the cells, or a single one if the first cell has no name.
    std::vector<ILAnswerBoard::Ptr> _boards;
    // The board that gets the keys. Null until one is tapped, and again after releaseExercise.
    ILAnswerBoard::Ptr _current;
};

}  // namespace praxo::intensiveListening
