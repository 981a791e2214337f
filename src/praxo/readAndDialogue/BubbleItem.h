#pragma once

#include "clientlib/shellui/texts/SUATextField.h"
#include "praxo/common/LearningBaseApp.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/readAndDialogue/SoundController.h"
#include "praxo/speech/ScoreLabels.h"

namespace praxo::readAndDialogue {

/// One line of a dialogue in its speech bubble, with its sound and the pupil's takes of it.
class BubbleItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<BubbleItem>;

    static constexpr double MIN_TEXT_WIDTH = 380;  // beside the play button or a score
    static constexpr double MAX_TEXT_WIDTH = 420;
    static constexpr int TEXT_SIZE = 30;

    // What it shows while the dialogue runs.
    void playQuestionDialogue();
    void waitForPlay();
    void showMcGray(bool isWhite = false);
    void showMcNormal();
    void bubbleAppear();
    /// The latest take.
    void showDialogueResult();
    void dispose() override;

    bool isLeft() const { return _line.is_key; }
    const learning::Component& line() const { return _line; }
    shellui::SUATextField& sentenceTextField() const { return *_sentence; }
    double bgHeight() const { return _grey->height(); }

    speech::Takes takes;
    /// The sound has ended. For a line without one, it comes when there was time to read it.
    std::function<void()> playCompleteCallback;
    /// The pupil has started the sound.
    std::function<void()> soundTouchCallback;

protected:
    struct Form {
        /// Of the textures "…_bg_0", which is grey, and "…_bg_1".
        QString side;
        QRectF grid;
        double startX;
    };
    BubbleItem(const Form& form, const learning::Component& line, LearningBaseApp& app,
               const shellui::SUContainer& skin);

private:
    void addResultViews(const shellui::SUContainer& skin);
    void bindSound(LearningBaseApp& app);
    void showLine(bool hasButton, bool isWhite);
    void layOut(double textX, double textWidth, bool isWhite);
    void showWords();
    void centre(rt::DisplayObject& part) const;

    const learning::Component _line;
    const speech::ScoreStyle _style;
    const double _startX;
    rt::DisplayObject::Ptr _grey, _white;
    shellui::SUATextField::Ptr _sentence;
    std::shared_ptr<SoundController> _button;
    rt::TextField::Ptr _score;
    rt::MovieClip::Ptr _feedback;
    std::shared_ptr<speech::ScoreLabels> _wordScores;
    std::optional<PromptPlayer> _sound;
    bool _isSounding = false;
    rt::Lifetime _moveLife;
};

/// A key line.
class LeftBubble : public BubbleItem {
public:
    LeftBubble(const learning::Component& line, LearningBaseApp& app,
               const shellui::SUContainer& skin)
        : BubbleItem({"left", {30, 50, 100, 10}, 30}, line, app, skin) {}
};

class RightBubble : public BubbleItem {
public:
    RightBubble(const learning::Component& line, LearningBaseApp& app,
                const shellui::SUContainer& skin)
        : BubbleItem({"right", {100, 50, 350, 10}, 10}, line, app, skin) {}
};

}  // namespace praxo::readAndDialogue
