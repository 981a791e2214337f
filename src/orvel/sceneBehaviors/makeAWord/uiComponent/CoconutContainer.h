#pragma once

#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "plumo/SUATextField.h"
#include "plumo/SUContainer.h"
#include "runtime/display/Image.h"

namespace orvel::makeAWord {

/// A coconut with the missing letters of a word, and the sound of its question.
class CoconutContainer : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<CoconutContainer>;

    CoconutContainer(const rt::Image::Ptr& image, plumo::SUATextField::Ptr textField, QString fall);

    /// The movement of the tree in which it falls.
    const QString animationName;

    const QString& wordText() const { return mTextField->text(); }
    void setWordText(const QString& text);

    void setQuestionSound(SoundObject::Ptr sound) { _sound->setSoundObjects({std::move(sound)}); }
    void playQuestionSound(bool repeats = true);
    void stopQuestionSound() { _sound->stop(); }

    void dispose() override;

private:
    plumo::SUATextField::Ptr mTextField;
    const SoundObjectGroup::Ptr _sound = std::make_shared<SoundObjectGroup>();
};

}  // namespace orvel::makeAWord
