#pragma once

#include "praxo/writing/TypingDesk.h"

namespace praxo {

/// An ExerciseController, or one derived from it, that is typed into. Its skin has a "bgArea".
/// Overrides of the functions here call them.
template <class Controller>
class WithKeyboard : public Controller {
public:
    template <class... Arguments>
    WithKeyboard(TypingDesk::Lift lift, LearningBaseApp& app, const Arguments&... arguments)
        : Controller(app, arguments...), _lift(lift) {}

    void onCommitFaildHandler(const rt::Value& failure) override {
        if (const auto record = std::exchange(_withdrawn, nullptr))
            this->_status.setAnswerAt(this->_status.curtExeIndex(), record);
        pauseTyping(false);
        Controller::onCommitFaildHandler(failure);
    }

protected:
    /// The keyboard has opened or closed.
    virtual void onTyping(bool isTyping) = 0;
    /// For types without a rich text.
    virtual void onKey(const QString&) {}

    /// Takes the exercise's record out of the coming commit; it returns when that fails. What the
    /// pupil has handed in with Finish stays.
    void withdrawRecord() {
        if (!this->isOnScreen()) return;
        _withdrawn = this->_status.getAnswerAt(this->_status.curtExeIndex());
        this->dropRecord();
    }

    /// For an override of btnExplainClickHandler(): the button takes no touches while the
    /// explanation is open.
    void lockDuringExplanation(const rt::DisplayObject::Ptr& button) {
        _explanationLock = rt::TouchLock(this->isExplanationOpen() ? button : nullptr);
    }

    void initSkin() override {
        _desk.emplace(*this, this->skinItem("bgArea"), _lift,
                      TypingDesk::Handlers{[this](bool isTyping) { onTyping(isTyping); },
                                           [this](const QString& key) { onKey(key); }});
        // A panel can outlive the module over which it opened.
        _desk->setPaused(_isPaused);
    }
    void releaseSkin() override { _desk.reset(); }
    void releaseExercise() override {
        _desk->clear();
        _explanationLock.release();
    }
    void onLeaving() override { _desk->setLocked(true); }

    void btnNextClickHandler() override {
        if (!_desk->isTyping()) Controller::btnNextClickHandler();
    }
    void onExitPanelOpening() override {
        pauseTyping(true);
        Controller::onExitPanelOpening();
    }
    void onExitCancelled() override { pauseTyping(false); }
    void onExitConfirmed() override {
        // An unfinished test is not committed: its host asks once more, and may let it go on.
        if (!this->_app.LearningCfg().submitRecordWithdraw) pauseTyping(false);
    }
    void showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) override {
        pauseTyping(true);
        Controller::showReportPanel(report, std::move(callback));
    }

    /// While a panel is open, over which the keyboard would lie.
    void pauseTyping(bool isPaused) {
        _isPaused = isPaused;
        if (_desk) _desk->setPaused(isPaused);
    }

    /// While there is a skin.
    std::optional<TypingDesk> _desk;

private:
    TypingDesk::Lift _lift;
    bool _isPaused = false;
    BaseAnswer::Ptr _withdrawn;
    rt::TouchLock _explanationLock;
};

}  // namespace praxo
