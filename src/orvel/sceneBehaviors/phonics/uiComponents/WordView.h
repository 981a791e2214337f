#pragma once

#include "orvel/sceneBehaviors/phonics/PhonicsText.h"
#include "orvel/sceneBehaviors/phonics/PhonicsWord.h"
#include "text/render/GTextFieldRender.h"

namespace orvel::phonics {

/// A word on one line. A tap on a letter colours all letters of its sound.
class WordView : public rt::Sprite {
public:
    /// Its data is the number of the part.
    static inline const QString PLAY_LETTER_SOUND = "play_letter_sound";

    WordView(const QString& markup, const PhonicsStyleFactory& styles, double width);

    const text::GTextFieldRender& textField() const { return *_field; }
    const text::BlockManager& blockManager() const { return *_render->blockManager(); }
    double textHeight() const { return _render->textHeight(); }
    /// The resting colours.
    void reset() { colour(std::nullopt); }

private:
    void onWrodTextFieldTouchHandler(const rt::TouchEvent& event);
    void colour(std::optional<int> selectedPart);

    const PhonicsWord _word;
    const text::GTextFieldRender::Ptr _field = std::make_shared<text::GTextFieldRender>();
    std::shared_ptr<PhonicsRender> _render;
};

}  // namespace orvel::phonics
