/*
 * Holds the state of a read-aloud exercise in two layers. Views, recorder, help and sample player
 * live as long as the skin, while the turn and the sentence analysis are renewed for an exercise.
 * The overrides are steps called by the base class; the private methods link the turn's state and
 * grades to the views.
 */
#pragma once

#include "clientlib/shellui/texts/SUATextField.h"
#include "praxo/common/ExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/speech/ColorHelp.h"
#include "praxo/speech/ReadingTurn.h"
#include "praxo/speech/ScoreLabels.h"

namespace praxo::readAloud {

/// She hears a sentence and reads it aloud; the school scores it word by word. The best take
/// counts.
class ReadAloudController : public ExerciseController {
public:
    explicit ReadAloudController(LearningBaseApp& app)
        : ExerciseController(app, {.skin = "readAloud_skin"}) {}

    // Without a turn, as before the first exercise or after the report was opened, nothing counts
    // as answered.
    bool isAnswered() const override { return _turn && _turn->hasTake(); }
    void onDeactivate() override;

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    // Checking is withheld until the turn offers it through its offerCheck callback.
    void beginExercise() override { offerCheck(false); }
    bool isPlayable() const override;
    void buildExercise() override;
    void onArrived() override { _sample->play(); }
    void onLeaving() override;
    void releaseExercise() override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;
    void stopSounds() override;
    void onExitPanelOpening() override;
    void btnExplainClickHandler() override;
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override;

private:
    speech::ScoreStyle scoreStyle() const {
        return speech::ScoreStyle(_app.LearningCfg().score_style);
    }
    void addScoreCircle();
    void showSentence();
    void beginTurn();
    void onState();
    void updateHelp();
    void drawColor();
    void showScore(speech::Grade grade);

    bool hasWordTimings() const;
    void touchWord(const rt::TouchEvent& event);
    void playWord(const speech::WordMp3Vo& word);
    void stopWord();

    shellui::SUATextField::Ptr _sentence;
    std::shared_ptr<speech::ScoreLabels> _scoreTxts;
    rt::Sprite::Ptr _scoreShape;
    speech::SentenceAnalysis _sentenceAnalysis;
    std::optional<speech::SpeechRecorder> _recorder;
    std::optional<speech::ColorHelp> _help;
    std::optional<PromptPlayer> _sample;
    // Declared after _recorder, so it is destroyed before the recorder it refers to.
    std::optional<speech::ReadingTurn> _turn;
    bool _hasSampleBegun = false;
    // A stretch of the question's own sound, null when no word is being played.
    SoundObject::Ptr _wordSnd;
    // Bounds the timer that watches for the end of the word; stopWord() restarts it.
    rt::Lifetime _wordLife;
};

}  // namespace praxo::readAloud
