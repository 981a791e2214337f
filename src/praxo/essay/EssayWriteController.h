/*
 * Takes one free text as the answer to an exercise, typed into the skin's "tScroll" field. Keys go
 * straight to that field, and completeness, record and upload read its text back, so the class
 * holds no copy that could fall behind. The base class decides when to build, lock and send.
 */
#pragma once

#include "praxo/essay/Backdrop.h"
#include "praxo/essay/ScrollTextField.h"
#include "praxo/essay/SubjectiveController.h"
#include "runtime/gestures/Gesture.h"

namespace praxo::essay {

/// Free writing beside a prompt, which can be folded away.
class EssayWriteController : public SubjectiveController {
public:
    using SubjectiveController::SubjectiveController;

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    void releaseExercise() override;
    void onTyping(bool isTyping) override;
    void onKey(const QString& key) override { sheet()->keyDown(key); }

    void buildAnswerArea() override;
    void showLastAnswer(const rt::Value& stored) override;
    // Not trimmed, so a single space already counts as an answer.
    bool isComplete() const override { return !sheet()->text().isEmpty(); }
    // One entry; the base class saves it in the record and compares it with the texts of a
    // declined upload.
    QStringList texts() const override { return {sheet()->text()}; }
    rt::Value choice() const override { return sheet()->text(); }
    void lockAnswer() override;
    void onSent() override { offerButton(skinItem("btnErase"), false); }

private:
    std::shared_ptr<ScrollTextField> sheet() const { return skinItem<ScrollTextField>("tScroll"); }
    shellui::SUContainer::Ptr prompt() const {
        return skinItem<shellui::SUContainer>("questionContainer");
    }
    void typeBehind(int character);
    void followCursor(double top);
    void refreshState();
    void btnEraseClickHandler();
    void btnTiledClickHandler();
    void setFolded(bool isFolded);
    void layOut();

    std::shared_ptr<Backdrop> _backdrop;
    std::shared_ptr<rt::TapGesture> _tileTapGesture;
    bool _isFolded = false;
    rt::TouchLock _foldLock;
};

}  // namespace praxo::essay
