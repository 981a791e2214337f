/*
 * Chooses between one speaker and several, and lets the page stop what is playing.
 */
#pragma once

#include "orvel/sceneBehaviors/listenAndDrag/Questions.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/SoundContainer.h"

namespace orvel::listenAndDrag {

/// A speaker above each answer slot, or one for all of them.
class SoundsContainerView : public PageView {
public:
    explicit SoundsContainerView(Questions questions, std::function<void()> touchCallback = {})
        : mQuestions(std::move(questions)), mTouchCallback(std::move(touchCallback)) {}

    // A single question without numbers gives 1 as well and is laid out with the shared speaker.
    static int getSoundNum(const Questions& questions) {
        return areNumbered(questions) ? 1 : int(questions.size());
    }
    // Each `SoundContainer` attaches its speaker with `oneSound()` too, so no speaker has to be
    // picked out here.
    void stopCurtSound() { oneSound().stop(); }

protected:
    void onInit() override;

private:
    void addOneForAll();
    void addOneForEach();
    std::shared_ptr<SoundContainer> createSoundView(const QStringList& paths, double x);

    Questions mQuestions;
    std::function<void()> mTouchCallback;
};

}  // namespace orvel::listenAndDrag
