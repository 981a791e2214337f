/*
 * Declares one option of a gap: its component, its look and its sound. The owner picks the look
 * through showNormal() and showSelected(); the option does not remember which one is shown.
 */
#pragma once

#include "learning/exercise/ExerciseCell.h"
#include "praxo/cloze2/ClozeResources.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/text/TextField.h"

namespace praxo::cloze2 {

/// One line of a gap's list.
class OptionItem : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<OptionItem>;

    static constexpr double OPTION_HEIGHT = 33;

    /// The id is the component's position in its cell.
    OptionItem(learning::Component component, int optionId, const QString& letter, double width,
               ClozeResources resources);

    const learning::Component& answerData() const { return _answerData; }
    int optionId() const { return _optionId; }
    bool isKey() const { return _answerData.is_key; }
    const rt::TextField::Ptr& optionText() const { return _text; }

    void showNormal();
    void showSelected();
    void playSound();
    void stopSound();
    void dispose() override;

private:
    learning::Component _answerData;
    // Stays the same however the list is shuffled, so it can be recorded as the answer.
    int _optionId;
    ClozeResources _resources;
    // Must be declared after _resources, because the constructor initialises it from their
    // texture.
    std::shared_ptr<rt::Scale9Image> _background;
    rt::TextField::Ptr _text;
    // Null until a sound is played and again after stopSound().
    SoundObject::Ptr _sound;
};

}  // namespace praxo::cloze2
